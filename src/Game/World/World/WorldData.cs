using System.Numerics;

namespace Game.World;

/// <summary>Every town with its state, the affairs that run, and the place where the map stands.</summary>
public sealed partial class Release_WorldData : Release_BaseData
{
    const int RebellionTip = 196, AffairByAideTip = 105, Minister = 2;

    public static readonly KindCityID[] Capitals = [KindCityID.WEI, KindCityID.SHU, KindCityID.WU];

    public static Release_WorldData Ins => DataMgr.g_Ins.GetBaseData<Release_WorldData>()!;

    /// <summary>Gets the id of each capital after every change of towns.</summary>
    public Action<int>? updateCapitalTownDelegate;
    public Action<List<Release_CityInfoMessageVo>>? UpdateCityInfosDelegate;
    public Action<List<Release_TownMessageVo>>? UpdateCityDataPushMsgDelegate;
    public Action? UpdateGoveAffProgressInfoDelegate;
    public Action<Release_ExecGAMessageVo>? UpdateExecGADelegate;

    /// <summary>The map's offset now, and where it is heading.</summary>
    public Vector2 curMapPos, targetMapPos;
    /// <summary>Between these points of the map a town can be brought to the middle of the view.</summary>
    public Vector2 minVecCritical, maxVecCritical;
    /// <summary>The lowest offset of the map.</summary>
    public Vector2 boundaryValue;

    public readonly Dictionary<int, Release_TownVo> dicWorldTownType_Vo = [];
    public List<Release_CityInfoMessageVo> cityInfoList = [];
    /// <summary>Towns that are shown while they are rebuilt.</summary>
    public readonly List<Release_TownVo> rebuildingTownList = [];
    public Release_CityInfoMessageVo? curCityInfoMessageVo;
    public int curFiefTownId;
    public WorldMapState curWorldMapState;

    public List<Release_GoveAffProgressInfoMessageVo> goveAffProgressInfosList = [];
    public Release_GoveAffProgressInfoMessageVo? curAffPInfoMessageVo;
    public int affairQueueNumber;
    /// <summary>The aide has an affair under way.</summary>
    public bool isAutoState;
    /// <summary>He has asked for one, and the realm hasn't answered yet.</summary>
    public bool isAutoAsked;
    public DateTime startNormalRefreshAffairTime;

    public override void Init()
    {
        if (Screen<Release_AdapterScreenMediator>() is not { } adapter) return;
        minVecCritical = adapter.GetAspectRatiosCentre();
        maxVecCritical = minVecCritical + adapter.m_WroldMoveRange;
        boundaryValue = minVecCritical - maxVecCritical;
    }

    public override void Reset()
    {
        (updateCapitalTownDelegate, UpdateCityInfosDelegate, UpdateCityDataPushMsgDelegate) = (null, null, null);
        (UpdateGoveAffProgressInfoDelegate, UpdateExecGADelegate) = (null, null);
        curMapPos = targetMapPos = default;
        dicWorldTownType_Vo.Clear();
        cityInfoList = [];
        rebuildingTownList.Clear();
        goveAffProgressInfosList = [];
        (curCityInfoMessageVo, curAffPInfoMessageVo) = (null, null);
        (curFiefTownId, affairQueueNumber, curWorldMapState, isAutoState, isAutoAsked) = (0, 0, WorldMapState.NormalState, false, false);
    }

    // ---- towns ------------------------------------------------------------------------------------------------

    public Release_TownVo? GetTown(int townID) => dicWorldTownType_Vo.GetValueOrDefault(townID);
    public Release_TownVo? GetTownVo(int cityId) => GetTown(cityId);
    public bool IsPeaceful(int town) => GetTown(town)?.messageVo.status == (int)EM_CityStatus.Peace;
    public List<Release_TownVo> GetTownVoList() => [.. dicWorldTownType_Vo.Values];

    /// <summary>Takes in all towns of the player's snapshot.</summary>
    public void UpdateTown(List<Release_TownMessageVo> towns)
    {
        var rebellion = false;
        foreach (var town in towns)
        {
            UpdateTown(town);
            rebellion |= IsOwnRebellion(town);
        }
        if (rebellion) MediatorMgr.g_Ins.OpenTipsMediator(RebellionTip);
        TellCapitals();
    }

    public Release_TownVo? UpdateTown(Release_TownMessageVo? record)
    {
        if (record == null) return null;
        if (GetTown(record.cityid) is { } known) known.messageVo = record;
        else dicWorldTownType_Vo.Add(record.cityid, known = new(record.cityid, record));
        return known;
    }

    /// <summary>Merges what changed. The tip goes by the pushed entry alone, so the server sends the owner with a new state.</summary>
    public void UpdateCityDataPushMsg(List<Release_TownMessageVo> towns)
    {
        var (rebellion, alarm) = (false, false);
        foreach (var town in towns)
        {
            rebellion |= town.ContainFieldInfo("status") && IsOwnRebellion(town);
            alarm |= town.ContainFieldInfo("status") && getCityRealState(Role?.camp ?? 0, town) is RealState.defineState or RealState.nationDefineState;
            if (GetTown(town.cityid) is { } known) known.messageVo.UpdateData(town);
            else UpdateTown(town);
        }
        if (rebellion) MediatorMgr.g_Ins.OpenTipsMediator(RebellionTip);
        if (alarm && MediatorMgr.g_Ins.IsScreenOpen("Release_WorldMapMediator")) SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_zhandouchengchi);
        UpdateCityDataPushMsgDelegate?.Invoke(towns);
        TellCapitals();
    }

    bool IsOwnRebellion(Release_TownMessageVo town) => getCityRealState(Role?.camp ?? 0, town) == RealState.rebelState;

    void TellCapitals()
    {
        foreach (var capital in Capitals) updateCapitalTownDelegate?.Invoke((int)capital);
    }

    public RealState getCityRealState(int myCamp, Release_TownMessageVo city)
    {
        RealState For(RealState holder, RealState attacker, RealState other) => city.camp == myCamp ? holder : city.atkCamp == myCamp ? attacker : other;
        switch ((EM_CityStatus)city.status)
        {
            case EM_CityStatus.Peace: return RealState.peaceState;
            case EM_CityStatus.Defense: return For(RealState.defineState, RealState.attackState, RealState.otherAttackState);
            case EM_CityStatus.NationalDefense: return For(RealState.nationDefineState, RealState.nationAttackState, RealState.otherNationAttackState);
            case EM_CityStatus.Rebellion: return For(RealState.rebelState, RealState.rebelOtherState, RealState.rebelOtherState);
            case EM_CityStatus.DecisiveBattle: return RealState.bothBattle;
            case EM_CityStatus.Construct: return RealState.buildingState;
            case EM_CityStatus.Pounce: return For(RealState.nationDefineState, RealState.strike, RealState.peaceState);
            case EM_CityStatus.Invade: return RealState.alienInvasion;
            default:
                Log.Info($"不存在的城池状态，状态={city.cityid}:{city.status}");
                return RealState.peaceState;
        }
    }

    // ---- details of a town ------------------------------------------------------------------------------------

    public void SendGetCityInfo(int cityId, bool isShowArrow)
    {
        (curCityInfoMessageVo ??= new()).isShowArrow = isShowArrow;
        NetManager.Ins.SendSocket(new Release_GetCityInfoSendVo { cityId = cityId });
    }

    public void UpdateTownItemInfo(Release_CityInfoMessageVo cityInfo)
    {
        cityInfo.isShowArrow = curCityInfoMessageVo?.isShowArrow ?? false;
        curCityInfoMessageVo = cityInfo;
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_BattleMediator")) return; // he has entered it meanwhile
        Screen<Release_WorldTownInfoMediator>()?.Open();
    }

    public void SendGetCityInfos() => NetManager.Ins.SendSocket(new Release_GetCityInfosSendVo());

    public void UpdateCityInfos(List<Release_CityInfoMessageVo> list)
    {
        cityInfoList = list;
        UpdateCityInfosDelegate?.Invoke(list);
    }

    /// <summary>Some town would take the player as its lord or deputy, and would be better than what he has.</summary>
    public bool IsChangeOrApply()
    {
        if (Role is not { } role) return false;
        bool Yields(long holder, int level) => holder == -1 || level < role.level;
        return cityInfoList.Exists(info => IsOfferedAsFief(info.cityid)
            && (Yields(info.castellanRoleId, info.castellanRoleLevel) || Yields(info.deputyCastellanRoleId, info.deputyCastellanRoleLevel)));
    }

    /// <summary>Who holds a fief is offered other towns that are no lesser. Above the minister is only the crown, in his own town.</summary>
    public bool IsOfferedAsFief(int townId)
    {
        if (Role is not { } role || GetTown(townId)?.messageVo is not { status: not (int)EM_CityStatus.Rebellion } town) return false;
        if (role.officialPosition is 5 or 6) return true;
        return (townId != role.manorCityId || role.officialPosition == Minister) && town.towntap <= (GetTown(role.manorCityId)?.messageVo.towntap ?? 4);
    }

    // ---- government affairs -----------------------------------------------------------------------------------

    public void SendExecGA(int gaId, int cityId, float rewardNumber, bool isAuto)
    {
        isAutoAsked |= isAuto;
        NetManager.Ins.SendSocket(new Release_ExecGASendVo { gaId = gaId, cityId = cityId, rewardNumber = rewardNumber, isAuto = isAuto });
    }

    public void UpdateExecGA(Release_ExecGAMessageVo reply)
    {
        if (reply.proInfo is not { } affair) return;
        if (GetTown(affair.cityId) is not { } town)
        {
            Log.Error($"an affair runs on the unknown town {affair.cityId}");
            return;
        }
        if (affair.isAuto)
        {
            isAutoState = true;
            var tip = Row<Release_TipsConfigVo>(AffairByAideTip);
            if (tip != null && Row<Release_EventConfigVo>(affair.gaId) is { } row)
                Game.Assistant.Release_AssistantBubbleData.Ins.UpdateBubble(tip.text.Replace("%s", row.name), false);
        }
        goveAffProgressInfosList.Add(affair);
        town.affairVo = affair;
        affairQueueNumber++;
        affair.isStart = true;
        UpdateExecGADelegate?.Invoke(reply);
    }

    /// <summary>Takes in the running affairs of the player's snapshot.</summary>
    public void UpdateGetGoveAffProgress(List<Release_GoveAffProgressInfoMessageVo> list)
    {
        goveAffProgressInfosList = list;
        foreach (var affair in list)
        {
            isAutoState |= affair.isAuto;
            if (GetTown(affair.cityId) is not { } town) continue;
            town.affairVo = affair;
            affair.isStart = true;
        }
        list.RemoveAll(affair => GetTown(affair.cityId) is { } town && town.affairVo != affair); // who gathers already may still be called for it
        affairQueueNumber = list.Count;
        UpdateGoveAffProgressInfoDelegate?.Invoke();
    }

    public void UpdateGAExeFinishPushMsg(Release_GAExeFinishPushMsgMessageVo push)
    {
        Release_CurrencyData.Ins.UpdateResource(push.resource);
        if (push.isAutoState) isAutoState = false;
        Screen<Release_WorldMapMediator>()?.StairAutoAffair();
    }

    // ---- the view ---------------------------------------------------------------------------------------------

    /// <summary>The map offset that brings a point of the map to the middle of the view, a little above it, as far as the map reaches.</summary>
    public Vector2 ControlViewCenter(float x, float y)
    {
        var (min, max) = (minVecCritical, maxVecCritical);
        var centred = BModuleUtil.CorrectMapOffsetMapPos(new(min.X - x, min.Y - y), min - max);
        var inside = x > min.X && x < max.X && y > min.Y && y < max.Y;
        return inside ? centred with { Y = Math.Max(min.Y - y - 120, min.Y - max.Y) } : centred;
    }

    /// <summary>The town that the map opens on: the player's fief or his capital.</summary>
    public int LocalMapPos(bool isJudgeBattleID) => curFiefTownId != 0 ? curFiefTownId : FindKindCityByCamp();
}
