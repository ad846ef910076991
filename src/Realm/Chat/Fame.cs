using Game.Equip;
using Game.Gem;
using Game.General;
using Realm.Equip;
using Realm.General;

namespace Realm.Chat;

/// <summary>Great pieces, gems and generals are the talk of the realm, and whoever reads of one can look at it.</summary>
public sealed class Fame : Feature
{
    /// <summary>Rows of "chat_tips".</summary>
    public const int PieceForged = 12, GeneralShown = 31;
    const int
        GeneralWon = 11, HeroWon = 21, GeneralAdvanced = 22, GeneralBound = 23,
        PieceReinforced = 13, PieceStarred = 14, PieceShown = 32, PieceFinished = 33, GemRaised = 19, GemPerfect = 20;

    const ERare Noted = ERare.zi;
    const int StepsToTell = 5, LevelsToTell = 10, NotedGem = 6, Listened = 5;

    static string Coloured(string name, ERare rare) => Release_Const.GetColorString(name, Release_Const.GetRareColorStr(rare));

    void Tell(Role role, int tip, Release_EquipMessageVo piece, int reached = 0)
    {
        if (Realm.Tables.Get<Release_EquipConfigVo>(piece.equipid) is not { } row) return;
        Get<Chats>().TellOf(role, tip, $"{piece.id}", role.Name, Coloured(row.nameChinese, row.eEquipRare), reached);
    }

    void Tell(Role role, int tip, Release_LeaderConfigVo general) =>
        Get<Chats>().TellOf(role, tip, $"{general.id / 100}", role.Name, Coloured(general.name, general.eGeneralRare), general.advancedLevel);

    ERare? RareOf(Release_EquipMessageVo piece) => Realm.Tables.Get<Release_EquipConfigVo>(piece.equipid)?.eEquipRare;
    bool IsNoted(Release_EquipMessageVo piece) => RareOf(piece) >= Noted;

    public void Forged(Role role, Release_EquipMessageVo piece)
    {
        if (IsNoted(piece)) Tell(role, PieceForged, piece);
    }

    public void Reinforced(Role role, Release_EquipMessageVo piece, bool asFarAsItGoes)
    {
        if (!IsNoted(piece) || !asFarAsItGoes && piece.strengthenLevel % LevelsToTell != 0) return;
        Tell(role, asFarAsItGoes ? PieceFinished : PieceReinforced, piece, piece.strengthenLevel);
    }

    public void Starred(Role role, Release_EquipMessageVo piece, int stars)
    {
        if (IsNoted(piece)) Tell(role, PieceStarred, piece, stars);
    }

    public void Raised(Role role, Release_GemConfigVo gem)
    {
        if (gem.gemlevel >= NotedGem) Get<Chats>().TellOf(role, gem.nextid == 0 ? GemPerfect : GemRaised, $"{gem.id}", role.Name, gem.nameChinese);
    }

    /// <summary>The greatest of all are shown by the handbook's card, with the way to them.</summary>
    public void Won(Role role, Release_LeaderConfigVo general)
    {
        if (!role.Invented && general.eGeneralRare > Noted) Tell(role, general.eGeneralRare == ERare.hong ? HeroWon : GeneralWon, general);
    }

    public void Advanced(Role role, Release_LeaderConfigVo general)
    {
        if (general.eGeneralRare >= Noted && general.advancedLevel % StepsToTell == 0) Tell(role, GeneralAdvanced, general);
    }

    public void Bound(Role role, Release_LeaderConfigVo general) => Tell(role, GeneralBound, general);

    /// <summary>
    /// The foremost of some people shows what he is proudest of, but not over and over; white ones, which everybody begins with, only while nobody
    /// has better.
    /// </summary>
    public void Boast(IEnumerable<Role> people, bool ofGeneral)
    {
        if (!ofGeneral) people = people.Where(static role => role.State<Armoury>().Pieces.Count > 0);
        var proud = people.OrderByDescending(role => (ofGeneral ? BestGeneral(role)?.eGeneralRare : role.State<Armoury>().Pieces.Max(RareOf)) > ERare.bai)
            .ThenBy(_ => Realm.Random.Next()).Take(Listened).MaxBy(static role => role.Level);
        if (proud == null || Get<Chats>().WasJustTold(proud, ofGeneral ? GeneralShown : PieceShown)) return;
        if (!ofGeneral && proud.State<Armoury>().Pieces.MaxBy(piece => (RareOf(piece), piece.level, piece.strengthenLevel)) is { } piece)
            Tell(proud, PieceShown, piece, piece.strengthenLevel);
        else if (BestGeneral(proud) is { } general) Tell(proud, GeneralShown, general);
    }

    Release_LeaderConfigVo? BestGeneral(Role role) => role.State<Army>().Officers.Where(static officer => officer.Serves)
        .Select(officer => Realm.Tables.Get<Release_LeaderConfigVo>(officer.Row)).OfType<Release_LeaderConfigVo>()
        .MaxBy(static row => (row.eGeneralRare, row.advancedLevel));

    [Operator("boast", "somebody shows everybody a general or a piece: boast general, boast piece")]
    void BoastNow(string what) => Boast(Realm.Roles.Where(static role => role.Invented), what == "general");
}
