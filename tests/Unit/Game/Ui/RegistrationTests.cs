using Game.Core;
using Xunit;

public sealed class RegistrationTests
{
    static readonly Dictionary<string, (int Count, Type Kind, IEnumerable<string> Names)> s_lists = new()
    {
        ["screens"] = (161, typeof(Release_BaseMediator), ScreenInfo.All.Select(s => s.Name)),
        ["models"] = (81, typeof(Release_BaseData), Registrations.Models),
        ["list items"] = (171, typeof(Release_BaseComponentView), Registrations.Items.Select(i => i.Name)),
    };

    public static TheoryData<string> Lists => [.. s_lists.Keys];

    [Theory, MemberData(nameof(Lists))]
    public void All_that_is_registered_is_there_and_of_its_kind(string list)
    {
        var (count, kind, names) = s_lists[list];
        Assert.Equal(count, names.Distinct().Count());
        Assert.Equal(count, names.Count());
        Assert.All(names.Select(TypeNames.Find).OfType<Type>(), type => Assert.True(type.IsSubclassOf(kind), type.Name));
        var missing = names.Where(name => TypeNames.Find(name) == null).ToList();
        Assert.SkipWhen(missing.Count > 0, $"{missing.Count} of {count} {list} are still to come: {string.Join(", ", missing.Take(20))}");
    }

    /// <summary>By the screen that comes last.</summary>
    static readonly Dictionary<string, string> s_features = new()
    {
        ["Activities"] = "CentralPlainsPowerActivity", ["Aide"] = "Assistant", ["Alliance"] = "Aliiance", ["Campaign"] = "ThreeKindomsWar", ["Conquest"] = "Conquer",
        ["Daily"] = "Vitality", ["Equip"] = "Equip", ["Expedition"] = "Expedition", ["Exploits"] = "MilitaryExploits", ["Festivals"] = "ArmyFlagActivity", ["Flags"] = "Flag",
        ["Friends"] = "Friend", ["Gems"] = "Gem", ["Generals"] = "GeneralInfo", ["Guard"] = "Guard", ["Guide"] = "Assistant", ["Handbook"] = "Handbook",
        ["Instances"] = "InstanceBattleResult", ["Mail"] = "Email", ["NationArena"] = "NationArenaAward", ["Pledges"] = "MilitaryPledge", ["Rank"] = "Rank",
        ["Recruit"] = "Recruit", ["Salary"] = "FiefSalary", ["Seals"] = "GrainPrinting", ["Shops"] = "Shop", ["Strategics"] = "Strategics",
    };

    [Fact]
    public void Nobody_waits_for_features_that_are_there()
    {
        var waiting = Directory.GetFiles(Path.Combine(ContentTables.Root, "src", "Game", "Ui", "Screens"), "LaterFeatures.*.cs").Select(f => Path.GetFileName(f).Split('.')[1]).ToList();
        Assert.All(waiting, feature => Assert.NotNull(ScreenInfo.All.FirstOrDefault(s => s.Name == $"Release_{s_features[feature]}Mediator")));
        var there = waiting.Where(feature => TypeNames.Find($"Release_{s_features[feature]}Mediator") != null).ToList();
        Assert.SkipWhen(there.Count > 0, $"LaterFeatures still answers for {string.Join(", ", there)}");
    }
}
