using Game.Equip;
using Xunit;

public sealed class SmithingTests
{
    static readonly Release_EquipConfigVo s_weapon = new() { type = 1, eEquipType = EEquipType.wuqi, atk = 30 };
    static readonly Release_EquipConfigVo s_ring = new() { type = 4, eEquipType = EEquipType.shipin };

    [Theory]
    [InlineData("1;2", "0.5;0.3", 800, 800)] // the second slot isn't the ornament's
    [InlineData("4", "1", 1600, 0)]
    [InlineData("1;4", "0;1.5", 1600, 800)]  // no sensible shares
    [InlineData(null, null, 1600, 800)]
    public void Weapons_cost_double_the_forge_and_days_of_discount_take_off(string? slots, string? shares, int weapon, int ring)
    {
        var level = new Release_EquipReinforceConfigVo { cost = 1000 };
        Assert.Equal((weapon, ring), (Price(s_weapon), Price(s_ring)));
        int Price(Release_EquipConfigVo piece) => Smithing.Price(piece, level, 0.2f, Smithing.Discount(piece, slots, shares));
    }

    [Fact]
    public void Hammers_events_and_technology_raise_the_chance_up_to_certainty()
    {
        var level = new Release_EquipReinforceConfigVo { probability = 60, probability1 = 80, probability2 = 95 };
        Assert.Equal(71, Smithing.Chance(level, AEEquipReinforceType.silver, 0.1f, 0.05f), 3);
        Assert.Equal(80, Smithing.Chance(level, AEEquipReinforceType.hammer_normal, 0, 0));
        Assert.Equal(100, Smithing.Chance(level, AEEquipReinforceType.hammer_advanced, 0.1f, 0));
    }
}
