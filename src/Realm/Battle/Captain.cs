using Game.Fight;
using Game.Login;

namespace Realm.Battle;

/// <summary>A general whom a captain can send, and how often he still can.</summary>
public sealed class Lieutenant(Release_GeneralDetailMessageVo general, int gem, int? times = null)
{
    public readonly Release_GeneralDetailMessageVo General = general;
    public readonly int Gem = gem;
    public int Left = times ?? Full(general);
    /// <summary>He has a place in his lord's team. Who has lost it still fights where he stands, but nobody follows him.</summary>
    public bool Marches = true;
    /// <summary>Troops that he has led out and not brought back.</summary>
    public int Lost { get; private set; }

    public static int Full(Release_GeneralDetailMessageVo general) => Math.Clamp(general.commander / 2, 10, 30);

    public void Send() => (Left, Lost) = (Left - 1, Lost + 1);
    public void Return() => Lost--;

    /// <summary>Men from home take the place of some whom he has lost.</summary>
    public void Replenish() => (Left, Lost) = (Left + 1, Math.Max(0, Lost - 1));
}

/// <summary>Somebody who waits for room on the field.</summary>
public sealed record Volunteer(Role Role, EGroupCamp Side, List<Lieutenant> Team);

/// <summary>Somebody whose generals fight: a player or one of the invented people.</summary>
/// <param name="isLed">The realm commands for him: he is invented, or a player who isn't there himself.</param>
public sealed class Captain(Role role, EGroupCamp side, int location, List<Lieutenant> team, bool isLed)
{
    public readonly Role Role = role;
    /// <summary>Under which he fights, where that isn't his own.</summary>
    public string? Name;
    public readonly EGroupCamp Side = side;
    /// <summary>The place of his flag among his side's points.</summary>
    public readonly int Location = location;
    public readonly List<Lieutenant> Team = team;
    public readonly bool IsLed = isLed;
    /// <summary>By whose strategies his generals fight: by his own, unless he is to be a match for somebody.</summary>
    public Role Teacher = role;
    /// <summary>His generals go by themselves; and as many and as fast as he can send them.</summary>
    public bool Auto = isLed, Hurries = !isLed;
    public float AngerSince, NextOrder, NextTactic, NextHelp;

    public bool HasSent, KnowsHeIsSpent;

    /// <summary>When men from home reach his generals, who have none left.</summary>
    public float? ReliefAt;
    public bool CanFeedMore = true;
    /// <summary>The grain that his fresh troops have eaten.</summary>
    public int Eaten;

    /// <summary>How often those who have lost their place could still have been sent.</summary>
    readonly List<int> _vacant = [];

    public void Relieve(Lieutenant general)
    {
        if (!general.Marches) return;
        _vacant.Add(general.Left);
        (general.Marches, general.Left) = (false, 0);
    }

    /// <summary>However many come and go, no more troops march than those of one team: a newcomer has what was left to somebody who went.</summary>
    public void Reform(List<Lieutenant> team)
    {
        foreach (var general in Team.Where(g => !team.Exists(other => other.General.type == g.General.type))) Relieve(general);
        foreach (var comer in team)
        {
            var general = Team.Find(g => g.General.type == comer.General.type);
            if (general is { Marches: true }) continue;
            if (general == null) Team.Add(general = comer);
            (general.Marches, general.Left) = (true, comer.Left);
            if (_vacant.Count == 0) continue;
            general.Left = Math.Min(comer.Left, _vacant.Max());
            _vacant.Remove(_vacant.Max());
        }
    }

    /// <summary>When his troops are gone, once he has ordered them back.</summary>
    public float? LeavesAt;
    /// <summary>Since when his lord is offline. His generals fight on, but no new ones come.</summary>
    public float? AwaySince;

    public int WallDamage, WallDamageTold, WallBlows, Kills, KillsPaid;
    /// <summary>Generals of other lords among whom he felled since that was last told.</summary>
    public int Generals;
    /// <summary>What those whom he has called to his help did and suffered since he was last told.</summary>
    public int HelpersKills, HelpersLost;
    /// <summary>Boxes that he has opened for his part in the wall's damage.</summary>
    public int Boxes;
    /// <summary>Merit that is earned but isn't a whole point yet.</summary>
    public float MeritOwed;
    /// <summary>What the fight has brought him.</summary>
    public int Merit;
}

/// <summary>A flag that somebody has planted, and what it has brought.</summary>
public sealed class Banner(long planter, DateTime planted, DateTime until)
{
    public readonly long Planter = planter;
    public readonly DateTime Planted = planted, Until = until;
    public int Gathered;
}
