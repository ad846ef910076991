using Game.World;

namespace Game.Fight;

/// <summary>Into the battle, the ways out of it, and its end.</summary>
public sealed partial class Release_BattleMediator
{
    Release_GameObject go_leave = null!, go_fast_leave = null!;
    Release_Button btn_leave = null!, btn_fast_leave = null!, btn_return = null!;

    /// <summary>The city has fallen, whatever its wall says.</summary>
    public bool v_FightOver { get; set; }
    bool decided;

    static bool Watches => Battle.curSceneState == (int)EBattleState.watch;

    void InitLeaving()
    {
        btn_leave.SetClickDelegate(LeaveBtnClick);
        btn_fast_leave.SetClickDelegate(FastLeaveBtnClick);
        btn_return.SetClickDelegate(ReturnBtnClick);
    }

    /// <summary>His troops march off.</summary>
    bool Leaves => go_fast_leave.GetActive();

    /// <summary>While his troops march off, the player can pay for haste and do little else.</summary>
    void ShowLeaving(bool leaving)
    {
        Show(!leaving, go_leave, btn_return);
        go_fast_leave.SetActive(leaving);
        if (!leaving) return;
        HidePointers();
        go_flag.SetActive(false);
    }

    // ---- in ---------------------------------------------------------------------------------------------------

    /// <summary>Tells the realm that waves may come; before a new stage of the campaign the player reads about it first.</summary>
    public void EnterScene(int sceneId)
    {
        RefreshThreeKindomsWarStartTip(false); // he may have left the last one in the middle of a story
        switch (Battle.v_CurSceneType)
        {
            case ESceneType.threeKindomsWar when !ThreeKindomsWar.Release_ThreeKindomsWarData.Ins.IsWon(Battle.curSceneId):
                RefreshThreeKindomsWarStartTip(true);
                break;
            case ESceneType.threeKindomsWar or ESceneType.instance or ESceneType.arena:
                Instance.Release_InstanceData.Ins.SendDupSceneEnterFinishUPNotify();
                break;
        }
    }

    // ---- out --------------------------------------------------------------------------------------------------

    /// <summary>What he is asked about a battle is asked until it is decided or left, or his turn to fight has come.</summary>
    void Ask(Action question)
    {
        var part = (Battle.curSceneId, Battle.curSceneState);
        MediatorMgr.g_Ins.AskWhile(() => part == (Battle.curSceneId, Battle.curSceneState) && !decided && !IsOpen<Release_TownBattleResultMediator>()
            && !IsOpen<Instance.Release_InstanceBattleResultMediator>(), question);

        static bool IsOpen<T>() where T : Release_BaseMediator => Screen<T>() is { IsOpen: true };
    }

    /// <summary>What he gives up who leaves: a row of "tips" for each kind of battle.</summary>
    enum Farewell
    {
        Siege = 9, Challenge, Line = 21, Defence, CountryWar, CountryWarDefence, Invasion, CountryArena, Campaign, Instance, FiefAtStake,
    }

    Farewell Price => Battle.curSceneState == (int)EBattleState.wait ? Farewell.Line : Battle.v_CurSceneType switch
    {
        ESceneType.town => Battle.curCityWarType switch
        {
            ECityWarType.CountryWar => Attacks ? Farewell.CountryWar : Farewell.CountryWarDefence,
            ECityWarType.AlienInvasion => Farewell.Invasion,
            _ => Attacks ? Farewell.Siege : Farewell.Defence,
        },
        ESceneType.CountryArena => Farewell.CountryArena,
        ESceneType.threeKindomsWar when !TellsStory => Farewell.Campaign, // before it begins it has cost nothing
        ESceneType.instance => Farewell.Instance,
        _ => Farewell.Challenge,
    };

    public void LeaveBtnClick(Release_Button source)
    {
        if (HasCity) Data.IsLightingState = false;
        var price = Price;
        if (Tip(price) is not { } question) return;
        if (price is Farewell.Defence or Farewell.CountryWarDefence && Role?.manorCityId == Battle.curSceneId)
            question = $"{Tip(Farewell.FiefAtStake)}\n{question}";
        Ask(() => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Release_Language.AddLineBreak(question), SureLeaveOrder, null, Text(1), "", 26));

        static string? Tip(Farewell row) => Row<Release_TipsConfigVo>((int)row)?.textChinese;
    }

    void SureLeaveOrder() => Data.SendPlayerLeaveSceneReq(Watches ? 0 : 1);

    public void FastLeaveBtnClick(Release_Button source)
    {
        var price = CurConfigManager.g_Ins.GetCurConfigValue(214);
        var question = Row<Release_TipsConfigVo>(316)?.textChinese.Replace("%s", price.ToString()) ?? "";
        Ask(() => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
            PlayerLevelEnoughCallBack, Release_Const.ITEM_GOLD, (int)price, true, question, Text(1116), consumeTipId: 1));
    }

    void PlayerLevelEnoughCallBack() => Data.SendPlayerLeaveSceneReq(2);

    /// <summary>Who only looks on leaves; who fights looks at the world while his troops go on.</summary>
    public void ReturnBtnClick(Release_Button source)
    {
        Data.IsLightingState = false;
        go_gather.SetActive(false);
        if (Watches) Data.SendPlayerLeaveSceneReq(0);
        else MediatorMgr.g_Ins.OpenWorld();
    }

    public void ExitBattle()
    {
        Close();
        (seekHelpTimer, shownScene, clockedScene) = (0, 0, 0);
        Instance.Release_InstanceData.Ins.isStartCountDownTime = false;
    }

    // ---- the end ----------------------------------------------------------------------------------------------

    public void SetFightOver() => v_FightOver = true;

    /// <summary>The city has fallen.</summary>
    public void FightOver()
    {
        if (!Battlefield.Ins.v_Init || !StillShown(Attacks)) return;
        BreakWall();
        PlayOverCity("chengchigongxian");
        ShowResult(Attacks, eBattleResultType.Other, 2);
    }

    /// <summary>A battle of one of the modes is decided.</summary>
    public void FightOverSpecialBattle(bool isWin, eBattleResultType type, float time)
    {
        if (!StillShown(isWin)) return;
        if ((type, isWin) is (eBattleResultType.AlienInvasionBattleResult, false) or (eBattleResultType.CountryArenaBattleResult, true))
        {
            BreakWall();
            if (type == eBattleResultType.AlienInvasionBattleResult) PlayOverCity("chengchigongxian");
        }
        RefreshWallHpUI();
        PlayVictory(isWin);
        ShowResult(isWin, type, time);
    }

    /// <summary>A country war is decided, or a town was held.</summary>
    public void FightOverCountryWar(bool isWin)
    {
        if (!StillShown(isWin)) return;
        if (Battle.curCityWarType == ECityWarType.CountryWar) countryWarBattleView.ShowLoser(!isWin ^ BCountryWarMgr.Ins.IsAtkOnCountryWar());
        PlayVictory(isWin);
        ShowResult(isWin, eBattleResultType.Other, 1);
    }

    static void PlayVictory(bool isWin) { if (isWin) SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_battle_win); }

    /// <summary>A battle that ends behind another view is left at once.</summary>
    bool StillShown(bool isWin)
    {
        if (!IsOpen) Battle.EndUnseen(Battle.curSceneId, isWin);
        return IsOpen;
    }

    void BreakWall()
    {
        Battle.defCityWall?.SetHp(CreatureAttributeBound.Value, 0);
        InitCurGuardNum();
        RefreshWallHpUI();
    }

    /// <summary>It is decided. The result follows when the end has been seen.</summary>
    public void EndOrders() => (decided, Data.IsLightingState) = (true, false);

    void ShowResult(bool isWin, eBattleResultType type, float time)
    {
        var scene = Battle.curSceneId;
        EndOrders();
        Screen<Release_TipMediator>()?.HoldItems(time + 0.2f);
        Battlefield.Ins.After(time, () =>
        {
            if (scene == Battle.curSceneId) Screen<Release_TownBattleResultMediator>()?.ShowResult(isWin, type);
        });
    }
}
