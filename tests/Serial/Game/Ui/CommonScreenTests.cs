using Engine;
using Gallery;
using Game.Guide;
using Xunit;

/// <summary>The screens that all others rely on.</summary>
public sealed class CommonScreenTests : IDisposable
{
    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();

    static T Screen<T>() where T : Release_BaseMediator => MediatorMgr.g_Ins.GetBaseMediator<T>()!;
    static string Text(Release_BaseMediator screen, string label) => ((Release_Label)screen.GetCom($"(Label){label}")!).Text;

    public void Dispose()
    {
        _rehearsal.Dispose();
        _player.Dispose();
    }

    [Theory]
    [InlineData(2340, 1080, EM_AspectRatios.WidePhone)]
    [InlineData(1920, 1080, EM_AspectRatios.Phone)]
    [InlineData(2048, 1536, EM_AspectRatios.Tablet)]
    [InlineData(1920, 1200, EM_AspectRatios.None)]
    [InlineData(1280, 768, EM_AspectRatios.None)]
    [InlineData(2160, 1080, EM_AspectRatios.None)]
    public void The_shape_of_a_screen_has_its_class(int width, int height, EM_AspectRatios expected) =>
        Assert.Equal(expected, Release_AdapterScreenMediator.Classify((float)width / height));

    [Fact]
    public void An_answer_that_is_late_covers_the_game_and_at_last_sends_the_player_back()
    {
        var (overlay, end) = (Screen<Release_ConnectMediator>(), Screen<Release_SysPopUpMediator>());
        Screen<Release_AdapterScreenMediator>().Open();
        _rehearsal.Hall.Hand.Wait(0.5f);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_SHOW_WAIT);
        _rehearsal.Hall.Hand.Wait(1.2f);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_SHOW_WAIT); // a further request doesn't start the wait anew
        _rehearsal.Hall.Hand.Wait(0.5f);
        Assert.False(overlay.IsOpen);
        _rehearsal.Hall.Hand.Wait(1);
        Assert.Equal((true, Release_Language.connetError), (overlay.IsOpen, Text(overlay, "lbl_text")));
        EventMgr.g_Ins.RefreshGlobal(EventID.E_HIDE_WAIT);
        Assert.False(overlay.IsOpen);

        MediatorMgr.g_Ins.OpenConnectMediator("...");
        Assert.False(overlay.maskView!.tx_mask.GetActive()); // most answers are there before it would be more than a flash
        for (var i = 0; i < 14; i++) overlay.Update(1);
        Assert.Equal((true, true, false), (overlay.IsOpen, overlay.maskView!.tx_mask.GetActive(), end.IsOpen));
        overlay.Update(1);
        Assert.Equal((false, true, Release_Language.reLogin), (overlay.IsOpen, end.IsOpen, Text(end, "lbl_ok")));
    }

    [Fact]
    public void The_loading_screen_tells_how_far_it_is_and_then_calls_back_once()
    {
        var loading = Screen<Release_ProgressMediator>();
        var done = 0;
        loading.SetProgressBarValue(0.05f);
        Assert.Equal(("5%", ""), (Text(loading, "lbl_loading_value"), Text(loading, "lbl_loading_explain")));
        loading.SetProgressBarValue(0.999f);
        Assert.Equal(("99%", Release_Language.PreloadPlayerInfo), (Text(loading, "lbl_loading_value"), Text(loading, "lbl_loading_explain")));
        loading.StartProgress("...", () => done++);
        loading.SetProgressBarValue(1.7f);
        Assert.Equal("100%", Text(loading, "lbl_loading_value"));
        loading.ProgressComplete();
        loading.ProgressComplete();
        Assert.Equal((false, 1), (loading.IsOpen, done));
    }

    [Theory, InlineData(0, false), InlineData(1, true)]
    public void Who_has_a_camp_sees_the_loading_screen_until_his_map_is_there(int camp, bool stays)
    {
        _player.Role = new() { camp = camp };
        _player.Table("guide", "id,type", "int,string", "1,Normal");
        Release_GuideMgr.Ins.Reset();
        Release_GuideMgr.Ins.CurGuideStep = 1;
        var loading = Screen<Release_ProgressMediator>();
        loading.StartProgress("...", null);
        MediatorMgr.g_Ins.StartEnterGame();
        _rehearsal.Hall.Hand.Wait(0.1f);
        Assert.Equal(stays, loading.IsOpen);
    }

    [Fact]
    public void A_question_may_stay_after_its_answer_and_a_message_of_the_system_is_shown_above_it()
    {
        var question = Screen<Release_PopInfoMediator>();
        var bought = 0;
        question.OpenPupUp(new() { isTwo = true, content = "1", delegateSure = () => bought++, isCloseCurWin = false });
        question.OpenPupUp(new() { content = "2" });
        question.ClickSureDelegate(null);
        question.ClickSureDelegate(null);
        Assert.Equal(("1", 2), (Text(question, "lbl_content"), bought));
        MediatorMgr.g_Ins.OpenSysPopMediatorOne("!", null, "");
        Assert.True(Screen<Release_SysPopUpMediator>() is { IsOpen: true } system && system.depthOffset > question.depthOffset);

        question.Close(); // by what closes everything: the next request is shown at once, the one that waited follows
        question.OpenPupUp(new() { content = "3" });
        Assert.Equal("3", Text(question, "lbl_content"));
        question.ClickSureDelegate(null);
        Assert.Equal("2", Text(question, "lbl_content"));
        question.ClickSureDelegate(null);
        Assert.False(question.IsOpen);
    }

    [Fact]
    public void What_only_shines_over_everything_never_counts_as_lying_on_top()
    {
        var help = Screen<Release_PopHelpMediator>();
        help.Open();
        Screen<Game.World.Release_FullScreenEffectMediator>().PlayEffect("guozhankaishi");
        Assert.Same(help, MediatorMgr.g_Ins.Top());
    }

    [Fact]
    public void A_gain_never_covers_the_notice_that_it_catches_up()
    {
        var tips = Screen<Release_TipMediator>();
        float Height(string part) => tips.mRelease_Panel!.go!.FindDeep(part)!.Parent!.LocalPosition.Y;
        tips.EnqueueSysText("!", true, 0.5f, 5);
        _rehearsal.Hall.Hand.Wait(1);
        tips.EnqueueItem(Release_Const.ITEM_COIN, 5, 5, 0, -200, 0.5f);
        for (var i = 0; i < 30; i++)
        {
            _rehearsal.Hall.Hand.Wait(0.1f);
            Assert.True(Height("(Label)lbl_txt") - Height("(Label)lbl_item") > 40);
        }
    }

    [Fact]
    public void A_notice_is_not_repeated_while_it_is_read()
    {
        var tips = Screen<Release_TipMediator>();
        for (var i = 0; i < 10; i++)
        {
            tips.EnqueueSysText("!", true, 0.5f, 3);
            _rehearsal.Hall.Hand.Wait(0.1f);
            tips.EnqueueSysText("+1", 0, 0, false, 0, 2); // what each click brings
            _rehearsal.Hall.Hand.Wait(0.1f);
        }
        Assert.Single(tips.mRelease_Panel!.go!.GetComponentsBelow<Label>(false), label => label.Text == "!");
    }

    [Fact]
    public void Gains_clear_the_view_of_a_question_and_go_on_once_it_is_answered()
    {
        var (tips, question) = (Screen<Release_TipMediator>(), Screen<Release_PopInfoMediator>());
        List<float> Shown() => [.. tips.mRelease_Panel!.go!.GetComponentsBelow<Label>(false).Where(static label => label.Node.Name == "(Label)lbl_item").Select(static label => label.Alpha)];
        for (var i = 0; i < 2; i++) tips.EnqueueItem(Release_Const.ITEM_COIN, 5, 3, 0, -200, 0.5f);
        _rehearsal.Hall.Hand.Wait(0.2f);
        question.OpenPupUp(new() { content = "?" });
        _rehearsal.Hall.Hand.Wait(5);
        Assert.Equal([0], Shown());
        question.ClickSureDelegate(null);
        _rehearsal.Hall.Hand.Wait(0.5f);
        Assert.Equal([1, 1], Shown());
    }

    [Fact]
    public void Each_card_stays_until_it_is_touched_and_a_notice_below_it_waits()
    {
        var (tips, cards) = (Screen<Release_TipMediator>(), Screen<Game.Achieve.Release_AchieveReachMediator>());
        float Shown(string text = "!") => tips.mRelease_Panel!.go!.GetComponentsBelow<Label>(false).Find(label => label.Text == text)?.Alpha ?? -1;
        tips.EnqueueSysText("+", 0, 0, false, 0, 3); // over a card that may have gone by then
        tips.EnqueueSysText("!", true, 0, 3);
        _rehearsal.Hall.Hand.Wait(0.5f);
        Assert.Equal((1, 1), (Shown("+"), Shown()));
        foreach (var name in (string[])["1", "2"]) Game.Achieve.Release_AchieveData.Ins.newAchieves.Enqueue(new Game.Achieve.Release_AchieveConfigVo { namec = name });
        cards.ShowAchieveReach();
        foreach (var name in (string[])["1", "2"])
        {
            _rehearsal.Hall.Hand.Wait(5);
            Assert.Equal((true, name, 0), (cards.IsOpen, Text(cards, "lbl_name"), Shown()));
            _rehearsal.Hall.Hand.Click(cards.maskView!.btn_mask.Go);
        }
        _rehearsal.Hall.Hand.Wait(0.5f);
        Assert.Equal((false, -1, 1), (cards.IsOpen, Shown("+"), Shown()));
        _rehearsal.Hall.Hand.Wait(3);
        Assert.Equal(-1, Shown());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Clouds_close_and_part_before_they_call_back(bool smooth)
    {
        var clouds = Screen<Release_CloudMediator>();
        var steps = 0;
        clouds.CloudAppear(() => steps++, smooth);
        Assert.Equal((smooth ? 0 : 1, !smooth), (steps, clouds.IsTweenComplete()));
        _rehearsal.Hall.Hand.Wait(1.1f);
        Assert.Equal((1, 0f), (steps, clouds.GetCom("(GameObject)go_left")!.Position.X));
        clouds.CloudDisappear(() => steps++, smooth);
        _rehearsal.Hall.Hand.Wait(1.1f);
        Assert.Equal((2, -944f, true), (steps, clouds.GetCom("(GameObject)go_left")!.Position.X, clouds.IsTweenComplete()));
    }

    [Fact]
    public void A_portrait_is_shown_by_its_name_until_it_is_hidden()
    {
        var node = _rehearsal.Hall.Create("portrait.xml", """<Screen><Texture name="tx" size="80 80" with="TextureHandle unLoadOnDisable=true"/></Screen>""");
        node.SetActive(true);
        var (picture, portrait) = (node.GetComponentBelow<Picture>()!, node.GetComponentBelow<TextureHandle>()!);
        portrait.TexSpriteName = "zhaoyun";
        Assert.NotNull(picture.Part);
        portrait.TexSpriteName = "nobody";
        Assert.Null(picture.Part);
        portrait.TexSpriteName = "caocao";
        node.SetActive(false);
        node.SetActive(true);
        Assert.Equal((null, ""), (picture.Part, portrait.TexSpriteName));
    }
}
