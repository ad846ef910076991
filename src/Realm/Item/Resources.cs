using Game.Login;
using Realm.Chat;

namespace Realm.Item;

/// <summary>Silver, grain, marble, iron, gold and experience: the possessions that are members of the role's own record.</summary>
public sealed class Resources : Feature, IKeeper
{
    public const int Gold = 1000001, Silver = 1000002, Grain = 1000003, Marble = 1000004, Iron = 1000005, Experience = 1000006,
        VipExperience = 1000008;

    public (int First, int Last) Section => (Gold, VipExperience);

    public long Count(Role role, int id) => id switch
    {
        Gold => role.Record.gold,
        Silver => role.Record.coin,
        Grain => role.Record.food,
        Marble => role.Record.marble,
        Iron => role.Record.ironOre,
        Experience => role.Record.exp,
        VipExperience => role.Record.vipExp,
        _ => throw new Refused(Codes.NotFound),
    };

    long Capacity(Role role, int id) => id switch
    {
        Silver => role.Record.silver_capacity,
        Grain => role.Record.grain_capacity,
        Marble => role.Record.marble_capacity,
        Iron => Setting(2013),
        _ => int.MaxValue,
    };

    long Setting(int id) => long.TryParse(Realm.Tables.Get<Release_CurConfigConfigVo>(id)?.parameterChinese, out var value) ? value : int.MaxValue;

    public long Give(Role role, int id, long count)
    {
        var fits = id == Experience ? count : Math.Clamp(Capacity(role, id) - Count(role, id), 0, count);
        return Add(role, id, fits);
    }

    public long Add(Role role, int id, long count)
    {
        if (id == Experience) Learn(role, count);
        else Change(role, id, (int)count);
        if (id == VipExperience) RiseVip(role);
        return count;
    }

    public void Take(Role role, int id, long count)
    {
        Change(role, id, -(int)count);
        if (id is Gold or Silver or Grain) role.Did(Deed.Spent, id, count);
    }

    static void Change(Role role, int id, int by)
    {
        var record = role.Record;
        switch (id)
        {
            case Gold: record.gold += by; break;
            case Silver: record.coin += by; break;
            case Grain: record.food += by; break;
            case Marble: record.marble += by; break;
            case Iron: record.ironOre += by; break;
            case Experience: record.exp += by; break;
            case VipExperience: record.vipExp += by; break;
        }
    }

    /// <summary>Experience counts from the last level on. Each new level brings its rewards.</summary>
    void Learn(Role role, long count)
    {
        var before = role.Level;
        role.Record.exp += count;
        while (Realm.Tables.Get<Release_PlayersLevelConfigVo>(role.Level + 1) is { exp: > 0 } next && role.Record.exp >= next.exp)
        {
            role.Record.exp -= next.exp;
            role.Record.level++;
            foreach (var (id, number) in next.rewardIdList.Zip(next.numList))
                if (id != Experience && !role.Invented) role.GiveAll(id, number);
            if (!role.Invented && role.Level % 10 == 0) Get<Chats>().TellOf(role, Chats.LevelReached, "", role.Name, role.Level);
        }
        if (role.Level > before) role.Rise(before);
    }

    /// <summary>Gold that is bought counts for the VIP level, too.</summary>
    public void Bought(Role role, int gold)
    {
        role.Record.amount += gold;
        RiseVip(role);
    }

    void RiseVip(Role role)
    {
        var before = role.Record.vipLevel;
        while (Realm.Tables.Get<Game.Vip.Release_VipConfigVo>(role.Record.vipLevel + 1) is { } next && role.Record.vipExp + role.Record.amount >= next.gold)
            role.Record.vipLevel++;
        role.Did(Deed.VipReached, role.Record.vipLevel, role.Record.vipLevel - before);
    }
}
