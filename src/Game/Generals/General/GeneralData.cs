using Game.Guide;
using Game.Home;

namespace Game.General;

/// <summary>The role's generals, the team of five that fights for it, and its fighting power.</summary>
public sealed class Release_GeneralData : Release_BaseData
{
    const int Slots = 5, SlotsFromStart = 3;

    public static Release_GeneralData Ins => DataMgr.g_Ins.GetBaseData<Release_GeneralData>()!;

    public Release_TeamMessageVo? teamMessageVo;
    /// <summary>Every general that the server ever spoke of, also those who serve somebody else.</summary>
    public readonly Records<int, Release_GeneralVo, Release_GeneralMessageVo> dicGeneralType_Vo = new(static record => record.type,
        static record => new(record.type, record), static (general, record) => general.Merge(record));
    public int teamFighting;
    public readonly Queue<Release_GeneralRobInfoMessageVo> robbedGeneralQueue = [];
    public Release_GeneralSupplyMessageVo? supplyMessageVo;
    public bool isSupplying;
    /// <summary>The general whom the event just raised is about.</summary>
    public int m_TempGeneralType;

    public override void Reset()
    {
        (teamMessageVo, supplyMessageVo) = (null, null);
        (m_TempGeneralType, teamFighting, isSupplying) = (0, 0, false);
        dicGeneralType_Vo.Reset();
        robbedGeneralQueue.Clear();
    }

    // ---- generals ---------------------------------------------------------------------------------------------

    public Release_GeneralVo? GetGeneral(int generalType) =>
        dicGeneralType_Vo.GetValueOrDefault(generalType) is { messageVo.isExist: true } general ? general : null;

    /// <summary>Also one who serves somebody else.</summary>
    public Release_GeneralVo? MGetGeneral(int generalType) =>
        dicGeneralType_Vo.GetValueOrDefault(generalType) is { messageVo: not null } general ? general : null;

    public Release_GeneralMessageVo? GetGeneralHandBook(int generalType) => dicGeneralType_Vo.GetValueOrDefault(generalType)?.messageVo;

    public int GetTempGeneralType() => m_TempGeneralType;

    public List<Release_GeneralVo> GetGeneralList()
    {
        var generals = dicGeneralType_Vo.Values.Where(static general => general.messageVo is { isExist: true }).ToList();
        SortUtil.Sort(generals);
        return generals;
    }

    /// <summary>Merges what arrived into what is kept. With a callback, one event tells whether he came, left or changed.</summary>
    public Release_GeneralVo? UpdateGeneral(Release_GeneralMessageVo? generalMessageVo, bool callback)
    {
        if (generalMessageVo == null) return null;
        var type = generalMessageVo.type;
        var served = GetGeneral(type) != null;
        var general = dicGeneralType_Vo.Take(generalMessageVo);
        if (!callback) return general;
        m_TempGeneralType = type;
        var serves = GetGeneral(type) != null;
        EventMgr.g_Ins.RefreshGlobal(served == serves ? EventID.E_UPDATE_GENERAL : serves ? EventID.E_ADD_GENERAL : EventID.E_DELETE_GENERAL);
        return general;
    }

    public void UpdateGeneral(List<Release_GeneralMessageVo>? generals)
    {
        if (generals is not { Count: > 0 }) return;
        foreach (var general in generals) UpdateGeneral(general, false);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_GENERAL_LIST);
    }

    // ---- the team ---------------------------------------------------------------------------------------------

    public int[] GetTeam() => teamMessageVo is { } team ? [.. team.generalTypes] : new int[Slots];
    public int GetTeamGeneralType(int locationIndex) => teamMessageVo?.generalTypes.ElementAtOrDefault(locationIndex) ?? 0;
    public Release_GeneralVo? GetTeamGeneral(int locationIndex) => GetGeneral(GetTeamGeneralType(locationIndex));

    /// <summary>One element for each slot, null where nobody stands.</summary>
    public List<Release_GeneralVo?> GetTeamGeneral() => teamMessageVo == null ? [] : [.. GetTeam().Select(GetGeneral)];

    public bool CheckGeneralByTeam(int generalType) => GetTeam().Contains(generalType);

    public bool IsTeamLocationUnlock(int locationIndex) => locationIndex switch
    {
        >= 0 and < SlotsFromStart => true,
        3 => Role?.level >= CurConfigManager.g_Ins.FourthGeneralOpenLevel,
        4 => Role?.level >= CurConfigManager.g_Ins.FifthGeneralOpenLevel,
        _ => false,
    };

    public bool IsTeamLocationEmpty(int locationIndex) => IsTeamLocationUnlock(locationIndex) && GetTeamGeneralType(locationIndex) < 1;

    public void UpdateTeam(Release_TeamMessageVo? team)
    {
        if (team == null) return;
        if (teamMessageVo == null) teamMessageVo = team;
        else teamMessageVo.UpdateData(team);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_TEAM);
    }

    // ---- fighting power ---------------------------------------------------------------------------------------

    public int GetFighting() => teamFighting;

    /// <summary>Whoever changes what generals are worth calls this; nothing else keeps the team's power up to date.</summary>
    public void UpdateTeamFighting(bool showFightingChange)
    {
        var (before, now) = (teamFighting, GetTeam().Sum(type => GetGeneral(type)?.GetFighting() ?? 0));
        if (before != now && showFightingChange) Screen<Release_FightingChangeMediator>()?.FightingChange(before, now);
        teamFighting = now;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_TEAM_FIGHTING);
    }

    /// <summary>The leader row of the team's strongest, the first of equals.</summary>
    public int GetTeamMaxFightGeneralID()
    {
        var (best, id) = (0, 0);
        foreach (var type in GetTeam())
            if (GetGeneral(type) is { } general && general.GetFighting() is var power && power > best) (best, id) = (power, general.id);
        return id;
    }

    /// <summary>Who has a bond, if possible one that he and his friends already profit from.</summary>
    public Release_GeneralVo? GetBonded() => GetGeneralList().Where(static general => general.configVo is { pre_type_id: not "" })
        .MaxBy(static general => general.configVo!.fetters.Count(Release_FetterMgr.Ins.IsReached));

    // ---- who was taken away -----------------------------------------------------------------------------------

    public void RobGeneralEnqueue(List<Release_GeneralRobInfoMessageVo>? notices)
    {
        if (notices == null) return;
        foreach (var notice in notices) robbedGeneralQueue.Enqueue(notice);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_ROBBED_GENERAL);
    }

    public void RobGeneralEnqueue(Release_GeneralRobInfoMessageVo? notice)
    {
        if (notice != null) RobGeneralEnqueue([notice]);
    }

    public Release_GeneralRobInfoMessageVo? RobGeneralDequeue() => robbedGeneralQueue.TryDequeue(out var notice) ? notice : null;
    public Release_GeneralRobInfoMessageVo? RobGeneralPeek() => robbedGeneralQueue.TryPeek(out var notice) ? notice : null;

    // ---- troops on their way ----------------------------------------------------------------------------------

    public Release_GeneralSupplyMessageVo? GetGeneralSupplyMessageVo() => supplyMessageVo;
    public bool IsGeneralSupplying() => isSupplying;

    public void UpdateGeneralSupplement(Release_GeneralSupplyMessageVo? supply)
    {
        supplyMessageVo = supply;
        if (supply == null) return;
        isSupplying = true;
        supply.curLeftTime = supply.needTime - supply.passTime;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_GENERAL_SUPPLY_START);
    }

    public void GeneralSupplyComplete()
    {
        (supplyMessageVo, isSupplying) = (null, false);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_GENERAL_SUPPLY_END);
    }

    /// <summary>Troops don't march while a new player is being taught.</summary>
    public override void Update(float deltaTime)
    {
        if (!isSupplying || supplyMessageVo is not { } supply) return;
        if (supply.curLeftTime <= 0) GeneralSupplyComplete();
        else if (Release_GuideMgr.Ins.isGuideComplete) supply.curLeftTime = Math.Max(supply.curLeftTime - deltaTime, supply.leftTimeLimit);
    }

    // ---- what is open, and red points -------------------------------------------------------------------------

    public bool IsFetterSysUnClock() => Role?.level >= CurConfigManager.g_Ins.FetterOpenPlayerLevel;
    public bool IsLoyalUnClock() => Role?.level >= CurConfigManager.g_Ins.LoyalOpenPlayerLevel;

    /// <summary>The highest rarity that a role of this level may recruit.</summary>
    public ERare GetOpenGeneralRare(int roleLevel)
    {
        var levels = CurConfigManager.g_Ins;
        return roleLevel >= levels.RedGeneralOpenLevel ? ERare.hong
            : roleLevel >= levels.OrangeGeneralOpenLevel ? ERare.cheng
            : roleLevel >= levels.PurpleGeneralOpenLevel ? ERare.zi
            : roleLevel >= levels.BlueGeneralOpenLevel ? ERare.lan
            : roleLevel >= levels.GreenGeneralOpenLevel ? ERare.lv : ERare.bai;
    }

    public bool HadNotGrantRedGeneral() => GetGeneralList().Any(static general =>
        general is { configVo.eGeneralRare: ERare.hong, messageVo.grantState: (int)EGeneralGrantState.NotGrant });

    public bool HasRedPoint() => HasTeamRedPoint() || Handbook.Release_HandbookData.Ins.HasRedPoint();
    public bool HasGeneralRedPoint() => GetGeneralList().Any(static general => general.HasRedPoint());

    public bool HasEmptyPlace() => Enumerable.Range(0, Slots).Any(IsTeamLocationEmpty);

    /// <summary>A free place is a red point too.</summary>
    public bool HasTeamRedPoint() => HasEmptyPlace()
        || Enumerable.Range(0, Slots).Any(slot => GetTeamGeneral(slot) is { } general && (general.HasGemRedPoint() || general.HasLoyalRedPoint()));

    // ---- stars ------------------------------------------------------------------------------------------------

    /// <summary>Shows an advancement as one to three stars of six kinds. Returns the last star.</summary>
    public Release_Sprite? SetStar(IReadOnlyList<Release_Sprite> starArr, Release_Grid grid, int starCount)
    {
        var kind = (starCount - 1) / 3;
        var stars = starCount - 3 * kind;
        for (var i = 0; i < starArr.Count; i++)
        {
            starArr[i].SetActive(i < stars);
            if (i < stars && kind is >= 0 and <= 5) starArr[i].SetSpriteName($"icon_ty_0006_0{kind + 1}");
        }
        grid.Reposition();
        return stars > 0 && starArr.Count > 0 ? starArr[Math.Min(stars, starArr.Count) - 1] : null;
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGeneralUp(int generalType) => NetManager.Ins.SendSocket(new Release_GeneralUpgradeSendVo { generalType = generalType });
    public void SendGeneralGrant(int generalType) => NetManager.Ins.SendSocket(new Release_GeneralGrantSendVo { generalType = generalType });
    public void SendGeneralGrantRelieve(int generalType) => NetManager.Ins.SendSocket(new Release_GeneralGrantRelieveSendVo { generalType = generalType });
    public void SendGeneralGemIn(int generalType, int gemId) =>
        NetManager.Ins.SendSocket(new Release_GeneralGemInSendVo { generalType = generalType, gemId = gemId });
    public void SendGeneralGemOut(int generalType) => NetManager.Ins.SendSocket(new Release_GeneralGemOutSendVo { generalType = generalType });
    public void SendGeneralEquipIn(int generalType, long equipId) =>
        NetManager.Ins.SendSocket(new Release_GeneralEquipsInSendVo { generalType = generalType, equipId = equipId });
    public void SendGeneralEquipsAllIn(int generalType) => NetManager.Ins.SendSocket(new Release_GeneralEquipsAllInSendVo { generalType = generalType });
    public void SendGeneralEquipOut(int generalType, long equipId) =>
        NetManager.Ins.SendSocket(new Release_GeneralEquipsOutSendVo { generalType = generalType, equipId = equipId });
    public void SendGeneralAddLoyals(int generalType) => NetManager.Ins.SendSocket(new Release_GeneralAddLoyalsSendVo { generalType = generalType });
    public void SendGeneralGoldSupplement() => NetManager.Ins.SendSocket(new Release_GeneralGoldSupplementSendVo());

    /// <summary>Always the whole team: change a copy of <see cref="GetTeam"/>. The model follows when the server agrees.</summary>
    public void SendGeneralTeamChange(int[] generalTypes) => NetManager.Ins.SendSocket(new Release_GeneralTeamChangeSendVo { generalTypes = generalTypes });

    /// <summary>Puts a general into one slot of the team; who stood there leaves.</summary>
    public void SendGeneralTeamChange(int slot, int generalType)
    {
        var team = GetTeam();
        team[slot] = generalType;
        SendGeneralTeamChange(team);
    }
}
