using Game.World;

namespace Game.Fight;

/// <summary>Who fights in which scene, the player's share in the siege, and every request of a battle.</summary>
public sealed class Release_BattleData : Release_BaseData
{
    const int Rebellion = 4, Invade = 8;

    public static Release_BattleData Ins => DataMgr.g_Ins.GetBaseData<Release_BattleData>()!;

    public Action<int>? updateFightRoleListDelegate;
    public Action<int, Release_FightRoleMessageVo>? addFightRoleDelegate, updateFightRoleDelegate, deleteFightRoleDelegate;
    public Action<Release_AtkCityInfoMessageVo>? updateAtkCityInfoDelegate;
    public Action? OnBattleUseItem;

    readonly Dictionary<int, Dictionary<long, Release_FightRoleMessageVo>> dicSceneId_dicRoleId_FightRole = [];
    readonly Dictionary<int, Release_FightRoleMessageVo> dicSceneId_playerFightRole = [];
    readonly Dictionary<int, Release_AtkCityInfoMessageVo> dicSceneId_atkCityInfo = [];
    readonly List<Release_FightRoleMessageVo> result = [];
    readonly Dictionary<int, int> earned = [];
    HashSet<long> olderShares = [];

    /// <summary>The next touch of the battlefield chooses where lightning strikes.</summary>
    public bool IsLightingState { get; set; }
    public int curUseItemId { get; set; }
    /// <summary>What the player was last told to be, in whatever scene.</summary>
    public Release_FightInfoWatchMessageVo? fightInfoWatchMessageVo { get; set; }

    static int Scene => BattleMgr.g_Ins.curSceneId;

    public override void Reset()
    {
        (updateFightRoleListDelegate, addFightRoleDelegate, updateFightRoleDelegate, deleteFightRoleDelegate) = (null, null, null, null);
        (updateAtkCityInfoDelegate, OnBattleUseItem) = (null, null);
        dicSceneId_dicRoleId_FightRole.Clear();
        dicSceneId_playerFightRole.Clear();
        dicSceneId_atkCityInfo.Clear();
        earned.Clear();
    }

    /// <summary>What the player was about to do belongs to the battle that has ended.</summary>
    public void Forget() => (IsLightingState, curUseItemId) = (false, 0);

    // ---- who fights -------------------------------------------------------------------------------------------

    public Release_FightRoleMessageVo? GetPlayerFightRole() => Scene == 0 ? null : dicSceneId_playerFightRole.GetValueOrDefault(Scene);
    public Release_FightRoleMessageVo? GetCurSceneFightRole(long roleId) => dicSceneId_dicRoleId_FightRole.GetValueOrDefault(Scene)?.GetValueOrDefault(roleId);

    /// <summary>The same list each time, filled anew.</summary>
    public List<Release_FightRoleMessageVo> GetCurSceneFightRoleList()
    {
        result.Clear();
        if (dicSceneId_dicRoleId_FightRole.TryGetValue(Scene, out var roles)) result.AddRange(roles.Values);
        return result;
    }

    /// <summary>On which side he stands in the fight for a town, whether he looks at it or not.</summary>
    public static EGroupCamp SideIn(int townId)
    {
        if (Release_WorldData.Ins.GetTown(townId)?.messageVo is not { } town || Role is not { } role) return EGroupCamp.none;
        return town.status switch
        {
            Rebellion => EGroupCamp.attack,
            Invade => EGroupCamp.def,
            _ => Release_WorldData.StandTogether(town.camp, role.camp) ? EGroupCamp.def : EGroupCamp.attack,
        };
    }

    public EGroupCamp GetPlayerBattleCamp()
    {
        if (Scene == 0) return EGroupCamp.none;
        switch (BattleMgr.g_Ins.v_CurSceneType)
        {
            case ESceneType.town: return SideIn(Scene);
            case ESceneType.instance or ESceneType.arena or ESceneType.expedition:
            case ESceneType.threeKindomsWar or ESceneType.CountryArena or ESceneType.ArenaPvp:
                return (EGroupCamp)(GetPlayerFightRole()?.battleCamp ?? fightInfoWatchMessageVo?.camp ?? 0);
            default: return EGroupCamp.none;
        }
    }

    /// <summary>The player's own record goes first, so that the others find his side known.</summary>
    public void UpdateFightRoleList(int sceneId, List<Release_FightRoleMessageVo> list)
    {
        var player = Release_RoleData.Ins?.GetCurRoleID();
        if (list.Find(r => r.roleid == player) is { } own) UpdateFightRole(sceneId, own, true);
        foreach (var role in list) UpdateFightRole(sceneId, role, true);
        updateFightRoleListDelegate?.Invoke(sceneId);
    }

    public void UpdateFightRole(int sceneId, Release_FightRoleMessageVo vo, bool callback)
    {
        UpdatePlayerFightRole(sceneId, vo);
        if (!dicSceneId_dicRoleId_FightRole.TryGetValue(sceneId, out var roles)) dicSceneId_dicRoleId_FightRole[sceneId] = roles = [];
        var held = roles.GetValueOrDefault(vo.roleid);
        if (vo.operate == 1)
        {
            if (held == null) Log.Info("Delete FightRole Error : roleId = " + vo.roleid);
            else
            {
                if (callback) deleteFightRoleDelegate?.Invoke(sceneId, held);
                roles.Remove(vo.roleid);
            }
            return;
        }
        if (held == null) roles[vo.roleid] = vo;
        else held.UpdateData(vo);
        if (callback) (held == null ? addFightRoleDelegate : updateFightRoleDelegate)?.Invoke(sceneId, held ?? vo);
    }

    void UpdatePlayerFightRole(int sceneId, Release_FightRoleMessageVo vo)
    {
        if (Role is not { } role || vo.roleid != role.roleid) return;
        if (dicSceneId_playerFightRole.TryGetValue(sceneId, out var held)) held.UpdateData(vo);
        else dicSceneId_playerFightRole[sceneId] = vo;
        if (GetPlayerFightRole() is { } shown) BattleMgr.g_Ins.IsAutoDispatch = shown.auto;
    }

    public void ClearFightRole(int sceneId)
    {
        dicSceneId_dicRoleId_FightRole.Remove(sceneId);
        dicSceneId_playerFightRole.Remove(sceneId);
    }

    // ---- the siege --------------------------------------------------------------------------------------------

    public Release_AtkCityInfoMessageVo? GetAtkCityInfo(int sceneId) => dicSceneId_atkCityInfo.GetValueOrDefault(sceneId);
    public bool IsMeritComplete() => GetAtkCityInfo(Scene) is { } info && info.rewardProgress >= info.rewardMaxProgress;
    public void ClearAtkCityInfo(int sceneId) => dicSceneId_atkCityInfo.Remove(sceneId);

    public void UpdateAtkCityInfo(Release_AtkCityInfoMessageVo? vo)
    {
        if (vo == null) return;
        if (dicSceneId_atkCityInfo.TryGetValue(vo.sceneId, out var held)) held.UpdateData(vo);
        else dicSceneId_atkCityInfo[vo.sceneId] = held = vo;
        updateAtkCityInfoDelegate?.Invoke(held);
    }

    /// <summary>What his troops have done and earned in the battle in which they fight, or fought last.</summary>
    public int Earned(int itemId) => earned.GetValueOrDefault(itemId);
    public void Earn(Release_ShowItemMessageVo gain) => earned[gain.itemId] = Earned(gain.itemId) + gain.itemNum;
    public void BeginEarning()
    {
        earned.Clear();
        olderShares = [.. Release_AtkTownRewardData.Ins.dicAtkTownRewardType_Vo.Keys,
            .. Assistant.Release_PrivilegeAssistantData.Ins.GetAtkTownRewardList().Select(static share => share.rewardId)];
    }

    /// <summary>Another share may wait in the same town since its last siege.</summary>
    public bool HasShareOf(int sceneId, List<Release_AtkTownRewardVo> waiting) =>
        waiting.Exists(share => share.messageVo?.cityId == sceneId && !olderShares.Contains(share.rewardId));

    /// <summary>The price of the next use of an item that grows dearer with each use of a day.</summary>
    public int GetConsumeNumByItemID(int itemId)
    {
        if (Row<Release_ItemConfigVo>(itemId)?.param3.Split(';') is not [var first, var step, ..]) return 0;
        return GameUtil.IntParse(first) + UsesToday(itemId) * GameUtil.IntParse(step);
    }

    /// <summary>When an item was last used, and how often on that day.</summary>
    static string[] UsesOf(int itemId) => Release_ItemData.g_Ins.GetItem(itemId)?.messageVo?.param.Split(';') ?? [];

    static TimeSpan SinceLastUse(int itemId) => long.TryParse(UsesOf(itemId).FirstOrDefault(), out var time)
        ? TimeSystemMgr.g_Ins.ServerTime - DateTimeOffset.FromUnixTimeMilliseconds(time).LocalDateTime : TimeSpan.MaxValue;

    static int UsesToday(int itemId) => UsesOf(itemId) is [_, var uses, ..] && SinceLastUse(itemId).TotalDays < 1 ? GameUtil.IntParse(uses) : 0;

    /// <summary>How much of an item's cool-down is left, in whatever battle it began.</summary>
    public static float RestOf(int itemId, float coolDown) => Math.Max(0, coolDown - (float)SinceLastUse(itemId).TotalSeconds);

    // ---- requests ---------------------------------------------------------------------------------------------

    static void Send(Release_BaseSendVo request) => NetManager.Ins.SendSocket(request);

    /// <summary>1 with the player's troops, 2 as an onlooker.</summary>
    public void SendPlayerEnterScene(int sceneId, int type)
    {
        if (Release_WorldData.Ins.IsPeaceful(sceneId)) type = 1; // nobody fights there yet whom he could watch
        if (type == 1 && (BattleMgr.g_Ins.OfferToWithdraw(sceneId) || BattleMgr.g_Ins.AwaitTroops(sceneId))) return;
        Send(new Release_PlayerEnterSceneReqSendVo { sceneId = sceneId, type = type });
    }

    public void SendPlayerEnterSceneOK(int sceneId) => Send(new Release_PlayerEnterSceneOKReqVo { sceneId = sceneId });

    /// <summary>0 an onlooker goes, 1 the troops are ordered back, 2 they are back at once for gold.</summary>
    public void SendPlayerLeaveSceneReq(int type) => SendPlayerLeaveSceneReq(type, Math.Max(0, Scene));
    public void SendPlayerLeaveSceneReq(int type, int sceneId) => Send(new Release_PlayerLeaveSceneReqSendVo { type = type, sceneId = sceneId });

    /// <summary>0 switches it on, 1 off.</summary>
    public void SendPlayerAutoDispatch(int type) => Send(new Release_PlayerAutoDispatchSendVo { type = type });

    public void SendPlayerDispatchReq(int generalType)
    {
        if (generalType != 0) Send(new Release_PlayerDispatchReqSendVo { generalType = generalType });
    }

    public void SendPlayerFightHelper() => Send(new Release_PlayerFightHelperSendVo());
    public void SendPlayerTacticsReq(int type) => Send(new Release_PlayerTacticsReqSendVo { type = type });

    public void SendPlayerFightItemReq(int itemId, int location)
    {
        curUseItemId = itemId;
        Send(new Release_PlayerFightItemReqSendVo { itemId = itemId, location = location });
    }

    public void SendReciveAtkCityRankAward(int sceneId) => Send(new Release_ReciveAtkCityRankAwardSendVo { sceneId = sceneId });
}
