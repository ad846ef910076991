using Engine;
using Game.Item;

namespace Gallery;

/// <summary>A page on which the game's own screens open.</summary>
public abstract class ScreenPage : Page
{
    Troupe? _troupe;

    protected static T Screen<T>() where T : Release_BaseMediator => MediatorMgr.g_Ins.GetBaseMediator<T>()!;

    protected override void Open() => _troupe = new Troupe(Hall);

    public override void Leave()
    {
        _troupe?.Dispose();
        base.Leave();
    }
}

/// <summary>Three questions asked at once wait for each other.</summary>
public sealed class Questions : ScreenPage
{
    protected override string Layout => """<Screen><Label name="lbl_said" style="scene" at="bottom" y="40"/></Screen>""";

    protected override void Open()
    {
        base.Open();
        foreach (var question in (string[])["是否出征虎牢关？", "粮草只够三日，仍要出征？", "此战若败，关隘不保。主公可想好了？"])
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(question, () => Say(question), () => Say("罢了"), "出征", "军情");
    }

    public override void Play(Hand hand)
    {
        var window = Screen<Release_PopInfoMediator>();
        Node Button(string name) => window.mRelease_Panel!.GetCom($"(Button){name}")!.Go;
        hand.Click(Button("btn_sure"));
        hand.Expect("是否出征虎牢关？", Said, "the first answer");
        hand.Click(Button("btn_canel"));
        hand.Expect(("罢了", true), (Said, window.IsOpen), "the second answer");
        hand.Click(Button("btn_sure"));
        hand.Expect(("此战若败，关隘不保。主公可想好了？", false), (Said, window.IsOpen), "the last answer");
    }
}

/// <summary>Ten gains at once rise one after the other.</summary>
public sealed class Gains : ScreenPage
{
    static readonly int[] s_items = [1000002, 1000003, 1000004, 1000005, 1000001, 1010101, 1010201, 1060101, 1060201, 1080101];

    public override float Best => 3.4f;

    protected override void Open()
    {
        base.Open();
        for (var i = 0; i < s_items.Length; i++) MediatorMgr.g_Ins.OpenTipItemMediator(s_items[i], 100 - i * 9);
    }

    public override void Play(Hand hand)
    {
        var shown = Screen<Release_TipMediator>().mRelease_Panel!.go!;
        int Floating() => shown.GetComponentsBelow<Label>().Count;
        hand.Expect(1, Floating(), "the first one");
        hand.Wait(2.9f);
        hand.Expect(true, Floating() is > 4 and < 8, "a stream of them");
        hand.Wait(6);
        hand.Expect(0, Floating(), "when all have gone");
    }
}

/// <summary>Words that come quickly push those before them on.</summary>
public sealed class Notices : ScreenPage
{
    public override float Best => 2;

    protected override void Open()
    {
        base.Open();
        foreach (var text in (string[])["尚未开启", "银两不足，无法升级", "建造队列已满"]) MediatorMgr.g_Ins.OpenTipsMediator(text);
    }

    public override void Play(Hand hand)
    {
        hand.Wait(1);
        var plates = Screen<Release_TipMediator>().mRelease_Panel!.go!.GetComponentsBelow<Sprite>()
            .Where(static s => s.Node.Name == "(Sprite)sp_bg").OrderBy(static s => s.Node.Position.Y).ToArray();
        hand.Expect(3, plates.Length, "all are there");
        for (var i = 1; i < plates.Length; i++)
            hand.Expect(true, plates[i].Node.Position.Y - plates[i - 1].Node.Position.Y >= plates[i].Height, "none covers another");
    }
}

/// <summary>Whatever can be owned, as its icon; a click tells more, where there is a screen for it.</summary>
public sealed class ItemIcons : ScreenPage
{
    protected override string Layout => """
        <Screen><Sheet box="240 110 960 480">
          <ScrollPanel name="spl" size="890 420" cell="126 132" columns="7"/>
        </Sheet></Screen>
        """;

    Release_ScrollPanel _list = null!;

    protected override void Open()
    {
        base.Open();
        _list = Panel.Com<Release_ScrollPanel>("spl");
        Show(1000002, 12860, "银币");
        Show(1000003, Release_ItemManager.EndlessFood, "粮草");
        Show(1060101, 22, "木宝箱");
        Show(2120200, 1, "诸葛亮");
        Show(3010102, 1, "斩马剑");
        Show(4010002, 3, "赤炎石");
        Show(7010100, 0, "国旗");
        Show(Release_ConfigManager.g_Ins.GetList<Game.GrainPrinting.Release_GrainPrintingConfigVo>()![0].id, 1, "印绶");
        Show(1030101, 2, "不足", 5);
        Show(1030101, 8, "足够", 5);
        Show(1050101, 1, "折扣").RefreshDiscount("七折");
        var doubled = Show(1060201, 1, "双倍");
        doubled.SetDoubleActivityLbl(true, 2);
        doubled.sp_double_activity.SetActive(true);
        Show(1060301, 1, "可领").ControlEffectUIShow(true);
        var taken = Show(1060301, 1, "已领");
        taken.sp_already_bg.SetActive(true);
        taken.lbl_already_label.Text = "已领取";
        Show(1, 5, "未知");
        _list.Reposition(true, false);
    }

    Release_ComponentItemView Show(int id, int count, string name, int needed = 0)
    {
        var icon = _list.AddItem<Release_ComponentItemView>()!;
        icon.ShowItem(id, count, 1, name, needed);
        return icon;
    }

    public override void Play(Hand hand)
    {
        hand.Click(((Release_ComponentItemView)_list.viewList[2]).btn_item_border.Go);
        hand.Expect(true, MediatorMgr.g_Ins.GetBaseMediator("Release_ItemInfoMediator")!.IsOpen, "the item's own screen");
    }
}

/// <summary>Clouds close over the scene and part again.</summary>
public sealed class Clouds : ScreenPage
{
    protected override string Layout => """<Screen><Texture src="bg/valley"/></Screen>""";

    public override float Best => 0.6f;

    protected override void Open()
    {
        base.Open();
        Part();
    }

    void Close() => Screen<Release_CloudMediator>().CloudAppear(Part, true);
    void Part() => Screen<Release_CloudMediator>().CloudDisappear(Close, true);

    public override void Play(Hand hand)
    {
        float Left() => Screen<Release_CloudMediator>().GetCom("(GameObject)go_left")!.Position.X;
        hand.Expect(true, Left() is < -300 and > -900, "half parted");
        hand.Wait(1.5f);
        hand.Expect(true, Left() > -500, "closed or nearly so");
    }
}

/// <summary>A character speaks, and a drag turns him; so it does the flag that may take his place.</summary>
public sealed class Conversation : ScreenPage
{
    const int Strategist = 2120200;

    protected override string Layout => """
        <Screen><Row at="top" y="60" gap="20"><Button name="btn_person" style="wood" text="武将"/><Button name="btn_flag" style="wood" text="军旗"/></Row></Screen>
        """;

    readonly NpcDialogMediator _talk = new();
    Node? _flag;

    protected override void Open()
    {
        base.Open();
        MediatorMgr.g_Ins.AddBaseMediator(_talk);
        var preview = Release_DisplayManager.g_Ins;
        preview.Add(Strategist, EDisplayPanelType.DialogPortrait);
        preview.Show(Strategist, EDisplayPanelType.DialogPortrait);
        _talk.Open();
        _talk.dialogList.AddRange([new(Strategist, "主公，东南风起，正是用兵之时。"), new(0, "江面上，百船并进。")]);
        _talk.ShowDialog();
        ((Release_Label)_talk.GetCom("(Label)lbl_role_name")!).Text = "诸葛亮";
        Panel.Com<Release_Button>("btn_person").SetClickDelegate(_ => preview.Show(Strategist, EDisplayPanelType.DialogPortrait));
        Panel.Com<Release_Button>("btn_flag").SetClickDelegate(_ =>
        {
            preview.HideAll();
            preview.Show2(EDisplayPanelType.CreatePlayer);
            _flag = preview.CreateFlag("common_self", "");
        });
    }

    public override void Play(Hand hand)
    {
        hand.Expect(400, Release_DisplayManager.g_Ins.renderTexture!.Width, "the picture for speakers");
        Node Node(string name) => _talk.mRelease_Panel!.GetCom(name)!.Go;
        hand.Click(Root.FindDeep("(Button)btn_flag")!);
        hand.Expect(800, Release_DisplayManager.g_Ins.renderTexture!.Width, "the picture for flags");
        hand.Drag(Node("(Button)btn_touch"), -60, 0);
        hand.Expect(60, (int)MathF.Round(_flag!.LocalEulerAngles.Y), "the flag turns with the finger");
        hand.Click(Node("(Button)btn_continue"));
        string Shown(string label) => Node(label).GetComponent<Label>()!.Text;
        hand.Expect(("旁白", "江面上，百船并进。"), (Shown("(Label)lbl_role_name"), Shown("(Label)lbl_dialog_content")), "the next line");
        hand.Click(Node("(Button)btn_continue"));
        hand.Expect(false, _talk.IsOpen, "the end");
        hand.Wait(1);
        var changes = Hall.Stage.Changes;
        hand.Wait(1);
        hand.Expect(changes, Hall.Stage.Changes, "nobody looks at the flag any more, so nothing is drawn");
    }
}

/// <summary>Rewards and an empty list, as windows show them.</summary>
public sealed class Bookkeeping : ScreenPage
{
    protected override string Layout => """
        <Screen><Sheet box="300 80 900 540">
          <Column pad="40 30" gap="26" align="center" size="100%">
            <Rewards name="spl_rewards"/>
            <Empty icon="ui_icon_letter" text="还没有人来信"/>
          </Column>
        </Sheet></Screen>
        """;

    protected override void Open()
    {
        base.Open();
        Panel.Com<Release_ScrollPanel>("spl_rewards").ShowRewards([(1000002, 3000), (1060101, 2), (4010002, 1)]);
    }
}
