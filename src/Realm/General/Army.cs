using Game.Equip;
using Game.Gem;
using Game.General;
using Game.Login;
using Realm.Equip;
using Realm.Strategics;

namespace Realm.General;

/// <summary>What the realm remembers of a general. What he is worth follows from it and the tables.</summary>
public sealed class Officer
{
    public int Row;                    // of the table "leader"
    public bool Serves = true;
    public int Loyalty = 60;
    public EGeneralGrantState Seal;
    public int SealsReleased;
    public int Gem;
    public long[] Equips = new long[4];
    public EGeneralState State;
    public float Chance;               // of the next step

    public int Type => Row / 100;
}

/// <summary>A role's generals, those it once had included, and its team.</summary>
public sealed class Army
{
    public List<Officer> Officers = [];
    public int[] Team = new int[5];
    /// <summary>Who was taken and hasn't come back. Each client knows what its player has read of it.</summary>
    public List<Release_GeneralRobInfoMessageVo> Robbed = [];
}

/// <summary>A feature that strengthens all generals of an army type, or with type -1 all there are.</summary>
public interface IStrengthen
{
    void Strengthen(Role role, Func<int, Game.Strategics.Release_GlobalPropertyMessageVo> generalsOf);
}

/// <summary>Works out what a general is worth.</summary>
static class Worth
{
    /// <summary>What a point of loyalty adds to a general's own stats.</summary>
    const float LoyaltyShare = 0.001f;

    /// <summary>The general as clients know him: his row, loyalty, bonds, gem, equipment and its suits, in one sum.</summary>
    public static Release_GeneralMessageVo Record(this Officer officer, Role role)
    {
        var tables = role.Realm.Tables;
        var row = tables.Get<Release_LeaderConfigVo>(officer.Row) ?? new();
        var gem = tables.Get<Release_GemConfigVo>(officer.Gem) ?? new();
        var worn = officer.Equips.Select(id => Equips.Find(role, id)).ToList();
        var pieces = worn.Select(piece => piece == null ? default(SuitPiece?) : new SuitPiece(tables.Get<Release_EquipConfigVo>(piece.equipid)?.quality ?? 0,
            tables.Get<Release_EquipLevelConfigVo>(piece.level)?.star_level ?? 0, piece.strengthenLevel)).ToList();
        var suits = tables.GetList<Release_EquipSuitConfigVo>() ?? [];
        var quality = SuitPiece.BestSuit(suits, EEquipSuitType.quality, pieces);
        var reinforced = SuitPiece.BestSuit(suits, EEquipSuitType.reinforce, pieces);

        var bonds = Bonds.Of(role, officer.Type);

        int Loyalty(int stat) => (int)(stat * officer.Loyalty * LoyaltyShare);
        int Sum(int own, float bond, int ofGem, Func<Release_EquipMessageVo, int> ofPiece, Func<Release_EquipSuitConfigVo, int> ofSuit)
        {
            var pieces = worn.Sum(piece => piece == null ? 0 : ofPiece(piece));
            var suits = (quality == null ? 0 : ofSuit(quality)) + (reinforced == null ? 0 : ofSuit(reinforced));
            return own + (int)MathF.Round(own * bond) + Loyalty(own) + ofGem + pieces + suits;
        }

        var attack = Sum(row.atk, bonds.Attack, gem.atk, p => p.atk, s => s.atk);
        return new Release_GeneralMessageVo
        {
            type = officer.Type, leaderId = officer.Row, roleid = role.Id, isExist = officer.Serves, state = (int)officer.State, strongRate = officer.Chance,
            loyal = officer.Loyalty, maxLoyal = MaxLoyalty(role), loyalHp = Loyalty(row.hp), loyalAttack = Loyalty(row.atk), loyalDefense = Loyalty(row.def),
            grantState = (int)officer.Seal, relieveGrantCount = officer.SealsReleased, gemId = officer.Gem, equipArr = officer.Equips,
            equipSuitQualityId = quality?.id ?? 0, equipSuitReinforceId = reinforced?.id ?? 0, moveSpeed = row.moveSpeed,
            attack = (int)(attack * (1 + Strategies.AttackOf(role, row.job))), defense = Sum(row.def, bonds.Defence, gem.def, p => p.def, s => s.def),
            hp = Sum(row.hp, bonds.Troops, gem.hp, p => p.hp, s => s.hp), commander = row.commander, courage = gem.brave,
        };
    }

    /// <summary>What his gem and his suit of equipment add there, as shares of his attack and his defence.</summary>
    public static (float Attack, float Defence) InFightsForTowns(this Officer officer, Role role)
    {
        var (tables, own) = (role.Realm.Tables, officer.Record(role));
        var suit = tables.Get<Release_EquipSuitConfigVo>(own.equipSuitQualityId)?.ContestShare ?? 0;
        return tables.Get<Release_GemConfigVo>(own.gemId)?.contestUpList is [var attack, var defence] ? (attack + suit, defence + suit) : (suit, suit);
    }

    public static int MaxLoyalty(Role role) => role.Realm.Constants.GeneralBaseMaxLoyal + Strategies.BonusesOfAll(role).loyalLimitAdd;

    /// <summary>What he is worth in all, as his own lord sees it.</summary>
    public static Release_GeneralDetailMessageVo Detail(this Officer officer, Role role)
    {
        var tables = role.Realm.Tables;
        var own = officer.Record(role);
        var row = tables.Get<Release_LeaderConfigVo>(officer.Row) ?? new();
        var level = tables.Get<Release_PlayersLevelConfigVo>(role.Level) ?? new();
        var more = Strategies.Bonuses(role).Find(b => b.type == row.job) ?? new();
        var stats = new GeneralStats(own.attack + more.atkAdd + level.atk, own.defense + more.defAdd + level.def, own.hp + more.hpAdd,
            own.commander + more.commanderAdd, own.courage + more.courageAdd);
        return new Release_GeneralDetailMessageVo
        {
            type = own.type, leaderId = own.leaderId, grant = officer.Seal >= EGeneralGrantState.Grant,
            attack = stats.Attack, defense = stats.Defense, hp = stats.Hp, commander = stats.Command, courage = stats.Courage,
            fightPoint = FightingPower.Of(row, stats, type => Strategies.Find(role, type), role.Realm.Constants),
        };
    }
}
