namespace Game.General;

/// <summary>What most answers about a general come down to: he changed, it cost something, and the team may be worth more now.</summary>
public abstract class GeneralReceive<T> : Release_BaseReceive<T> where T : GeneralAnswerVo
{
    protected override void ProcessDataSuccess(T vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_GeneralGemInReceive : GeneralReceive<Release_GeneralGemInMessageVo>;
public sealed class Release_GeneralGemOutReceive : GeneralReceive<Release_GeneralGemOutMessageVo>;
public sealed class Release_GeneralEquipsInReceive : GeneralReceive<Release_GeneralEquipsInMessageVo>;
public sealed class Release_GeneralEquipsAllInReceive : GeneralReceive<Release_GeneralEquipsAllInMessageVo>;
public sealed class Release_GeneralEquipsOutReceive : GeneralReceive<Release_GeneralEquipsOutMessageVo>;

public sealed class Release_GeneralAddLoyalsReceive : GeneralReceive<Release_GeneralAddLoyalsMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralAddLoyalsMessageVo vo)
    {
        base.ProcessDataSuccess(vo);
        var player = SoundManager.g_Ins.sePlayer;
        if (!player.IsHeard(BSoundConst.ui_general_loyal_up)) player.PlaySE(BSoundConst.ui_general_loyal_up); // ten gifts a second while the button is held
    }
}

public sealed class Release_GeneralUpgradeReceive : Release_BaseReceive<Release_GeneralUpgradeMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralUpgradeMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        if (vo.general is { } general)
        {
            var success = Release_GeneralData.Ins.GetGeneral(general.type)?.id < general.leaderId;
            Release_GeneralData.Ins.UpdateGeneral(general, true);
            Screen<Release_GeneralInfoMediator>()?.UpgradeResult(general.type, success);
        }
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_GeneralGrantReceive : Release_BaseReceive<Release_GeneralGrantMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralGrantMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        if (vo.general != null) Screen<Release_GeneralInfoMediator>()?.GrantSuccess(vo.general);
    }
}

public sealed class Release_GeneralGrantRelieveReceive : Release_BaseReceive<Release_GeneralGrantRelieveMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralGrantRelieveMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_GeneralData.Ins.UpdateTeam(vo.team);
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(vo.recruitGeneralInfo);
        if (vo.general is { type: var type })
        {
            if (Row<Release_LeaderConfigVo>(type * 100) is { } row)
                MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Text(632, row.nameChinese), null);
            else Log.Error("武将授印解除返回 leaderConfigVo 未找到：generalType = " + type);
        }
        Screen<Release_GeneralInfoMediator>()?.Close();
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_GeneralTeamChangeReceive : Release_BaseReceive<Release_GeneralTeamChangeMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralTeamChangeMessageVo vo)
    {
        Release_GeneralData.Ins.UpdateTeam(vo.team);
        Release_GeneralData.Ins.UpdateGeneral(vo.generals);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
        Release_OneKeyChangeEquipData.g_Ins.ShowTips();
    }
}

public sealed class Release_GeneralGoldSupplementReceive : Release_BaseReceive<Release_GeneralGoldSupplementMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralGoldSupplementMessageVo vo) => Release_GeneralData.Ins.GeneralSupplyComplete();
}

/// <summary>The pieces have changed hands; now the new general takes the old one's place.</summary>
public sealed class Release_GeneralOneKeyChangeEquipReceive : Release_BaseReceive<Release_GeneralOneKeyChangeEquipMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralOneKeyChangeEquipMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_OneKeyChangeEquipData.g_Ins.Answered(true);
    }

    protected override void ProcessDataRefused(Release_GeneralOneKeyChangeEquipMessageVo vo) => Release_OneKeyChangeEquipData.g_Ins.Answered(false);
}

// ---- pushes

public sealed class Release_PushGeneralDataReceive : Release_BaseReceive<Release_PushGeneralDataMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushGeneralDataMessageVo vo) => Release_GeneralData.Ins.UpdateGeneral(vo.general);
}

public sealed class Release_GeneralSupplyReceive : Release_BaseReceive<Release_GeneralSupplyMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralSupplyMessageVo vo) => Release_GeneralData.Ins.UpdateGeneralSupplement(vo);
}

/// <summary>Another lord has taken a general. Who hears the notice still finds the old team.</summary>
public sealed class Release_GeneralRobbedNotifyReceive : Release_BaseReceive<Release_GeneralRobbedNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralRobbedNotifyMessageVo vo)
    {
        Release_GeneralData.Ins.RobGeneralEnqueue(vo.generalRobInfo);
        Release_GeneralData.Ins.UpdateTeam(vo.team);
        Release_GeneralData.Ins.UpdateGeneral(vo.general, true);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(vo.recruitGeneralInfo);
    }
}

public sealed class Release_GeneralFetterNotify : Release_BaseReceive<Release_GeneralFetterNotifyMsgVo>
{
    /// <summary>The general who completes the bond is on his way, and comes first.</summary>
    const float UntilIntroduced = 0.5f;

    protected override void ProcessDataSuccess(Release_GeneralFetterNotifyMsgVo vo)
    {
        if (Row<Release_FetterConfigVo>(vo.preId) is { } bond)
        {
            bond.isShowAttrRob = vo.rob;
            if (Release_GeneralData.Ins.IsFetterSysUnClock()) Achieve.Release_AchieveData.Ins.newAchieves.Enqueue(bond);
        }
        BTimerMgr.Ins.AddTimer(static _ => Achieve.Release_AchieveData.Ins.Announce(), UntilIntroduced);
    }
}
