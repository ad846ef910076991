using Game.Activity;
using Game.Channel;
using Game.Else;
using Game.General;
using Game.Guide;
using Game.Home;
using Game.World;

namespace Game.Login;

/// <summary>The server that the player entered and the role he plays; nearly every feature reads it.</summary>
public sealed class Release_RoleData : Release_BaseData
{
    const int Appointed = 5190, VipGift = 5197;

    public static Release_RoleData Ins => DataMgr.g_Ins.GetBaseData<Release_RoleData>()!;

    /// <summary>The role's resources by the ids of the item space, in the order in which a change is reported.</summary>
    static readonly (string Field, int Item)[] s_resources =
    [
        ("gold", Release_Const.ITEM_GOLD), ("coin", Release_Const.ITEM_COIN), ("food", Release_Const.ITEM_FOOD), ("marble", Release_Const.ITEM_MARBLE),
        ("ironOre", Release_Const.ITEM_IRON), ("exp", Release_Const.ITEM_EXPERIENCE), ("vipExp", Release_Const.ITEM_VIP_EXP),
    ];

    public Release_ServerMessageVo? curServerMessageVo;
    public Release_RoleMessageVo? curRoleMessageVo;
    public int curLevel, proLevel, curVipLevel, proVipLevel;
    public int recommendCamp, disrecommendCamp = -1;

    /// <summary>Gets the item id of a resource that changed; one call for an update.</summary>
    public Action<int>? updateRoleResourceDelegate;

    public Release_ServerMessageVo? GetCurServer() => curServerMessageVo;

    public void SetCurServer(Release_ServerMessageVo server)
    {
        curServerMessageVo = server;
        Log.Info("======> 当前选择的服务器   " + server.serverId);
    }

    public Release_RoleMessageVo? GetCurRole() => curRoleMessageVo;
    public void SetCurRole(Release_RoleMessageVo role) => curRoleMessageVo = role;
    public long GetCurRoleID() => curRoleMessageVo?.roleid ?? 0;
    public int GetCurRoleCamp() => curRoleMessageVo?.camp ?? 0;
    public int GetCurRoleLevel() => curLevel;
    public int GetProRoleLevel() => proLevel;

    /// <summary>Days since the server opened, the first being 1. Every year counts 365.</summary>
    public int GetCurServerOpenDay()
    {
        if (curServerMessageVo == null) return 0;
        var (now, open) = (TimeSystemMgr.g_Ins.ServerTime, curServerMessageVo.openTime);
        return (now.Year - open.Year) * 365 + now.DayOfYear - open.DayOfYear + 1;
    }

    public override void Reset()
    {
        (curServerMessageVo, curRoleMessageVo, updateRoleResourceDelegate) = (null, null, null);
        curLevel = proLevel = curVipLevel = proVipLevel = recommendCamp = 0;
        disrecommendCamp = -1;
    }

    // ---- updates ----------------------------------------------------------------------------------------------

    public void UpdateCurRole(Release_RoleMessageVo update)
    {
        if (curRoleMessageVo is { } kept)
        {
            if (update.ContainFieldInfo("gold") && update.gold < kept.gold) BSdkMgr.Ins.U2I_ReportEvent(ReportEventType.SpendCredit);
            var (world, oblast, office) = (kept.worldLevel, kept.rcvOblast, kept.officialPosition);
            kept.UpdateData(update);
            if (world < update.worldLevel) EventMgr.g_Ins.RefreshGlobal(EventID.E_ROLE_LEVEL_CHANGE);
            if (oblast < update.rcvOblast) EventMgr.g_Ins.RefreshGlobal(EventID.E_WORLD_UPDATE_CONQUER_RED_POINT);
            if (kept.officialPosition != office && (EOfficialPosition)kept.officialPosition is > EOfficialPosition.none and < EOfficialPosition.civilians and var now)
                MediatorMgr.g_Ins.OpenTipsMediator(Text(Appointed, Release_Language.GetEOfficialPositionDesc(now)));
        }
        else curRoleMessageVo = update;
        curRoleMessageVo.UpdateInfo();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ROLE);
        Release_InsideActivityData.Ins.UpdateActivity();
        UpdateRoleLevel(update);
        UpdateRoleVipLevel(update);
        if (updateRoleResourceDelegate != null)
            foreach (var (field, item) in s_resources)
                if (update.ContainFieldInfo(field))
                {
                    updateRoleResourceDelegate(item);
                    break;
                }
        if (update.ContainFieldInfo("manorCityId")) Release_FiefBuildingData.Ins.UpdateTackManorInfo();
        proLevel = curLevel;
    }

    void UpdateRoleLevel(Release_RoleMessageVo update)
    {
        curLevel = curRoleMessageVo!.level;
        if (!update.ContainFieldInfo("level") || proLevel == 0 || proLevel >= curLevel) return;
        Release_LocalDataMgr.g_Ins.ReadLevel ??= proLevel;
        var generals = Release_GeneralData.Ins;
        var (before, open) = (generals.GetOpenGeneralRare(proLevel), generals.GetOpenGeneralRare(curLevel));
        proLevel = curLevel;
        generals.UpdateTeamFighting(true);
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_BattleMediator") || !Release_GuideMgr.Ins.isGuideComplete)
            Screen<Release_MainMediator>()?.SetGoUpGradeEffectShow();
        TellLevel();
        if (before != open) Screen<Release_MainMediator>()?.GeneralOpen(open);
        SubmitExtraData((int)RoleReport.Updated);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ROLE_LEVEL);
    }

    /// <summary>Also of a level that came in battle or when he was away. The tutorial's go by with no more than a light.</summary>
    public void TellLevel()
    {
        var marks = Release_LocalDataMgr.g_Ins;
        if (!Release_GuideMgr.Ins.isGuideComplete) marks.ReadLevel = curLevel;
        else if (curLevel > (marks.ReadLevel ??= curLevel)) MediatorMgr.g_Ins.Tell(News.Level, static () => Screen<Release_RoleUpgradeMediator>()?.Open());
    }

    void UpdateRoleVipLevel(Release_RoleMessageVo update)
    {
        curVipLevel = curRoleMessageVo!.vipLevel;
        if (update.ContainFieldInfo("vipLevel") && proVipLevel < curVipLevel)
        {
            Vip.Release_VipData.Ins.Rose(proVipLevel, curVipLevel);
            Screen<Game.Sign.Release_SignMediator>()?.UpdateSignItem();
            Screen<Game.MonthLogin.Release_MonthLoginMediator>()?.UpdateAccumulateUI();
            Screen<Release_MenuMediator>()?.menuUpMediatorView.RefreshSignRedPointShow();
            EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ROLE_LEVEL); // it opens posts and attempts as a level does
            if (proLevel > 0 && !AppSetting.v_IsCloseRecharge) MediatorMgr.g_Ins.OpenTipsMediator(VipGift);
        }
        proVipLevel = curVipLevel;
    }

    /// <summary>Reports the role to the channel: 0 created, 1 entered, 2 updated.</summary>
    public void SubmitExtraData(int dataType)
    {
        if (curRoleMessageVo != null && dataType is >= 0 and <= 2) ChannelSdk.Ins.Report((RoleReport)dataType, curRoleMessageVo.GetGameRoleInfo());
    }

    // ---- chat -------------------------------------------------------------------------------------------------

    public void ConnectChatServer()
    {
        if (curServerMessageVo != null) BSocketManager.Ins.ConnectChat(curServerMessageVo.chatAddress);
    }

    public void ChatServerConnectSuccess()
    {
        if (curServerMessageVo is { serverId: not 0 } server && curRoleMessageVo is { camp: not 0, roleid: not 0 } role)
            Game.Chat.Release_ChatData.Ins.SendChatUserInfo(server.serverAreaId, role.camp, role.roleid);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendPlayerCreate(long userid, int serverId, int imageId, string rolename, int serverIndex, int serverAreaId) =>
        NetManager.Ins.SendSocket(new PlayerCreateSendVo
        {
            userid = userid, serverId = serverId, imageId = imageId, rolename = rolename, serverIndex = serverIndex, area = serverAreaId,
            platform = AppSetting.v_Platform, channel = AppSetting.v_Channel, packageName = AppSetting.v_PackageName,
            versionName = AppSetting.v_Version, imei = DllToGameUtil.GetPhoneIden(),
        });

    /// <summary>Enters a server with the account's role there.</summary>
    public void Enter(Release_ServerMessageVo server, Release_RoleMessageVo role) =>
        SendPlayerEnter(Release_LoginData.g_Ins.GetCurUser()?.userid ?? 0, role.roleid, server.serverAreaId, server.serverId, server.serverIndex);

    public void SendPlayerEnter(long userId, long roleId, int serverAreaId, int serverId, int serverIndex) =>
        NetManager.Ins.SendSocket(new PlayerEnterSendVo
        {
            userId = userId, roleId = roleId, area = serverAreaId, serverId = serverId, serverIndex = serverIndex,
            platform = AppSetting.v_Platform, channel = AppSetting.v_Channel, packageName = AppSetting.v_PackageName,
            versionName = AppSetting.v_Version, imei = DllToGameUtil.GetPhoneIden(),
        });

    public void SendPlayerDataReq() => NetManager.Ins.SendSocket(new Release_PlayerDataReqSendVo());
    public void SendGetRecommendCamp() => NetManager.Ins.SendSocket(new Release_GetRecommendCampSendVo());
    public void SendPlayerCamp(int camp, bool isRandom) => NetManager.Ins.SendSocket(new Release_PlayerCampSendVo { camp = camp, isRandom = isRandom });
    public void SendGetRoleDetail(long roleid, int serverid) =>
        NetManager.Ins.SendSocket(new Release_GetRoleDetailSendVo { roleid = roleid, serverid = serverid });
    public void SendGetGeneralDetail(long roleid, int generalType) =>
        NetManager.Ins.SendSocket(new Release_GetGeneralDetailSendVo { roleid = roleid, generalType = generalType });
    public void SendGetEquipDetail(long roleid, long equipid) =>
        NetManager.Ins.SendSocket(new Release_GetEquipDetailSendVo { roleid = roleid, equipid = equipid });
    public void SendPlayerLightningReq(int x, int y) => NetManager.Ins.SendSocket(new PlayerLightningReqSendVo { x = x, y = y });
}

/// <summary>The role has changed, by something that no answer carried.</summary>
public sealed class Release_RoleDataPushMsgReceive : Release_BaseReceive<Release_RoleDataPushMsgMessageVo>
{
    protected override void ProcessDataSuccess(Release_RoleDataPushMsgMessageVo vo)
    {
        if (vo.role is not { } role) return;
        Release_RoleData.Ins.UpdateCurRole(role);
        Release_FiefBuildingData.Ins.UpdateFiefBtnShowDelegate?.Invoke();
        if (role.step != 0) Release_GuideMgr.Ins.ReceiveStep(role.step);
    }
}
