using Game.Activity;
using Game.Building;
using Realm;
using Xunit;

/// <summary>What the aide does for a lord who is away, with the game's own tables.</summary>
public sealed class AideTests
{
    const int BuildingBegun = 5; // of "activity"

    /// <summary>Late in the evening a lord goes to bed, with a full store and a card that lets his aide build.</summary>
    static TestRealm Evening()
    {
        var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        realm.Pass(TimeSpan.FromHours(11.5));
        realm.Host.Command("create liubei 刘玄德 30 2");
        foreach (var command in (string[])["set coin 60000", "set marble 3000", "card 2"]) realm.Host.Command(command);
        realm.Pass(TimeSpan.FromSeconds(2));
        return realm;
    }

    /// <summary>What he finds in the morning: his city, his stores, and what counts for the new day.</summary>
    static string Morning(RealmHost host)
    {
        using var client = new RealmClient(host);
        client.Enter("liubei");
        var today = client.Ask<Release_GetVitalityInfoMessageVo>(new Release_GetVitalityInfoSendVo()).vitaltasks.Find(static task => task.taskId == BuildingBegun)!;
        return $"{host.Command("city")}\n{host.Command("standing")}\n{today.progress}";
    }

    [Fact]
    public void What_his_lord_has_stopped_he_leaves_alone()
    {
        using var realm = Evening();
        realm.Pass(TimeSpan.FromSeconds(30));
        using var client = new RealmClient(realm.Host);
        var begun = client.Enter("liubei").builds.Find(static b => b.isAuto)!.buildingid;
        client.Ask<Release_CancelConstructionMessageVo>(new Release_CancelConstructionSendVo { buildingId = begun });
        realm.Pass(TimeSpan.FromMinutes(1));
        Assert.NotEqual(begun, client.Next<Release_BuildingConstructionMessageVo>().building!.buildingid);
    }

    [Fact]
    public void A_closed_realm_costs_its_lord_no_building()
    {
        using var open = Evening();
        for (var hour = 0; hour < 8; hour++)
            for (var round = 0; round < 120; round++) open.Pass(TimeSpan.FromSeconds(30));
        var expected = Morning(open.Host);
        Assert.StartsWith("东市 5 ", expected);

        using var closed = Evening();
        closed.Host.Command("stop");
        closed.Clock.Advance(TimeSpan.FromHours(8));
        closed.Host.Command("start");
        using var killed = closed.Killed(); // while it caught up
        Assert.Equal(expected, Morning(closed.Host));
        Assert.Equal(expected, Morning(killed));
    }
}
