namespace Realm;

/// <summary>The result codes that the realm refuses with. Each has its row in the table "error_code".</summary>
public static class Codes
{
    public const int Kicked = 30112;
    public const int PlaysElsewhere = 30116;
    public const int NoTavern = 30423;
    public const int NoBanquetLeft = 30437;

    public const int NotAvailable = 40001;
    public const int Failed = 40002;
    public const int NotEntered = 40003;
    public const int BadRequest = 40004;
    public const int NotEnough = 40005;
    public const int Full = 40006;
    /// <summary>Nobody answers such a request yet.</summary>
    public const int NotOpen = 40007;

    public const int LevelTooLow = 40008;
    public const int Claimed = 40009;
    /// <summary>No try or purchase is left for today, or for the week.</summary>
    public const int NoneLeft = 40010;
    /// <summary>What is claimed isn't reached yet.</summary>
    public const int NotReached = 40011;
    public const int Over = 40012;
    /// <summary>It already is as high as it can be.</summary>
    public const int Highest = 40013;
    /// <summary>It has just been done, and takes its time until it can be done again.</summary>
    public const int TooSoon = 40014;

    public const int AccountTaken = 40101;
    public const int BadAccount = 40102;
    public const int WrongPassword = 40103;
    public const int ServerClosed = 40104;
    public const int NameTaken = 40105;
    public const int BadName = 40106;
    public const int HasRole = 40107;
    public const int HasCamp = 40108;
    public const int NotFound = 40109;
    public const int BadIdentity = 40110;
    public const int TooYoung = 40111;
    /// <summary>The disk is full, or can't be written.</summary>
    public const int NotKept = 40112;

    public const int BuildersBusy = 40201;
    public const int HasVoted = 40202;
    /// <summary>The seat belongs to somebody who stands no lower.</summary>
    public const int SeatHeld = 40203;
    public const int NobodyThere = 40204;
    public const int PlaceTaken = 40205;
    public const int InnFull = 40206;
    public const int FewPoints = 40207;

    public const int FightsElsewhere = 40211;
    public const int TroopsMarch = 40212;
    /// <summary>A stage for lords of another level.</summary>
    public const int OtherBand = 40213;
    public const int NobodyChosen = 40214;
    /// <summary>The places of the arena have changed since the player saw them.</summary>
    public const int PlacesChanged = 40215;

    /// <summary>A stage comes after another that isn't won yet.</summary>
    public const int OtherStageFirst = 40216;
    /// <summary>It is fought only until it is won.</summary>
    public const int StageWon = 40217;
    /// <summary>He has as many generals on the field as he may, or his side has.</summary>
    public const int OwnFull = 40218, SideFull = 40219;

    public const int FewReputation = 40221;
    public const int FewPrestige = 40222;
    public const int FewSilver = 40223;
    public const int FewGold = 40224;

    public const int UnknownGiftCode = 40231;
    public const int UsedGiftCode = 40232;

    /// <summary>No mail brings anything.</summary>
    public const int NoGifts = 40261;
    /// <summary>A mail stays until its attachments are taken.</summary>
    public const int GiftsWait = 40262;
    public const int OtherCamp = 40263;
    /// <summary>Somebody whose words the player doesn't want to read.</summary>
    public const int Blocked = 40264;

    /// <summary>A general sits at every card.</summary>
    public const int NoSeat = 40271;
    public const int PostHeld = 40272;
    /// <summary>No more merit fits in before the king has rewarded what is there.</summary>
    public const int MeritFull = 40273;
    /// <summary>A general has left the tavern, or serves the player already.</summary>
    public const int GuestGone = 40274;
    /// <summary>News of a general outlive his service.</summary>
    public const int ServesNoMore = 40275;

    public const int NoSealFits = 40281;
    public const int NoSuchGem = 40282;
    /// <summary>Only for who holds this month card.</summary>
    public const int NeedsCard = 40291;
    public const int HoldsCard = 40292;
    public const int VipTooLow = 40293;

    /// <summary>His host has laid out gifts that he hasn't taken yet.</summary>
    public const int HostWaits = 40301;
}
