using Engine;

namespace Gallery;

public sealed class Pictures : Page
{
    protected override string Layout => """
        <Screen><Tiles box="200 30 1060 660" columns="5" cell="200 150" gap="10">
          <Sprite sprite="ui_icon_chest" size="96 96"/>
          <Sprite sprite="ui_panel" size="180 120"/>
          <Sprite sprite="ui_icon_gold" mode="tiled" size="180 120"/>
          <Sprite sprite="ui_item_5" size="100 100" amount="0.7" fill="radial360"/>
          <Sprite sprite="ui_item_5" size="100 100" amount="0.4" fill="vertical"/>
          <Sprite sprite="ui_icon_horse" size="96 96" mirror="x"/>
          <Sprite sprite="ui_icon_generals" size="96 96" grey="true"/>
          <Sprite sprite="ui_icon_generals" size="96 96" color="6080FF"/>
          <Sprite sprite="ui_plate_gold" size="180 56" gradient="FFFFFF 604020"/>
          <Sprite sprite="ui_icon_fire" size="96 96" additive="true"/>
          <Sprite sprite="ui_button_red" size="190 40"/>
          <Sprite sprite="ui_button_red" size="190 70"/>
          <Sprite sprite="ui_window_plain" size="190 140"/>
          <Sprite sprite="ui_icon_bag" size="96 96" rotate="30"/>
          <Sprite sprite="ui_icon_bag" size="96 96" alpha="0.4"/>
          <Texture src="head/zhaoyun" size="100 140"/>
          <Texture src="bg/valley" size="190 107"/>
        </Tiles></Screen>
        """;
}

public sealed class Texts : Page
{
    protected override string Layout => """
        <Screen><Sheet box="440 60 560 600"><Column pad="60 40" gap="16">
          <Sprite sprite="ui_title" size="340 72"><Label style="title" text="标题 Title 123"/></Sprite>
          <Label style="heading" text="虎牢关之战"/>
          <Label style="text" text="攻下[DD3030]樊城[-]，得[2AF00F]经验 +1200[-]；[5EA2FF]蓝[ffa632]橙[-]蓝[-]黑"/>
          <Label style="text" width="240" text="太长的一行会变小直到放得下为止"/>
          <Label style="text" width="240" fit="cut" text="太长的一行会变小直到放得下为止"/>
          <Label style="text" width="240" fit="wrap" text="太长的一行会折成几行，标点“不会”站在行首。One long English sentence wraps between words."/>
          <Label font="40" face="title" gradient="FFF6D0 C07818" outline="2.5 3A1A10" shadow="0 4 00000080" text="大获全胜"/>
          <Label style="text" spacing="8 0" text="字距加宽"/>
          <Label style="count" text="12,860"/>
        </Column></Sheet></Screen>
        """;
}

public sealed class Templates : Page
{
    protected override string Layout => """
        <Screen>
          <Box title="界面" close="btn_close" box="200 40 700 520">
            <Row gap="20" align="top">
              <Column gap="10"><Tab name="cb_a" text="武将"/><Tab name="cb_b" text="装备"/></Column>
              <Column gap="12" grow="1">
                <ListRow picked="sp_picked"><Label style="text" x="20" text="虎牢关"/></ListRow>
                <ListRow><Label style="text" x="20" text="汜水关"/></ListRow>
                <Row gap="12"><Tile frame="f" icon="i" count="c" title="t"/><Tile frame="f2" icon="i2" count="c2" title="t2"/></Row>
                <Space size="20"/>
                <Divider/>
                <Row gap="16"><Checkbox style="check" name="cb_c"/><Checkbox style="radio" name="cb_r"/><Plaque text="长安"/></Row>
              </Column>
            </Row>
          </Box>
          <Dark box="930 40 320 220"><Column pad="20" gap="16">
            <Resource value="lbl_gold" more="btn_more"/>
            <Resource icon="ui_icon_grain" value="lbl_food"/>
            <Row gap="24">
              <RoundButton icon="ui_icon_bag" text="背包"><News hidden="false"/></RoundButton>
              <RoundButton icon="ui_icon_mail" text="邮件"/>
            </Row>
          </Column></Dark>
          <Dialog title="提示" box="930 300 330 280">
            <Label style="text" text="确定吗？"/>
            <Button slot="buttons" style="jade short" text="取消"/>
            <Button slot="buttons" style="red short" text="确定"/>
          </Dialog>
        </Screen>
        """;

    public override void Play(Hand hand)
    {
        var window = Root.FindDeep("(Button)btn_close")!.Parent!;
        window.SetActive(false);
        hand.Wait(0.5f);
        window.SetActive(true);
        hand.Wait(0.5f);
        hand.Expect(1f, window.LocalScale.X, "the window has arrived");
    }
}

public sealed class Motions : Page
{
    protected override string Layout => """
        <Screen>
          <Row box="200 200 1060 200" gap="60" pack="center">
            <Sprite name="turning" sprite="ui_icon_settings" size="96 96"><Tween of="rotation" to="360" time="3" loop="repeat"/></Sprite>
            <Sprite sprite="ui_icon_heart" size="96 96"><Tween of="scale" from="0.9" to="1.15" time="0.5" ease="sineinout" loop="pingpong"/></Sprite>
            <Sprite sprite="ui_icon_lightning" size="96 96"><Tween of="alpha" from="0.2" to="1" time="0.7" loop="pingpong"/></Sprite>
            <Sprite sprite="ui_icon_arrow-right" size="96 96"><Tween of="position" from="-12 0" to="12 0" time="0.4" ease="sineinout" loop="pingpong"/></Sprite>
          </Row>
          <Anchor name="corner" side="bottomright" offset="-60 60"><Sprite sprite="ui_icon_star" size="64 64"/></Anchor>
        </Screen>
        """;

    public override void Play(Hand hand)
    {
        var turning = Root.FindDeep("(Sprite)turning")!;
        var before = turning.LocalRotation;
        hand.Wait(0.5f);
        hand.Expect(false, before == turning.LocalRotation, "the wheel stands still");
        hand.Expect(new(580, -300, 0), Root.FindDeep("(Anchor)corner")!.Position, "the star keeps to its corner");
    }
}
