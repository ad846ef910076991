using Engine;

namespace Gallery;

public sealed class Buttons : Page
{
    protected override string Layout => """
        <Screen><Sheet box="260 160 940 360"><Column pad="40" gap="24">
          <Row gap="20">
            <Button name="btn_red" style="red" text="出征"/><Button style="jade" text="撤退"/><Button style="wood" text="返回"/>
            <Button style="golden" text="充值"/><Button style="blue" text="查看"/>
          </Row>
          <Row gap="20"><Button style="red short" text="前往"/><Button style="red large" text="进入游戏"/></Row>
          <Row gap="20">
            <Button name="btn_off" style="red" text="未开启"/><Button name="btn_disc" style="disc" icon="ui_icon_bag" icon-size="38 38"/>
            <Button sprite="ui_close"/><Button sprite="ui_arrow_right"/>
          </Row>
          <Label name="lbl_said" style="text" />
        </Column></Sheet></Screen>
        """;

    int _clicks, _held;

    protected override void Open()
    {
        var red = Panel.Com<Release_Button>("btn_red");
        red.MuteClick();
        red.SetClickDelegate(_ => Say($"{++_clicks} clicks, held {_held}"));
        red.SetLongPressDeleate(_ => Say($"{_clicks} clicks, held {++_held}"));
        Panel.Com<Release_Button>("btn_off").SetEnable(false);
        Panel.Com<Release_Button>("btn_off").SetClickDelegate(_ => Say("never"));
    }

    public override void Play(Hand hand)
    {
        var red = Root.FindDeep("(Button)btn_red")!;
        hand.Click(red);
        hand.Expect("1 clicks, held 0", Said, "a click");
        hand.Click(Root.FindDeep("(Button)btn_off")!);
        hand.Expect("1 clicks, held 0", Said, "a click on what is switched off");
        hand.Drag(red, 200, 0);
        hand.Expect(1, _clicks, "a drag is no click");
        hand.Hold(red, 1);
        hand.Expect(true, _held >= 2, "a long press repeats");
    }
}

public sealed class Choices : Page
{
    protected override string Layout => """
        <Screen><Sheet box="420 200 600 300"><Row pad="40" gap="60" align="top">
          <Column gap="12"><Tab name="cb_0" text="全部"/><Tab name="cb_1" text="装备"/><Tab name="cb_2" text="宝石"/></Column>
          <Column gap="16">
            <Row gap="12"><Checkbox name="cb_music" style="check"/><Label style="text" text="音乐"/></Row>
            <Row gap="12"><Checkbox name="cb_sound" style="check"/><Label style="text" text="音效"/></Row>
            <Label name="lbl_said" style="text" />
          </Column>
        </Row></Sheet></Screen>
        """;

    protected override void Open()
    {
        var group = new List<Release_Checkbox>();
        for (var i = 0; i < 3; i++)
        {
            var tab = Panel.Com<Release_Checkbox>($"cb_{i}");
            tab.SetGroup(group);
            tab.SetStateChange((box, on) => { if (on) Say($"{group.IndexOf(box)}"); });
        }
        foreach (var name in (string[])["cb_music", "cb_sound"]) Panel.Com<Release_Checkbox>(name).canEmpty = true;
        group[0].SetValue(true);
    }

    public override void Play(Hand hand)
    {
        hand.Click(Root.FindDeep("(Checkbox)cb_2")!);
        hand.Expect("2", Said, "the tab that was clicked");
        hand.Expect(false, Panel.Com<Release_Checkbox>("cb_0").IsChecked, "only one of a group is picked");
        for (var i = 0; i < 3; i++) hand.Click(Root.FindDeep("(Checkbox)cb_music")!);
        hand.Expect(true, Panel.Com<Release_Checkbox>("cb_music").IsChecked, "a box clicked three times");
    }
}

public sealed class Fields : Page
{
    protected override string Layout => """
        <Screen><Sheet box="480 140 500 430"><Column pad="40" gap="20">
          <Input name="ipt_name" style="input" hint="请输入名字" icon="ui_icon_user" limit="20"/>
          <Input name="ipt_secret" style="input" hint="请输入密码" icon="ui_icon_lock" password="true"/>
          <Slider name="sl" sprite="ui_bar" bar="ui_bar_gold" thumb="ui_disc_gold" thumb-size="36 36" size="320 26"/>
          <ProgressBar name="pb" style="bar" size="320 26" text="经验"/>
          <ProgressBar style="bar" bar="ui_bar_red" size="320 18" value="0.25"/>
          <Label name="lbl_said" style="text" />
        </Column></Sheet></Screen>
        """;

    protected override void Open()
    {
        var field = Panel.Com<BCInput>("ipt_name");
        field.Text = "";
        field.SetSubmit(() => Say(field.Text));
        Panel.Com<BCInput>("ipt_secret").Text = "guandu200";
        var slider = Root.FindDeep("(Slider)sl")!.GetComponent<Slider>()!;
        slider.Changed = () => Panel.Com<BCProgressBar>("pb").SetValue(slider.Value);
    }

    public override void Play(Hand hand)
    {
        hand.Click(Root.FindDeep("(Input)ipt_name")!);
        hand.Type("赵子龙 Zhao");
        hand.Press(Key.Backspace);
        hand.Press(Key.Enter);
        hand.Expect("赵子龙 Zha", Said, "what was typed");
        hand.Drag(Root.FindDeep("(Slider)sl")!, 400, 0);
        hand.Expect(1f, Panel.Com<BCProgressBar>("pb").GetValue(), "a slider pulled to its end");
    }
}
