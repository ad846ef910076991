using Game.Activity;
using Game.Arena;
using Game.Fight;
using Game.General;
using Game.Vip;

namespace Game.Instance;

/// <summary>What the list of battle modes leads to.</summary>
public enum DupType { ExpType = 3, SliverType, GemType, WarBookType, ArenaType, ThreeKindomsWar }

/// <summary>A kind of instances and what the player has done of it today.</summary>
public sealed class BInstanceTypeVo(int id, Release_DupInfoMessageVo record) : IComparable
{
    public readonly int id = id;
    public readonly Release_DupInfoMessageVo messageVo = record;
    public readonly Release_InstanceTypeConfigVo? configVo = Row<Release_InstanceTypeConfigVo>(id);

    public int CompareTo(object? other) => configVo!.list.CompareTo(((BInstanceTypeVo)other!).configVo!.list);
}

/// <summary>The daily instances, and the running fight that they share with the challenge chapters and the campaign.</summary>
public sealed class Release_InstanceData : Release_BaseData
{
    const float Collapse = 1.5f;
    const int BandWidth = 3200, InstancesOfAKind = 4, ActiveDouble = (int)ActivityType.InstanceDouble;

    public static Release_InstanceData Ins => DataMgr.g_Ins.GetBaseData<Release_InstanceData>()!;

    /// <summary>The menu's sign of a festive day.</summary>
    public Action<int>? UpdateMenuDoubleIcon;
    public Action<int>? UpdateInsGeneralDelegate, UpdateHideInsGeneralDelegate;
    public Action? UpdateInstanceTeamChangeDelegate;

    public readonly Records<int, BInstanceTypeVo, Release_DupInfoMessageVo> dicInstanceType_Vo = new(static record => record.dupType,
        static record => new(record.dupType, record), static (kind, record) => kind.messageVo.UpdateData(record));
    public List<int> insIdList = [];
    public readonly Dictionary<int, int> dicInsGeneral_Vo = [];
    public int selectInsType, curSelectInsGeneralIndex, curInsId;
    int m_TempInstanceType;

    // The fight.
    public bool isStartCountDownTime, isWin;
    public DateTime startDateTime;
    public int[] teamInstanceBattle = [];
    public int CurLevel, CurType;
    /// <summary>Where the last fight was decided; the player may look at another by then.</summary>
    public int resultScene;
    public List<Release_ShowItemMessageVo> itemRewardList = [], itemExtraRewardList = [];

    public override void Reset()
    {
        (UpdateInsGeneralDelegate, UpdateHideInsGeneralDelegate, UpdateInstanceTeamChangeDelegate) = (null, null, null);
        dicInstanceType_Vo.Reset();
        dicInsGeneral_Vo.Clear();
        insIdList = [];
        (m_TempInstanceType, CurType, selectInsType, curSelectInsGeneralIndex, curInsId, isStartCountDownTime) = (0, 0, 0, 0, 0, false);
    }

    // ---- kinds ------------------------------------------------------------------------------------------------

    public BInstanceTypeVo? GetInstanceVoByType(int type) => dicInstanceType_Vo.GetValueOrDefault(type);
    public int GetTempInstanceType() => m_TempInstanceType;
    public List<BInstanceTypeVo> GetInstanceTypeList() => [.. dicInstanceType_Vo.Values.Where(static kind => kind.configVo != null).Order()];

    /// <summary>Kinds that the server hasn't spoken of were not fought yet.</summary>
    public void InitRefreshDicInstanceDate()
    {
        for (var type = (int)DupType.ExpType; type <= (int)DupType.ThreeKindomsWar; type++)
            if (!dicInstanceType_Vo.ContainsKey(type) && Row<Release_InstanceTypeConfigVo>(type) != null)
                dicInstanceType_Vo.Take(new Release_DupInfoMessageVo { dupType = type });
    }

    public BInstanceTypeVo? UpdateInstanceType(Release_DupInfoMessageVo? record)
    {
        if (record == null) return null;
        var kind = dicInstanceType_Vo.Take(record);
        m_TempInstanceType = record.dupType;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_INSTANCE_TYPE);
        return kind;
    }

    public void UpdateInstanceType(List<Release_DupInfoMessageVo> records)
    {
        foreach (var record in records) UpdateInstanceType(record);
    }

    /// <summary>The four instances of a kind for the role's level.</summary>
    public List<int> GetInstanceList(int insType)
    {
        selectInsType = insType;
        var width = CurConfigManager.g_Ins.GetCurConfigValue(BandWidth);
        if (Role is not { } role || width <= 0) return insIdList = [];
        return insIdList = [.. Enumerable.Range(0, InstancesOfAKind).Select(k => Release_InstanceConfigVo.IdOf(insType, k, role.level, width))];
    }

    /// <summary>A new level may have changed the four. What was chosen of them stays chosen.</summary>
    public void FollowLevel()
    {
        var chosen = insIdList.IndexOf(curInsId);
        GetInstanceList(selectInsType);
        if (chosen >= 0 && chosen < insIdList.Count) curInsId = insIdList[chosen];
    }

    static (int Free, int Limit) Privilege(int insType)
    {
        if (Role is not { } role) return default;
        var row = Release_ConfigManager.g_Ins.GetList<Release_VipConfigVo>()?.LastOrDefault(vip => vip.id <= role.vipLevel);
        return row?.Privilege(insType) ?? default;
    }

    public int GetVipFreeNum(int insType) => Privilege(insType).Free;

    public int AttemptsLeft(BInstanceTypeVo kind) => GetVipFreeNum(kind.id) + (kind.configVo?.day_number ?? 0) - kind.messageVo.count;

    /// <summary>How many more attempts were bought today, how many can be, and what the next one costs.</summary>
    public (int Bought, int Limit, int Price)? NextAttempt(int insType)
    {
        if (GetInstanceVoByType(insType) is not { messageVo.purchaseCount: var bought }) return null;
        if (InstanceTariffs.AttemptPrice(CurConfigManager.g_Ins, insType) is not var (first, step)) return null;
        return (bought, Privilege(insType).Limit, first + step * bought);
    }

    /// <summary>An instance can be fought for nothing.</summary>
    public bool HasRedPoint() => Role is { } role && GetInstanceTypeList().Exists(kind =>
        kind.id < (int)DupType.ArenaType && role.level >= kind.configVo!.openlevel && AttemptsLeft(kind) > 0);

    // ---- doubled rewards --------------------------------------------------------------------------------------

    public int GetDoubleRecieveOpenLevelByItemType(int type) => InstanceTariffs.DoublePrice(CurConfigManager.g_Ins, type)?.Level ?? 0;
    public bool IsShowDoubleRecieve(int type) => InstanceTariffs.DoublePrice(CurConfigManager.g_Ins, type) is var (level, _, _) && Role?.level >= level;

    public int GetDoubleRecieveCostByItemType(int type)
    {
        if (GetInstanceVoByType(type) is not { } kind) return 0;
        return InstanceTariffs.DoublePrice(CurConfigManager.g_Ins, type) is var (_, first, step) ? first + step * kind.messageVo.doubleRecieveCount : 0;
    }

    /// <summary>Kinds that a festive day favours.</summary>
    public static bool IsDoubled(int insType) =>
        Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.InstanceDouble)?.messageVo?.GetParam1List.Contains(insType) == true;

    /// <summary>The kind whose next attempt a festive day favours most, -1 when it favours none.</summary>
    public int MostFavoured => GetInstanceTypeList().Where(static kind => IsDoubled(kind.id) && Role?.level >= kind.configVo!.openlevel)
        .Select(static kind => kind.id).DefaultIfEmpty(-1).MaxBy(kind => GetInstanceResultDoubleDelta(kind, false));

    /// <param name="result">Of the attempt just fought; otherwise of the next.</param>
    public float GetInstanceResultDoubleDelta(int insType, bool result)
    {
        var count = GetInstanceVoByType(insType)?.messageVo.count ?? 0;
        return Release_DBOActivityData.Ins.GetMultiplier(ActivityType.InstanceDouble, result ? Math.Max(1, count) : count + 1);
    }

    // ---- the line-up for strategy books -----------------------------------------------------------------------

    public List<Release_GeneralVo> GetInsGeneralList() => [.. dicInsGeneral_Vo.Values.Select(Release_GeneralData.Ins.GetGeneral).OfType<Release_GeneralVo>()];

    public void UpdateInstanceGeneral(int slot, int generalType)
    {
        if (Release_GeneralData.Ins.GetGeneral(generalType) == null)
        {
            if (generalType != 0) return;
            UpdateHideInsGeneralDelegate?.Invoke(slot); // it still finds who stood there
            dicInsGeneral_Vo.Remove(slot);
            return;
        }
        dicInsGeneral_Vo[slot] = generalType;
        UpdateInsGeneralDelegate?.Invoke(slot);
    }

    public void UpdateInstanceGeneral(int[] team)
    {
        for (var slot = 0; slot < team.Length; slot++) UpdateInstanceGeneral(slot, team[slot]);
    }

    // ---- the fight --------------------------------------------------------------------------------------------

    public void UpdateInstanceTeamChange(int[] team)
    {
        teamInstanceBattle = team;
        UpdateInstanceTeamChangeDelegate?.Invoke();
    }

    /// <param name="scene">Where it comes; the player may look at another battle.</param>
    public void UpdateDuplicateNextLevelNotify(int level, int type, int scene)
    {
        if (type is not (0 or 1)) return;
        CurLevel = level;
        var battle = Screen<Release_BattleMediator>();
        if (type == 0)
        {
            battle?.RefreshGameLevel(level); // no banner names it to who comes back in the middle of a fight
            return;
        }
        (CurType, isStartCountDownTime) = (1, false);
        if (battle is { IsOpen: true } && scene == BattleMgr.g_Ins.curSceneId) Screen<Release_InstanceLevelMediator>()?.Open();
    }

    public void UpdateDupMonsterRemaing(int remainNum, int totalNum)
    {
        if (Screen<Release_BattleMediator>() is { isNoOpen: false } battle) battle.RefreshRemainMonsterNum(remainNum, totalNum);
    }

    public void UpdateGetDupSceneLevelStartTime(DateTime time) => (startDateTime, isStartCountDownTime) = (time, true);

    /// <summary>Keeps the outcome, lets the wall fall that was lost, and shows what it brought.</summary>
    /// <param name="scene">Where it happened; by itself the battle that is shown.</param>
    public void UpdateBattleResult(
        bool isWin, List<Release_ShowItemMessageVo> itemRewardList, int type, List<Release_ShowItemMessageVo>? itemExtraRewardList = null, int scene = 0)
    {
        (this.isWin, this.itemRewardList, this.itemExtraRewardList, isStartCountDownTime) = (isWin, itemRewardList, itemExtraRewardList ?? [], false);
        resultScene = scene != 0 ? scene : BattleMgr.g_Ins.curSceneId;
        if (isWin && resultScene / 100000 == (int)ESceneType.arena) Release_ArenaData.Ins.StageWon(resultScene);
        BattleMgr.g_Ins.LeaveUnseen(resultScene);
        var falls = resultScene == BattleMgr.g_Ins.curSceneId && LosesWall(resultScene, isWin);
        if (falls) RazeWall();
        if (type == (int)ESceneType.instance) UpdateMenuDoubleIcon?.Invoke(ActiveDouble);
        if (falls) BTimerMgr.Ins.AddTimer(_ => Show(), Collapse); // it is seen to fall before the window lies over it
        else Show();

        void Show() => Screen<Release_InstanceBattleResultMediator>()?.OpenUIByBattleType(type);
    }

    /// <summary>The kind of instances that a scene belongs to, 0 for any other scene.</summary>
    public static int KindOf(int scene) => scene / 100000 == 4 ? scene % 100000 / 10000 : 0;

    static bool LosesWall(int scene, bool isWin) =>
        (KindOf(scene), isWin) is ((int)DupType.GemType, true) or ((int)DupType.SliverType, false)
        || ThreeKindomsWar.Release_ThreeKindomsWarData.Row(scene) is { wall: not 0 } war && isWin != (war.attordef == 1);

    static void RazeWall()
    {
        Screen<Release_BattleMediator>()?.EndOrders();
        BattleMgr.g_Ins.defCityWall?.SetHp(CreatureAttributeBound.Value, 0);
        Release_MapManager.g_Ins.defultWall.RefreshWallView(0);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetDupInfosReq() => NetManager.Ins.SendSocket(new Release_GetDupInfosReqSendVo());
    public void SendGetDupTeamReq() => NetManager.Ins.SendSocket(new Release_GetDupTeamReqSendVo());
    public void SendSetDupTeamReq(int index, int generalType) =>
        NetManager.Ins.SendSocket(new Release_SetDupTeamReqSendVo { index = index, generalType = generalType });
    public void SendFastSetDupTeamReq() => NetManager.Ins.SendSocket(new Release_FastSetDupTeamReqSendVo());
    public void SendChangedTeamIndexReq(int index1, int index2) =>
        NetManager.Ins.SendSocket(new Release_ChangedTeamIndexReqSendVo { index1 = index1, index2 = index2 });
    public void SendPurchaseDupReq(int dupType) => NetManager.Ins.SendSocket(new Release_PurchaseDupReqSendVo { dupType = dupType });
    public void SendDoubleRecieveReq(int dupType) => NetManager.Ins.SendSocket(new Release_DoubleReceiveReqSendVo { dupType = dupType });
    public void SendDupSceneEnterFinishUPNotify() => NetManager.Ins.SendSocket(new Release_DupSceneEnterFinishUPNotifySendVo());
}

// ---- answers --------------------------------------------------------------------------------------------------

public sealed class Release_GetDupInfosRespReceive : Release_BaseReceive<Release_GetDupInfosRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetDupInfosRespMessageVo vo) => Release_InstanceData.Ins.UpdateInstanceType(vo.dups);
}

public sealed class Release_GetDupTeamRespReceive : Release_BaseReceive<Release_GetDupTeamRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetDupTeamRespMessageVo vo) => Release_InstanceData.Ins.UpdateInstanceGeneral(vo.team);
}

public sealed class Release_SetDupTeamRespReceive : Release_BaseReceive<Release_SetDupTeamRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_SetDupTeamRespMessageVo vo) => Release_InstanceData.Ins.UpdateInstanceGeneral(vo.index, vo.generalType);
}

public sealed class Release_FastSetDupTeamRespReceive : Release_BaseReceive<Release_FastSetDupTeamRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_FastSetDupTeamRespMessageVo vo) => Release_InstanceData.Ins.UpdateInstanceGeneral(vo.team);
}

public sealed class Release_ChangedTeamIndexRespReceive : Release_BaseReceive<Release_ChangedTeamIndexRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ChangedTeamIndexRespMessageVo vo)
    {
        Release_InstanceData.Ins.UpdateInstanceGeneral(vo.index1, vo.generalType1);
        Release_InstanceData.Ins.UpdateInstanceGeneral(vo.index2, vo.generalType2);
    }
}

public sealed class Release_PurchaseDupRespReceive : Release_BaseReceive<Release_PurchaseDupRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_PurchaseDupRespMessageVo vo) => Release_InstanceData.Ins.UpdateInstanceType(vo.dupInfo);
}

public sealed class Release_DoubleReceiveRespReceive : Release_BaseReceive<Release_DoubleReceiveRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_DoubleReceiveRespMessageVo vo)
    {
        Release_InstanceData.Ins.UpdateInstanceType(vo.dupInfo);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        foreach (var item in vo.itemList)
            MediatorMgr.g_Ins.OpenTipsMediator(Text(1671, BIdSectionUtil.g_Ins.GetItemName(item.itemId), Release_Language.GetBigValueString(item.itemNum)));
    }
}

// ---- news of the fight ----------------------------------------------------------------------------------------

public sealed class Release_DuplicateNextLevelNotifyReceive : Release_BaseReceive<Release_DuplicateNextLevelNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_DuplicateNextLevelNotifyMessageVo vo) =>
        Release_InstanceData.Ins.UpdateDuplicateNextLevelNotify(vo.level, vo.type, vo.sceneid);
}

public sealed class Release_DupSceneLevelStartTimeNotifyReceive : Release_BaseReceive<Release_DupSceneLevelStartTimeNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_DupSceneLevelStartTimeNotifyMessageVo vo) =>
        Release_InstanceData.Ins.UpdateGetDupSceneLevelStartTime(vo.startTime);
}

public sealed class Release_DupMonsterRemaingPushReceive : Release_BaseReceive<Release_DupMonsterRemaingPushMessageVo>
{
    protected override void ProcessDataSuccess(Release_DupMonsterRemaingPushMessageVo vo) =>
        Release_InstanceData.Ins.UpdateDupMonsterRemaing(vo.reaming, vo.totalNum);
}

public sealed class Release_DuplicateTeamNotifyReceive : Release_BaseReceive<Release_DuplicateTeamNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_DuplicateTeamNotifyMessageVo vo) => Release_InstanceData.Ins.UpdateInstanceTeamChange(vo.team);
}

public sealed class Release_DuplicateFightOverNotifyReceive : Release_BaseReceive<Release_DuplicateFightOverNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_DuplicateFightOverNotifyMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_InstanceData.Ins.UpdateInstanceType(vo.dupinfo);
        var campaign = vo.sceneId is >= 700000 and <= 799999;
        var type = campaign ? ESceneType.threeKindomsWar : ESceneType.instance;
        Release_InstanceData.Ins.UpdateBattleResult(vo.isWin, vo.rewards, (int)type, campaign ? vo.extraRewards : null, vo.sceneId);
    }
}
