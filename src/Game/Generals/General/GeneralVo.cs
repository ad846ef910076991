using Game.Equip;
using Game.Strategics;

namespace Game.General;

/// <summary>One general: his record and the leader row that he has reached. All he is worth is worked out anew whenever it is asked.</summary>
public sealed class Release_GeneralVo
{
    /// <summary>What wins a general's heart.</summary>
    public const int BetterLoyaltyGift = 1030202, LoyaltyGift = 1030201;

    public int type, id;
    public Release_GeneralMessageVo? messageVo;
    public Release_LeaderConfigVo? configVo;

    public Release_GeneralVo(int generalType, Release_GeneralMessageVo? generalMessageVo)
    {
        (type, messageVo) = (generalType, generalMessageVo);
        Init();
    }

    public void Init()
    {
        id = messageVo?.leaderId ?? type * 100;
        configVo = Row<Release_LeaderConfigVo>(id);
    }

    public void UpdateInfo() => Init();

    public void Merge(Release_GeneralMessageVo record)
    {
        if (messageVo is { } kept) kept.UpdateData(record);
        else messageVo = record;
        Init();
    }

    /// <summary>The slot of the team in which he stands, or -1.</summary>
    public int GetTeamIndex() => messageVo?.state == (int)EGeneralState.battle ? Array.IndexOf(Release_GeneralData.Ins.GetTeam(), type) : -1;

    /// <summary>He can't be advanced any more, while his lord may recruit men who can.</summary>
    public bool IsOutgrown() =>
        configVo != null && Row<Release_LeaderConfigVo>(id + 1) == null && Role is { } role
        && configVo.eGeneralRare < Release_GeneralData.Ins.GetOpenGeneralRare(role.level);

    // ---- stats ------------------------------------------------------------------------------------------------

    public int GetAtk() => Stat(messageVo?.attack ?? configVo?.atk, p => p.atkAdd) + (OfRoleLevel?.atk ?? 0);
    public int GetDef() => Stat(messageVo?.defense ?? configVo?.def, p => p.defAdd) + (OfRoleLevel?.def ?? 0);
    public int GetHp() => Stat(messageVo?.hp ?? configVo?.hp, p => p.hpAdd);
    public int GetCommand() => Stat(messageVo?.commander ?? configVo?.commander, p => p.commanderAdd);
    public int GetBrave() => Stat(messageVo?.courage ?? 0, p => p.courageAdd);

    /// <summary>The highest loyalty that a general can have. It is the same for all.</summary>
    public int GetMaxLoyal() => CurConfigManager.g_Ins.GeneralBaseMaxLoyal + (Bonus(-1)?.loyalLimitAdd ?? 0);

    int Stat(int? own, Func<Release_GlobalPropertyMessageVo, int> bonus) =>
        configVo == null ? 0 : own.GetValueOrDefault() + (Bonus(configVo.job) is { } bonuses ? bonus(bonuses) : 0);

    static Release_GlobalPropertyMessageVo? Bonus(int armyType) => Release_StrategicsData.Ins.GetGlobalProperty(armyType);

    Release_PlayersLevelConfigVo? OfRoleLevel => configVo != null && Role is { } role
        ? Row<Release_PlayersLevelConfigVo>(role.level) : null;

    // ---- fighting power ---------------------------------------------------------------------------------------

    public int GetFighting()
    {
        if (configVo == null || messageVo == null) return 0;
        var stats = new GeneralStats(GetAtk(), GetDef(), GetHp(), GetCommand(), GetBrave());
        return FightingPower.Of(configVo, stats, static type => Release_StrategicsData.Ins.GetStrategics(type)?.configVo, CurConfigManager.g_Ins);
    }

    // ---- equipment suits --------------------------------------------------------------------------------------

    public Release_EquipSuitConfigVo? GetSuitQuality() => GetSuit(EEquipSuitType.quality);
    public Release_EquipSuitConfigVo? GetSuitReinforce() => GetSuit(EEquipSuitType.reinforce);

    Release_EquipSuitConfigVo? GetSuit(EEquipSuitType method)
    {
        if (messageVo == null) return null;
        var suits = Release_ConfigManager.g_Ins.GetList<Release_EquipSuitConfigVo>() ?? [];
        return SuitPiece.BestSuit(suits, method, [.. messageVo.equipArr.Select(static id => Release_EquipData.Ins.GetEquip(id)?.AsWorn)]);
    }

    // ---- red points -------------------------------------------------------------------------------------------

    public bool HasRedPoint() => HasGrantRedPoint() || HasUpgradeRedPoint() || HasLoyalRedPoint() || HasGemRedPoint() || HasEquipRedPoint();

    /// <summary>A seal lies ready for him.</summary>
    public bool HasGrantRedPoint() => messageVo?.grantState == (int)EGeneralGrantState.NotGrant && configVo?.eGeneralRare switch
    {
        ERare.hong => Holds(Release_Const.ITEM_GRANT_RED),
        ERare.cheng => Holds(Release_Const.ITEM_GRANT_ORANGE),
        _ => false,
    };

    /// <summary>The next step is open and there is silver for it, whatever its price is paid in.</summary>
    public bool HasUpgradeRedPoint() =>
        configVo != null && Row<Release_LeaderConfigVo>(id + 1) is { } next
        && Role is { } role && role.level >= next.needLevel && role.coin >= configVo.strongCost;

    public bool HasLoyalRedPoint() =>
        Release_GeneralData.Ins.IsLoyalUnClock() && messageVo?.loyal < GetMaxLoyal()
        && configVo?.advancedLevel >= CurConfigManager.g_Ins.GeneralLoyalOpenGeneralLevel && (Holds(BetterLoyaltyGift) || Holds(LoyaltyGift));

    public bool HasGemRedPoint() =>
        configVo != null && messageVo != null && Role?.level >= CurConfigManager.g_Ins.GemOpenPlayerLevel
        && Gem.Release_GemData.Ins.HoldsGemAbove(messageVo.gemId);

    public bool HasEquipRedPoint()
    {
        if (configVo == null || messageVo == null) return false;
        var equips = Release_EquipData.Ins;
        for (var slot = 0; slot < messageVo.equipArr.Length; slot++)
            if (equips.HasPowerfulEquip((EEquipType)(slot + 1), configVo.eArmyType, equips.GetEquip(messageVo.equipArr[slot]))) return true;
        return false;
    }

    static bool Holds(int item) => Release_ItemData.g_Ins.GetItemCount(item) > 0;
}
