using System.Numerics;
using Game.Assistant;
using Game.Guide;
using Game.World;

namespace Game.Fight;

public enum eBattleResultType { Other = 0, AlienInvasionBattleResult = 1, CountryArenaBattleResult = 2, HolyBeastBattleResult = 3 }

/// <summary>Won or lost, and the way back into the world.</summary>
public sealed class Release_TownBattleResultMediator : Release_BaseMediator
{
    const int ArenaResults = 9005, InvasionResults = 8805;

    Release_Sprite sp_result = null!;
    Release_Label lbl_name = null!, lbl_content = null!, lbl_deeds = null!, lbl_sure = null!;
    Release_Button btn_sure = null!;

    /// <summary>Where walkthroughs point.</summary>
    public Vector2 BtnSurePos => Guidance.GetGoPos(btn_sure.Go);
    public Vector2 BtnSureSize => btn_sure.Size;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_sure.SetClickDelegate(SureBtnClick);
        lbl_name.Text = Text(1611);
    }

    public void ShowResult(bool isWin, eBattleResultType type)
    {
        Open();
        lbl_content.Text = type switch
        {
            eBattleResultType.CountryArenaBattleResult => OfMode(ArenaResults, isWin),
            eBattleResultType.AlienInvasionBattleResult => OfMode(InvasionResults, isWin),
            _ => Text(isWin ? 506 : 507),
        };
        lbl_deeds.Text = Deeds(type);
        lbl_sure.Text = Text(1);
        sp_result.SetActive(true);
        sp_result.SetSpriteName(isWin ? "word_zz_0007_01" : "word_zz_0006_01");
        if (isWin)
        {
            BTriggerGuideMgr.Ins.CheckSmallMapGuide();
            return;
        }
        SoundManager.g_Ins.sePlayer.StopSe(BSoundConst.ui_battle_win);
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_battle_lose);
    }

    /// <summary>The text of a mode: "won;lost".</summary>
    static string OfMode(int id, bool isWin)
    {
        if (Row<Release_CurConfigConfigVo>(id) is not { } row) return "";
        if (row.parameter.Split(';') is [var won, var lost]) return isWin ? won : lost;
        Log.Error("配置数据错误： curconfig表, id = " + id);
        return "";
    }

    /// <summary>The player's own part: what he has done, and below it what that brings.</summary>
    static string Deeds(eBattleResultType type)
    {
        var (battle, data) = (BattleMgr.g_Ins, Release_BattleData.Ins);
        if (battle.v_CurSceneType == ESceneType.ArenaPvp)
            return ArenaPvP.Release_ArenaPvPData.g_Ins.m_MyRank is >= 1 and var place ? Text(5138, place) : "";
        if (battle.battleSceneId != battle.curSceneId) return "";
        var invaded = type == eBattleResultType.AlienInvasionBattleResult;
        var aliens = AlienInvasion.Release_AlienInvasionData.Ins;
        var shares = HasShare(Release_AtkTownRewardData.Ins.GetAtkTownList2()) || invaded && aliens.HasAwards;
        return Join("\n",
            Join("　", Part(5133, data.Earned(Release_Const.ITEM_WALL_HP)), Part(5134, data.GetAtkCityInfo(battle.curSceneId)?.atkCityRanking ?? 0),
                Part(5135, invaded ? aliens.alienInvasionIntegral : 0)),
            Join("　", Part(5136, data.Earned(Release_Const.ITEM_EXPLOIT)), Part(5148, data.Earned(Release_Const.ITEM_FOOD)),
                shares ? Text(5137) : HasShare(Release_PrivilegeAssistantData.Ins.GetAtkTownRewardList()) ? Text(5149) : ""));

        bool HasShare(List<Release_AtkTownRewardVo> waiting) => data.HasShareOf(battle.curSceneId, waiting);

        static string Part(int text, int number) => number > 0 ? Text(text, number) : "";
        static string Join(string between, params string[] parts) => string.Join(between, parts.Where(static part => part != ""));
    }

    /// <summary>Aliens have come, and the player's battle for the town counts no more.</summary>
    public void ShowExitWin()
    {
        Open();
        (lbl_content.Text, lbl_deeds.Text, lbl_sure.Text) = (Text(1675), "", Text(1));
        sp_result.SetActive(false);
    }

    public void SureBtnClick(Release_Button source)
    {
        Close();
        var battle = BattleMgr.g_Ins;
        if (battle.curInstanceType == EInstanceType.instanceGuide)
        {
            Release_GuideMgr.Ins.SendGuildOpt(EGuideOptType.Award);
            Screen<Military.Release_MilitaryExploitsMediator>()?.EnableBtnBtnMilitary(true);
            Screen<Release_BattleMediator>()?.EnableRank(true);
        }
        if (battle.v_CurSceneType == ESceneType.CountryArena) MediatorMgr.g_Ins.OpenScreen("Release_NationArenaAwardMediator");
        else if (battle.v_CurSceneType == ESceneType.ArenaPvp) MediatorMgr.g_Ins.OpenScreen("Release_ArenaPvPMediator");
        battle.ExitBattle(battle.curSceneId);
        if (Release_AtkTownRewardData.Ins.GetAtkTownList2() is [{ messageVo: { } reward }, ..])
            Screen<Release_WorldMapMediator>()?.SetMapPos(reward.cityId, DirectArrowState.AtkCityReward);
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickFightOverSure);
    }
}
