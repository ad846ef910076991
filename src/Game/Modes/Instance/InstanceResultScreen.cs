using Game.Arena;
using Game.Expedition;
using Game.Fight;
using Game.Guide;
using Game.Login;
using Game.ThreeKindomsWar;

namespace Game.Instance;

/// <summary>How a fight of the battle modes ended, what it brought, or how to do better. Each mode fills it in its own way.</summary>
public sealed class Release_InstanceBattleResultMediator : Release_BaseMediator
{
    const int AdviceEntries = 4;
    static readonly Color s_won = new(0.98039216f, 0.7372549f, 0.26666668f), s_lost = new(0.77254903f, 0.77254903f, 0.77254903f),
        s_grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>What would lie over the result of a fight there. The stages come back when it closes.</summary>
    static readonly Dictionary<int, string[]> s_above = new()
    {
        [4] = ["Release_InstanceBattleArrayMediator", "Release_InstanceDetailMediator"],
        [5] = ["Release_ArenaInfoMediator", "Release_ArenaMediator"],
        [7] = ["Release_ThreeKindomsLevelRewardMediator", "Release_ThreeKindomsLevelInfoMediator"],
    };

    Release_Sprite sp_player_icon = null!, sp_border_bg = null!, sp_gold = null!;
    Release_Label lbl_title = null!, lbl_fight = null!, lbl_eaten = null!, lbl_free = null!, lbl_cost = null!, lbl_openLevel = null!, lbl_expAdd_num = null!;
    Release_Button btn_sure = null!, btn_double = null!, btn_openLevel_icon = null!, btn_expAdd_icon = null!;
    Release_ScrollPanel spl_items = null!;
    Release_GameObject go_result_win = null!, go_result_lost = null!;
    Release_Grid grid = null!, grid_arean_reward = null!;

    static Release_InstanceData Data => Release_InstanceData.Ins;

    /// <summary>The kind of instance that was fought, whatever battle is shown by now.</summary>
    static int Kind => Release_InstanceData.KindOf(Data.resultScene);

    public Release_InstanceBattleResultMediator() => Hear((EventID.E_UPDATE_DOUBLE_ACTIVITY, _ => DoubleActivityChanged()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_sure.SetClickDelegate(ClickBtnSure);
        btn_double.SetClickDelegate(ClickDoubleRecieveBtn);
        btn_openLevel_icon.SetClickDelegate(ClickOpenLevel);
        Release_EffectManager.g_Ins.PlayUiEffect("fuben_shengli", go_result_win.Go, sp_border_bg.uiSprite, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("fuben_shibai", go_result_lost.Go, sp_border_bg.uiSprite, 0, true);
    }

    public void OpenUIByBattleType(int type)
    {
        foreach (var screen in s_above.GetValueOrDefault(Data.resultScene / 100000) ?? []) MediatorMgr.g_Ins.GetBaseMediator(screen)?.Close();
        Open();
        if (!IsOpen) return;
        switch ((ESceneType)type)
        {
            case ESceneType.instance: RefreshUIByInstance(true); break;
            case ESceneType.expedition or ESceneType.ArenaPvp: RefreshUIByExpedition(true); break;
            case ESceneType.threeKindomsWar: RefreshUIByThreeKindomsWar(); break;
        }
        lbl_fight.Text = Data.resultScene == BattleMgr.g_Ins.curSceneId ? "" : NameOf(Data.resultScene); // he may look on at another fight
        ShowEaten();
        ShowDoubleRecieve();
    }

    static string NameOf(int scene) =>
        Row<Release_InstanceConfigVo>(scene)?.name ?? ChallengeRow(scene)?.name ?? Release_ThreeKindomsWarData.Row(scene)?.name ?? Text(1010);

    /// <summary>What the fresh troops eat, who set out when the fight is over: this may be open already when it is told.</summary>
    public void ShowEaten()
    {
        var eaten = Data.resultScene == BattleMgr.g_Ins.battleSceneId ? Release_BattleData.Ins.Earned(Release_Const.ITEM_FOOD) : 0;
        lbl_eaten.Text = eaten > 0 ? Text(5148, eaten) : "";
    }

    void DoubleActivityChanged()
    {
        var doubled = (Activity.ActivityType)Activity.Release_DBOActivityData.Ins.GetTempDoubleActivity;
        if (Kind != 0 && doubled == Activity.ActivityType.InstanceDouble) RefreshUIByInstance(true);
        else if (Data.resultScene == ExpeditionSpoils.Field && doubled == Activity.ActivityType.ExpeditionDouble) RefreshUIByExpedition(true);
    }

    // ---- what each mode shows ---------------------------------------------------------------------------------

    public void RefreshUIByInstance(bool instanceResult)
    {
        ShowOutcome(Data.isWin);
        if (!Data.isWin) AddAdvice();
        else if (ChallengeRow(Data.resultScene) is { } stage) ShowChallenge(stage);
        else AddRewards(Data.itemRewardList, Release_InstanceData.IsDoubled(Kind), Data.GetInstanceResultDoubleDelta(Kind, instanceResult));
        spl_items.Reposition(true, false);
    }

    public void RefreshUIByExpedition(bool expeditionResult)
    {
        var expedition = Release_ExpeditionData.Ins;
        ShowOutcome(expedition.isWin);
        var (sign, caption) = expedition.isWin ? (1, Text(1732)) : (-1, Text(1733));
        foreach (var taken in expedition.pillageItems)
            spl_items.AddItem<Release_ComponentItemView>()?.ShowItem(taken.itemId, sign * taken.itemNum, 1, caption);
        var doubled = Activity.Release_DBOActivityData.Ins.GetActivityByActType(Activity.ActivityType.ExpeditionDouble)?.messageVo?.GetParam1List ?? [];
        var times = expedition.GetExpeditionDoubleDelta(expeditionResult);
        if (expedition.isWin)
            foreach (var reward in expedition.itemRewardList) AddRewards([reward], doubled.Contains(reward.itemId), times);
        else AddAdvice();
        spl_items.Reposition(true, false);
    }

    public void RefreshUIByThreeKindomsWar()
    {
        ShowOutcome(Data.isWin);
        if (Data.isWin)
        {
            AddRewards(Data.itemExtraRewardList, caption: Text(128));
            AddRewards(Data.itemRewardList);
        }
        else AddAdvice();
        spl_items.Reposition(true, false);
    }

    void ShowOutcome(bool won)
    {
        if (Role is { } role) sp_player_icon.SetSpriteName("pic_rwyh_0001_0" + role.imageId);
        sp_player_icon.SetSpriteColor(won ? Color.White : s_grey);
        go_result_win.SetActive(won);
        go_result_lost.SetActive(!won);
        lbl_title.Text = Text(won ? 123 : 127);
        lbl_title.SetColor(won ? s_won : s_lost);
        spl_items.ClearItem();
        spl_items.SetActive(true);
        grid_arean_reward.SetActive(false);
    }

    static Release_InstanceMainTaskConfigVo? ChallengeRow(int id) => Row<Release_InstanceMainTaskConfigVo>(id);

    /// <summary>A challenge is worth the next stage, and what it adds to all experience. After the last there is only praise.</summary>
    void ShowChallenge(Release_InstanceMainTaskConfigVo stage)
    {
        spl_items.SetActive(false);
        grid_arean_reward.SetActive(true);
        var next = ChallengeRow(stage.nextid);
        lbl_openLevel.Text = next != null ? Text(125, next.name) : Text(124);
        var before = ChallengeRow(stage.protid)?.expup ?? CurConfigManager.g_Ins.InitArenaExpLevel;
        var gained = (int)Math.Round((RateOf(stage.expup) - RateOf(before)) * 100, MidpointRounding.ToEven);
        btn_expAdd_icon.SetActive(next != null && gained != 0); // who is far behind has several to win before he learns faster
        grid_arean_reward.Reposition();
        lbl_expAdd_num.Text = Release_Const.GetColorString(Text(126), Release_Const.whiteTextColor)
            + Release_Const.GetColorString($"+{gained}%", Release_Const.greenTextColor);
    }

    static float RateOf(int reference) => CurConfigManager.g_Ins.ArenaExpRate(reference, Role?.level ?? reference);

    void AddRewards(List<Release_ShowItemMessageVo> rewards, bool doubled = false, float factor = 1, string caption = "")
    {
        foreach (var reward in rewards)
        {
            if (spl_items.AddItem<Release_ComponentItemView>() is not { } item) continue;
            item.ShowItem(reward.itemId, reward.itemNum, 1, caption);
            item.SetDoubleActivityLbl(doubled, factor);
            item.sp_double_activity.SetActive(doubled);
        }
    }

    void AddAdvice()
    {
        for (var type = 0; type < AdviceEntries; type++)
        {
            if (spl_items.AddItem<Release_ComponentInsFailItemView>() is not { } advice) continue;
            advice.RefreshUI(type);
            advice.btn_item_icon.SetClickDelegate(advice.BtnClick);
        }
    }

    // ---- the same reward once more, for gold ------------------------------------------------------------------

    void ShowDoubleRecieve()
    {
        // At the highest level he would pay for experience that nobody can teach him any more.
        var inVain = Row<Release_PlayersLevelConfigVo>((Role?.level ?? 0) + 1) == null
            && Data.itemRewardList.TrueForAll(static reward => reward.itemId == Release_Const.ITEM_EXPERIENCE);
        var offered = Data.isWin && Data.IsShowDoubleRecieve(Kind) && !inVain;
        btn_double.SetActive(offered);
        var cost = Data.GetDoubleRecieveCostByItemType(Kind);
        lbl_cost.Text = cost.ToString();
        lbl_cost.SetActive(cost > 0);
        sp_gold.SetActive(cost > 0);
        lbl_free.SetActive(cost == 0);
        grid.Reposition();
    }

    void ClickDoubleRecieveBtn(Release_Button source) =>
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(EnoughCallBack, Release_Const.ITEM_GOLD, Data.GetDoubleRecieveCostByItemType(Kind), isCloseCurWin: false);

    void EnoughCallBack()
    {
        Data.SendDoubleRecieveReq(Kind);
        ClickBtnSure(btn_double);
    }

    // ---- on to the next challenge -----------------------------------------------------------------------------

    void ClickOpenLevel(Release_Button source)
    {
        if (!Release_GuideMgr.Ins.isGuideComplete) return;
        Leave();
        if (Release_ArenaData.Ins.IsFinished) MediatorMgr.g_Ins.OpenTipsMediator(119);
        else Screen<Release_ArenaMediator>()?.Open();
    }

    // ---- the way home -----------------------------------------------------------------------------------------

    void ClickBtnSure(Release_Button source)
    {
        CloseAndOpen();
        // He may have looked on at a siege meanwhile.
        if (BattleMgr.g_Ins.v_CurSceneType is ESceneType.town or ESceneType.CountryArena)
            Screen<Release_BattleMediator>()?.ShowUIByBattleType();
    }

    /// <summary>Leaves the fight that is over, for the windows from which it was entered.</summary>
    public void CloseAndOpen()
    {
        if (LeaveFight()) OpenStages();
    }

    /// <summary>Leaves it for a way to grow stronger. Those windows would lie over it: they come when it closes.</summary>
    public Action CloseForAdvice() => LeaveFight() ? OpenStages : static () => { };

    /// <summary>False when the tutorial says what follows.</summary>
    bool LeaveFight()
    {
        if (Release_GuideMgr.Ins.IsGuideBattleComplete)
        {
            Leave();
            return true;
        }
        Close();
        Release_GuideMgr.Ins.SendGuildOpt(EGuideOptType.Award);
        return false;
    }

    void OpenStages()
    {
        if (MediatorMgr.g_Ins.isBattleMediator) return; // he looks on at another battle
        switch (Data.resultScene / 100000)
        {
            case 4: Screen<Release_InstanceMediator>()?.Open(); break;
            case 5:
                Screen<Release_InstanceMediator>()?.Open();
                Screen<Release_ArenaMediator>()?.Open();
                break;
            case 7:
                var campaign = Release_ThreeKindomsWarData.Ins.curSelectThreeKindomsWarVo; // the player may have looked at another line meanwhile
                campaign.curSelectWarId = Release_ThreeKindomsWarData.Row(Data.resultScene)?.warid ?? campaign.curSelectWarId;
                Screen<Home.Release_CurrencyMediator>()?.Open();
                Screen<Release_InstanceMediator>()?.Open();
                Screen<Release_ThreeKindomsWarMediator>()?.Open();
                Screen<Release_ThreeKindomsLevelMediator>()?.Open();
                break;
        }
    }

    public void Leave()
    {
        Close();
        BattleMgr.g_Ins.ExitBattle(Data.resultScene);
        MediatorMgr.g_Ins.GetBaseMediator("Release_MilitaryExploitsMediator")?.Open();
    }
}

/// <summary>Names a wave when it comes, and is gone again.</summary>
public sealed class Release_InstanceLevelMediator : Release_BaseMediator
{
    const float Shown = 2;

    Release_GameObject go_startBattle_icon = null!;
    Release_Label lbl_level_name = null!;
    int showing;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.SetActive(false); // the fight goes on below it
        Release_EffectManager.g_Ins.PlayUiEffect("zhandoukaishi", go_startBattle_icon.Go, lbl_level_name.uiLabel, 0, true);
    }

    public override void UpdateWin()
    {
        var level = Release_InstanceData.Ins.CurLevel;
        var begins = level == 1 && BattleMgr.g_Ins.curInstanceType != EInstanceType.strategicBook;
        go_startBattle_icon.SetActive(begins);
        lbl_level_name.SetActive(!begins);
        lbl_level_name.Text = Text(129, level);
        Screen<Release_BattleMediator>()?.RefreshGameLevel(level);
        var now = ++showing;
        BTimerMgr.Ins.AddTimer(_ => { if (now == showing) Close(); }, Shown);
    }
}
