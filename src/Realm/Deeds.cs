namespace Realm;

/// <summary>
/// What players do and features count. The feature in which it happens reports it once, <c>role.Did(Deed.TownTaken, town)</c>; whoever counts
/// overrides <see cref="Feature.Did"/>. The comment names the subject; the count is 1 unless it says otherwise.
/// </summary>
public enum Deed
{
    // ---- war for towns
    SiegeJoined,            // town
    SiegeWon,               // town
    TownTaken,              // town
    DefenceJoined,          // town
    DefenceHeld,            // town
    AttackersFelled,        // town; how many enemies while defending
    DefendersFelled,        // town; how many enemies while attacking
    GeneralsFelled,         // town; how many enemy generals, counted among the felled, too
    WallDamaged,            // town; how much
    CountryWarJoined,       // town
    InvasionJoined,         // town
    GatheringJoined,        // town
    Voted,                  // town

    // ---- city
    BuildingBegun,          // building
    BuildingRaised,         // building
    Harvested,              // building
    Levied,                 // kind of levy
    TechnologyRaised,       // technology
    EventSettled,           // building

    // ---- nation
    StrategyStudied,        // kind
    StrategyRaised,         // kind
    AffairDone,             // kind of government affair
    Traded,                 // town
    FiefProduced,           // town
    ArenaFought,            // town
    ArenaWon,               // level
    RegionConquered,        // region

    // ---- exploits
    TaskClaimed,            // kind of task
    TroopsRewarded,
    PledgeFulfilled,        // pledge

    // ---- equipment, gems, flags, seals
    EquipForged,            // quality
    EquipReinforced,        // level reached
    EquipStarRaised,        // stars reached
    GemRaised,              // level reached; how many
    FlagRaised,             // row reached
    SealSet,                // seal
    SealRaised,             // level reached; how many
    StonesAppraised,        // pool; how many
    StonesLevied,           // kind; how many

    // ---- generals
    GeneralAdvanced,        // step reached
    GeneralBound,           // general
    GiftGiven,              // general; how many
    GeneralArmed,           // general
    GemSet,                 // general
    GeneralRecruited,       // rarity
    CardDrawn,              // tab; how many
    GuardSent,              // post
    HandbookClaimed,        // award

    // ---- battle modes
    InstanceFought,         // kind
    InstanceWon,            // kind
    ChallengeWon,           // stage
    CampaignFought,         // stage
    CampaignWon,            // stage
    ExpeditionFought,
    ExpeditionWon,          // victories in a row
    LadderFought,
    LadderReached,          // place

    // ---- goods and time
    ItemUsed,               // item; how many
    ItemBought,             // item; how many
    Spent,                  // silver, grain or gold; how much
    GoldBought,             // how much, by an order
    LevelReached,           // level; how many levels at once
    MinuteOnline,           // how many
    DayBegun,               // the first login of a day
}
