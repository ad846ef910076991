using Game.Recharge;

/// <summary>The player's choices and a few marks on this device: for the device, for a role, or for a role on its server.</summary>
public sealed class Release_LocalDataMgr : Singleton<Release_LocalDataMgr>
{
    const string Pending = "_LAST_RECHARGE_ORDER_ID";

    static Preferences Store => Preferences.Current;
    internal static string ForRole(string key) => (Role?.roleid ?? 0) + key;
    static string? ForServer(string key) => Role is { } role ? $"{role.serverId}_{role.roleid}{key}" : null;

    static bool Flag(string key) => Store.GetInt(key) == 1;
    static void SetFlag(string? key, bool value) => SetInt(key, value ? 1 : 0);
    static void SetInt(string? key, int value) { if (key != null) Store.Set(key, value); }

    // ---- sound ------------------------------------------------------------------------------------------------

    public float GetBgmVolume() => Store.GetFloat("BGM_VOl", 1);
    public void SetBgmVolume(float vol) => Store.Set("BGM_VOl", vol);
    public float GetSeVolume() => Store.GetFloat("SE_VOL", 1);
    public void SetSeVolume(float vol) => Store.Set("SE_VOL", vol);
    public bool GetBgmMute() => Flag("BGM_MUTE");
    public void SetBgmMute(bool isMute) => SetFlag("BGM_MUTE", isMute);
    public bool GetSeMute() => Flag("SE_MUTE");
    public void SetSeMute(bool isMute) => SetFlag("SE_MUTE", isMute);

    // ---- consent and confirmations ----------------------------------------------------------------------------

    public bool GetAgreementMute() => Flag("AGREEMENT_MUTE");
    public void SetAgreementMute(bool isMute) => SetFlag("AGREEMENT_MUTE", isMute);
    public bool GetPrivacyMute() => Flag("PRIVACY_MUTE");
    public void SetPrivacyMute(bool isMute) => SetFlag("PRIVACY_MUTE", isMute);

    /// <summary>Whether a building is sped up, or other things are paid, without asking again today.</summary>
    public bool GetBuildingAddSpeedMute() => Flag("BUILDING_ADD_SPEED_MUTE");
    public void SetBuildingAddSpeedMute(bool isMute) => SetFlag("BUILDING_ADD_SPEED_MUTE", isMute);
    public bool GetOtherConsumeMute() => Flag(ForRole("OHTHER_CONSUME_MUTE"));
    public void SetOtherConsumeMute(bool isMute) => SetFlag(ForRole("OHTHER_CONSUME_MUTE"), isMute);

    public bool IsAutoOneKeyChangeEquipOpen() => Flag(ForRole("AUTOONEKEY_CHANGEEQUIP"));
    public void SetAutoOneKeyChangeEquipMute(bool isMute) => SetFlag(ForRole("AUTOONEKEY_CHANGEEQUIP"), isMute);

    /// <summary>True while the advertisement may show itself, that is when it is not muted; its callers rely on that.</summary>
    public bool GetAdvertisementMute() => ForServer("ADVERTISEMENT_MUTE") is { } adsMuted && Store.GetInt(adsMuted) == 0;
    public void SetAdvertisementMute(bool isMute) => SetFlag(ForServer("ADVERTISEMENT_MUTE"), isMute);

    // ---- marks of what was seen -------------------------------------------------------------------------------

    public bool IsDoneFirstBuBingState() => Flag(ForRole("FIRST_BUBING_GUIDE"));
    public void RecordFirstBuBingState() => SetFlag(ForRole("FIRST_BUBING_GUIDE"), true);
    public bool IsDoneFirstWinCityWar() => Flag(ForRole("FIRST_WIN_CITYWAR"));
    public void RecordFirstWinCityWar() => SetFlag(ForRole("FIRST_WIN_CITYWAR"), true);
    /// <summary>The level up to which the player was told what opens, none if nobody has noted it yet.</summary>
    public int? AnnouncedLevel
    {
        get => Store.GetInt(ForRole("ANNOUNCED_LEVEL")) is not 0 and var level ? level : null;
        set => Store.Set(ForRole("ANNOUNCED_LEVEL"), value ?? 0);
    }
    /// <summary>The features whose signs nobody has touched yet.</summary>
    public IEnumerable<int> WaitingFeatures
    {
        get => Store.GetText(ForRole("WAITING_FEATURES")).Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
        set => Store.Set(ForRole("WAITING_FEATURES"), string.Join('|', value));
    }
    /// <summary>The level of which the player has read last, none if nobody has noted it yet.</summary>
    public int? ReadLevel
    {
        get => Store.GetInt(ForRole("READ_LEVEL")) is not 0 and var level ? level : null;
        set => Store.Set(ForRole("READ_LEVEL"), value ?? 0);
    }
    /// <summary>The national flag that he has seen last, 1 for none, null if nobody has noted it yet.</summary>
    public int? SeenFlag
    {
        get => Store.GetInt(ForRole("SEEN_FLAG")) is not 0 and var flag ? flag : null;
        set => Store.Set(ForRole("SEEN_FLAG"), value ?? 0);
    }
    /// <summary>What he can claim for achievements and has read of, null if nobody has noted it yet.</summary>
    public List<int>? ReadAchievements { get => Ids("READ_ACHIEVEMENTS"); set => SetIds("READ_ACHIEVEMENTS", value); }
    /// <summary>The bonds between his generals of which he has read, null if nobody has noted it yet.</summary>
    public List<int>? ReadBonds { get => Ids("READ_BONDS"); set => SetIds("READ_BONDS", value); }
    static List<int>? Ids(string key) => Store.GetText(ForRole(key)) is not "" and var ids ? Cells.Ints(ids) : null;
    static void SetIds(string key, List<int>? ids) => Store.Set(ForRole(key), ";" + string.Join(';', ids ?? []));

    /// <summary>When the last general was taken of whom the player has read that.</summary>
    public DateTime? RobberyRead
    {
        get => long.TryParse(Store.GetText(ForRole("ROBBERY_READ")), out var ticks) ? new(ticks) : null;
        set => Store.Set(ForRole("ROBBERY_READ"), $"{value?.Ticks}");
    }
    /// <summary>The best generals whom the player knows to be open to him, none if nobody has noted it yet.</summary>
    public ERare? KnownRare
    {
        get => Store.GetInt(ForRole("KNOWN_RARE")) is not 0 and var rare ? (ERare)rare : null;
        set => Store.Set(ForRole("KNOWN_RARE"), (int)(value ?? 0));
    }
    /// <summary>Whose merchant travels, and when he arrives.</summary>
    public (int Town, DateTime Arrives)? Merchant
    {
        get => Store.GetText(ForRole("MERCHANT")).Split('|') is [var town, var ticks] ? (int.Parse(town), new(long.Parse(ticks))) : null;
        set => Store.Set(ForRole("MERCHANT"), value is { } merchant ? $"{merchant.Town}|{merchant.Arrives.Ticks}" : "");
    }
    public bool CheckVideoPlayer() => Store.GetInt("VIDEO_PLAYER") != 0;
    public void SetVideoPlayer() => Store.Set("VIDEO_PLAYER", 1000);
    public void SetMilitaryPledgeState(bool state) => SetFlag(ForServer("MILITARY_PLEDGE_STATE"), state);

    // ---- the local date of the last change of day -------------------------------------------------------------

    public int GetCurYear() => Date("CUR_YEAR_REMARK");
    public int GetCurMonth() => Date("CUR_MONTH_REMARK");
    public int GetCurDay() => Date("CUR_DAY_REMARK");
    static int Date(string key) => ForServer(key) is { } full ? Store.GetInt(full) : -1;

    public void SetCurData()
    {
        var now = FrameClock.Current.LocalNow;
        SetInt(ForServer("CUR_YEAR_REMARK"), now.Year);
        SetInt(ForServer("CUR_MONTH_REMARK"), now.Month);
        SetInt(ForServer("CUR_DAY_REMARK"), now.Day);
    }

    // ---- purchases that the server has yet to verify ----------------------------------------------------------

    static string[] PendingOrders(string key) => Store.GetText(key).Split('|', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Keeps a purchase until the server has verified it. Receipt and list are stored together, so no crash loses a paid order.</summary>
    public void AddLocalRechargeDate(string pOrderId, string pReceipt)
    {
        if (Store.GetText(pOrderId).Length > 2)
        {
            Log.Info("======> 重复订单，不缓存");
            return;
        }
        var key = ForRole(Pending);
        var newOrderIds = string.Join('|', [.. PendingOrders(key), pOrderId]);
        Store.Set((pOrderId, pReceipt), (key, newOrderIds));
        Store.Save();
        Log.Info("======> key " + key);
        Log.Info("======> newOrderIds " + newOrderIds);
    }

    public void DeleteLocalRechargeDate(string pOrderId)
    {
        var key = ForRole(Pending);
        Store.Set((pOrderId, ""), (key, string.Join('|', PendingOrders(key).Where(id => id != pOrderId))));
        Store.Save();
    }

    /// <summary>Asks the server again about every purchase that it has not verified yet.</summary>
    public void CheckReissueOrder()
    {
        foreach (var order in PendingOrders(ForRole(Pending)))
        {
            Log.Info("======> 存在本地缓存订单  orders = " + order);
            Release_RechargeData.Ins.SendOrderVerifyReq(order, Store.GetText(order));
        }
    }
}
