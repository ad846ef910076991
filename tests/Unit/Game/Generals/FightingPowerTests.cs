using Game.Equip;
using Game.General;
using Game.Strategics;
using Xunit;

public sealed class FightingPowerTests
{
    const string Strategies = """
        谋略
        id,level,property
        int,int,string
        22103,3,1|5;12|37.5
        22203,3,12|75
        23101,1,13|50
        23201,1,18|50
        24102,2,7|2
        42101,1,15|50
        43101,1,15|37.5
        51203,3,9|3
        53202,2,4|2
        54204,4,5|8
        """;

    /// <summary>
    /// Attack 100, defence 80, 1000 troops, command 30, bravery 32, skill 0.25. With s the strategies of the army plus bravery 0.5 plus skill,
    /// and f = 1 + s / 2, the power is (250 f² + 180) x 40 / 16, and 100 for each level of wine and 10 for each of command, rounded up.
    /// </summary>
    [Theory]
    [InlineData(EArmyType.bubing, 8, 3429)]     // s 0.125 + 0.25 + 0.25 + 0.25 + 2/8 + 4/16 + 0.75 = 2.125, f 2.0625: 3108.69 + 320
    [InlineData(EArmyType.bubing, 0, 2824)]     // a divisor of 0 takes its strategy away: s 1.625, f 1.8125: 2503.22 + 320
    [InlineData(EArmyType.qibing, 8, 2177)]     // no strategy of his own: s 4/16 + 0.75 = 1, f 1.5: 1856.25 + 320
    [InlineData(EArmyType.teshu, 8, 2177)]
    [InlineData(EArmyType.che, 8, 2560)]        // s 0.125 + 0.375 + 0.25 + 0.75 = 1.5, f 1.75, half the attack counts: 2239.06 + 320
    [InlineData(EArmyType.chengqiang, 8, 1952)] // s 0.75, f 1.375: 1631.64 + 320
    public void Strategies_bravery_and_skill_multiply_the_troops(EArmyType army, int divisor, int power)
    {
        var tables = Tables(divisor);
        var leader = new Release_LeaderConfigVo { eArmyType = army, skill_add = 0.25f };
        Release_StrategicsConfigVo? Learnt(int type) => tables.GetList<Release_StrategicsConfigVo>()!.Find(row => row.id / 100 == type);
        Assert.Equal(power, FightingPower.Of(leader, new(100, 80, 1000, 30, 32), Learnt, new(tables)));
    }

    [Theory]
    [InlineData(1000, 1075)] // (250 + 180) x 2.5 is whole and stays
    [InlineData(1001, 1076)] // 1075.625
    public void Who_knows_nothing_is_worth_his_stats(int troops, int power) =>
        Assert.Equal(power, FightingPower.Of(new() { eArmyType = EArmyType.qibing }, new(100, 80, troops, 30, 0), static _ => null, new(Tables(8))));

    /// <summary>Silver and gifts buy no general who is weaker than a plain man of his kind.</summary>
    [Fact]
    public void Better_generals_are_worth_more_before_they_are_trained()
    {
        var constants = new CurConfigManager(ContentTables.Store);
        int Power(Release_LeaderConfigVo row) => FightingPower.Of(row, new(row.atk, row.def, row.hp, row.commander, 0), static _ => null, constants);
        foreach (var kind in ContentTables.Store.GetList<Release_LeaderConfigVo>()!.Where(static row => row.id % 100 == 0).GroupBy(static row => row.job))
        {
            var plain = kind.Where(static row => row.eGeneralRare == ERare.bai).Max(Power);
            Assert.All(kind, row => Assert.True(Power(row) >= plain * (1 + 0.2 * (row.quality - 2)), $"{row.name} {Power(row)}, a plain man {plain}"));
        }
    }

    /// <summary>In battle all strategies together make troops about half as strong again, apart from the command that they add.</summary>
    [Theory, InlineData(EArmyType.qibing), InlineData(EArmyType.bubing), InlineData(EArmyType.gongbing), InlineData(EArmyType.che), InlineData(EArmyType.teshu)]
    public void Strategies_add_no_more_power_than_strength(EArmyType army)
    {
        var (tables, constants) = (ContentTables.Store, new CurConfigManager(ContentTables.Store));
        var row = tables.GetList<Release_LeaderConfigVo>()!.Last(row => row.eArmyType == army && row is { quality: 4, needLevel: <= 60 });
        int Power(Func<int, Release_StrategicsConfigVo?> learnt) => FightingPower.Of(row, new(row.atk, row.def, row.hp, row.commander, 0), learnt, constants);
        var share = (double)Power(type => tables.GetList<Release_StrategicsConfigVo>()!.FindLast(row => row.id / 100 == type)) / Power(static _ => null);
        Assert.InRange(share, 1.05, 1.6);
    }

    static TableStore Tables(int divisor)
    {
        var tables = new TableStore();
        string[] constants =
        [
            "2501,0.0078125", "3501,10", "3502,0.0625", "3503,100", "3504,10", $"3505,{divisor}", $"3506,{divisor * 2}", "3507,0.25",
        ];
        tables.Add("curconfig", string.Join("\r\n", ["常量", "id,parameterChinese", "int,string", .. constants]));
        tables.Add("strategics", Strategies.ReplaceLineEndings("\r\n"));
        return tables;
    }

    [Fact]
    public void A_suit_is_what_every_piece_reaches()
    {
        Release_EquipSuitConfigVo[] suits =
        [
            new() { id = 1, method = 1, quality = 2 }, new() { id = 9, method = 2, reinforce_level = 5 }, new() { id = 2, method = 1, quality = 3 },
            new() { id = 3, method = 1, quality = 3, star_level = 3 }, new() { id = 4, method = 1, quality = 3 },
        ];
        int Best(int method, params SuitPiece?[] worn) => SuitPiece.BestSuit(suits, (EEquipSuitType)method, worn)?.id ?? 0;
        SuitPiece blue = new(3, 2, 5);
        Assert.Equal(2, Best(1, blue, blue)); // what follows a missed one doesn't count
        Assert.Equal(4, Best(1, blue with { Stars = 3 }, blue with { Stars = 5 }));
        Assert.Equal((9, 0), (Best(2, blue, blue), Best(2, blue, blue with { Reinforced = 4 })));
        Assert.Equal((0, 4), (Best(1, blue, null), Best(1)));
    }

    [Fact]
    public void New_pieces_make_the_suit_of_their_quality()
    {
        var suits = ContentTables.Store.GetList<Release_EquipSuitConfigVo>()!;
        Assert.All(Enumerable.Range(1, 6), quality =>
            Assert.Equal(quality, SuitPiece.BestSuit(suits, EEquipSuitType.quality, [new SuitPiece(quality, 1, 0)])?.quality));
    }
}
