namespace Game.World;

public sealed class Release_GetCityInfoReceive : Release_BaseReceive<Release_GetCityInfoMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetCityInfoMessageVo vo)
    {
        if (vo.cityInfo is { } info) Release_WorldData.Ins.UpdateTownItemInfo(info);
    }
}

public sealed class Release_GetCityInfosReceive : Release_BaseReceive<Release_GetCityInfosMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetCityInfosMessageVo vo) => Release_WorldData.Ins.UpdateCityInfos(vo.cityInfos);
}

public sealed class Release_CityDataPushMsgReceive : Release_BaseReceive<Release_CityDataPushMsgMessageVo>
{
    protected override void ProcessDataSuccess(Release_CityDataPushMsgMessageVo vo) => Release_WorldData.Ins.UpdateCityDataPushMsg(vo.citys);
}

/// <summary>An affair has begun.</summary>
public sealed class Release_ExecGAReceive : Release_BaseReceive<Release_ExecGAMessageVo>
{
    protected override void ProcessDataSuccess(Release_ExecGAMessageVo vo)
    {
        Release_WorldData.Ins.isAutoAsked = false;
        Release_WorldData.Ins.UpdateExecGA(vo);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
    }

    protected override void ProcessDataRefused(Release_ExecGAMessageVo vo) => Release_WorldData.Ins.isAutoAsked = false;
}

public sealed class Release_GAExeFinishPushMsgReceive : Release_BaseReceive<Release_GAExeFinishPushMsgMessageVo>
{
    protected override void ProcessDataSuccess(Release_GAExeFinishPushMsgMessageVo vo)
    {
        foreach (var award in vo.awards) MediatorMgr.g_Ins.OpenTipItemMediator(award.itemId, award.itemNum);
        Release_WorldData.Ins.UpdateGAExeFinishPushMsg(vo);
    }
}

public sealed class Release_CityInterruptNotifyReceive : Release_BaseReceive<Release_CityInterruptNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_CityInterruptNotifyMessageVo vo)
    {
        Release_WorldData.Ins.ShowCutRoadEffect();
        Screen<Fight.Release_BattleMediator>()?.CutRoadTipLastTime(true);
    }
}
