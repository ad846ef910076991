namespace Realm;

/// <summary>
/// What players do and features count. The feature in which it happens reports it once, <c>role.Did(Deed.TownTaken, town)</c>; whoever counts
/// overrides <see cref="Feature.Did"/>. The comment names the subject; the count is 1 unless it says otherwise.
/// </summary>
public enum Deed
{
    // ---- war for towns
    // Who sends troops into a fight has joined it, once, however often he comes back. The first two count in all four kinds.
    SiegeJoined,            // town
    DefenceJoined,          // town
    CountryWarJoined,       // town; besides one of the above
    InvasionJoined,         // town; besides one of the above
    // Who has joined and is there at the end. These count in all four kinds.
    SiegeWon,               // town; rebels put down, too
    TownTaken,              // town; a siege won, which made it his camp's or took it back from rebels
    DefenceHeld,            // town
    // Told every other second, not for each blow.
    AttackersFelled,        // town; how many enemies while defending
    DefendersFelled,        // town; how many enemies while attacking
    GeneralsFelled,         // town; how many enemy lords' generals, counted among the felled, too
    WallDamaged,            // town; how much
    GatheringJoined,        // town
    Voted,                  // town

    // ---- city
    BuildingBegun,          // building
    BuildingRaised,         // building
    Harvested,              // building
    Levied,                 // kind of levy, stones apart
    TechnologyRaised,       // technology
    EventSettled,           // building

    // ---- nation
    StrategyStudied,        // kind
    StrategyRaised,         // kind; how many levels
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
    StonesLevied,           // kind of levy; how many

    // ---- generals
    GeneralAdvanced,        // step reached
    GeneralBound,           // general
    GiftGiven,              // general; how many
    GeneralArmed,           // general
    GemSet,                 // general
    GeneralRecruited,       // rarity
    CardDrawn,              // tab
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
    ItemUsed,               // item; how many, for whatever it was needed
    ItemBought,             // item; how many
    Spent,                  // silver, grain or gold; how much
    GoldBought,             // how much, by an order
    LevelReached,           // level; how many levels at once
    MinuteOnline,           // how many
    DayBegun,               // the first login of a day
    VipReached,             // VIP level; how many at once
}
