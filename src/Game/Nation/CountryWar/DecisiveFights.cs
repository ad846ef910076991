using Game.Fight;

namespace Game.World;

public sealed class Release_OpenCountryWarNotifyReceive : Release_BaseReceive<Release_OpenCountryWarMessageVo>
{
    const int CountryWar = 1;

    protected override void ProcessDataSuccess(Release_OpenCountryWarMessageVo vo)
    {
        Log.Info("通知国战开启/结束" + vo.remaingTime);
        BCountryWarMgr.Ins.OnCountryWarStart(vo.remaingTime);
        if (vo.remaingTime > 0) SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_shijietishi);
        LimitPlay.Release_LimitPlayData.Ins?.UpdateLimitPlayMessageByType(CountryWar);
    }
}

public sealed class Release_OpenDecisiveFightNotifyReceive : Release_BaseReceive<Release_OpenDecisiveFightMessageVo>
{
    const int Leave = 500;

    protected override void ProcessDataSuccess(Release_OpenDecisiveFightMessageVo vo) =>
        MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Text(Leave), () => BattleMgr.g_Ins.ExitBattle(vo.sceneid)); // he may look on at another by now
}

public sealed class Release_DecisiveFightOverNotifyReceive : Release_BaseReceive<Release_DecisiveFightOverMessageVo>
{
    const int CountryWar = 1;

    protected override void ProcessDataSuccess(Release_DecisiveFightOverMessageVo vo)
    {
        LimitPlay.Release_LimitPlayData.Ins?.UpdateLimitPlayMessageByType(CountryWar);
        if (vo.sceneid == BattleMgr.g_Ins.curSceneId) Screen<Release_BattleMediator>()?.FightOverCountryWar(vo.isWin);
        else BattleMgr.g_Ins.EndUnseen(vo.sceneid, vo.isWin);
    }
}

public sealed class Release_DecisiveFightDataReceive : Release_BaseReceive<Release_DecisiveFightDataMessageVo>
{
    protected override void ProcessDataSuccess(Release_DecisiveFightDataMessageVo vo) =>
        Screen<Release_BattleMediator>()?.countryWarBattleView.UpdateCheer(vo);
}

public sealed class Release_CheerReceive : Release_BaseReceive<Release_CheerRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_CheerRespMessageVo vo) =>
        Screen<Release_BattleMediator>()?.countryWarBattleView.OnCheerSuccess(vo);
}
