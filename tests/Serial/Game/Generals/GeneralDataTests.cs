using Game.General;
using Game.Item;
using Game.Login;
using Game.Strategics;
using TLVCodec;
using Xunit;

public sealed class GeneralDataTests : IDisposable
{
    const int Cavalry = 21101, Archer = 21102;

    readonly Player _player = new();
    readonly MessageCodec _codec = new();
    readonly List<string> _heard = [];

    static Release_GeneralData Data => Release_GeneralData.Ins;

    public GeneralDataTests()
    {
        _player.Add(new Release_GeneralData(), new Release_StrategicsData(), new Release_ItemData(), new Game.Gem.Release_GemData());
        _player.Table("leader", "id,job,hp,atk,def,commander,quality", "int,int,int,int,int,int,int",
            "2110100,1,1000,100,80,30,6", "2110101,1,1100,110,90,31,6", "2110200,3,900,90,70,20,3");
        _player.Table("playerslevel", "id,atk,def", "int,int,int", "20,8,5");
        _player.Table("curconfig", "id,parameterChinese", "int,string", "102,3", "103,6", "1201,100",
            "2501,0.005", "3501,10", "3502,0.05", "3503,100", "3504,10", "3505,10", "3506,20", "3507,0.2");
        _player.Table("strategics",
            "id,nameChinese,pre_strategics,army,level,property,cost,property_up,nextid", "int,string,string,string,int,string,int,float,int",
            "12100,鞭,1|12;2|51101,1,0,12|0,15,0,12101", "12101,鞭,1|12,1,1,3|20;5|2.5;7|4;14|5;15|6,0,10,0",
            "51100,赏,,0,0,,20,0,51101", "51101,赏,,0,1,3|20,0,0,0");
        _player.Table("language", "id,Chinese", "int,string", "255,秒", "312,满级", "313,等级", "314,主公{0}级", "315,{0}", "316,需要", "359,最高",
            "362,兵力", "364,怒气", "366,防卫", "372,战术", "373,攻城", "380,骑兵攻击");
        foreach (var (id, name) in (ReadOnlySpan<(int, string)>)
        [
            (EventID.E_ADD_GENERAL, "came"), (EventID.E_UPDATE_GENERAL, "changed"), (EventID.E_DELETE_GENERAL, "left"), (EventID.E_UPDATE_GENERAL_LIST, "list"),
            (EventID.E_UPDATE_TEAM_FIGHTING, "power"), (EventID.E_GENERAL_SUPPLY_END, "supplied"),
        ])
            EventMgr.g_Ins.AddGlobalListen(id, _ => _heard.Add(name));
        _codec.Init();
        ConnectMessages.Register(_codec);
        foreach (var type in (int[])[-1, 1, 3]) Release_StrategicsData.Ins.UpdateGlobalProperty(new Release_GlobalPropertyMessageVo { type = type });
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    /// <summary>A record as it arrives: only what was assigned is in it.</summary>
    Release_GeneralMessageVo Arriving(int type, Action<Release_GeneralMessageVo> change)
    {
        var record = _codec.Blank<Release_GeneralMessageVo>();
        record.type = type;
        change(record);
        using var writer = new BWriter();
        writer.WriteByte(0);
        _codec.Encode(new Release_PushGeneralDataMessageVo { general = [record] }, writer);
        return ((Release_PushGeneralDataMessageVo)_codec.UnSerialize(writer.ToArray(), out _)!).general[0];
    }

    string Update(int type, Action<Release_GeneralMessageVo> change)
    {
        _heard.Clear();
        Data.UpdateGeneral(Arriving(type, change), true);
        return string.Join(' ', _heard);
    }

    [Fact]
    public void What_arrives_is_merged_and_told_as_coming_changing_or_leaving()
    {
        Assert.Equal("changed", Update(Cavalry, g => g.leaderId = 2110100)); // known, but not his
        Assert.Null(Data.GetGeneral(Cavalry));
        Assert.Equal("came", Update(Cavalry, g => (g.isExist, g.attack, g.hp) = (true, 120, 1000)));
        Assert.Equal("changed", Update(Cavalry, g => (g.isExist, g.leaderId) = (true, 2110101)));
        Assert.Equal((2110101, 120, 110), (Data.GetGeneral(Cavalry)!.id, Data.GetGeneral(Cavalry)!.messageVo!.attack, Data.GetGeneral(Cavalry)!.configVo!.atk));
        Assert.Equal("left", Update(Cavalry, g => g.isExist = false));
        Assert.Equal((true, false, 0), (Data.MGetGeneral(Cavalry) != null, Data.GetGeneral(Cavalry) != null, Data.GetGeneralList().Count));
        _heard.Clear();
        Data.UpdateGeneral([]);
        Data.UpdateGeneral([Arriving(Archer, g => g.isExist = true), Arriving(Cavalry, g => g.isExist = true)]);
        Assert.Equal("list", string.Join(' ', _heard));
    }

    [Fact]
    public void Stats_add_the_bonuses_of_the_army_and_of_the_lords_level()
    {
        var general = new Release_GeneralVo(Cavalry, null);
        (int, int, int, int, int) Stats() => (general.GetAtk(), general.GetDef(), general.GetHp(), general.GetCommand(), general.GetBrave());
        Assert.Equal((100, 80, 1000, 30, 0), Stats());
        Release_StrategicsData.Ins.dicStrategicsPropsType_Vo[1] = new() { type = 1, atkAdd = 7, defAdd = 6, hpAdd = 50, commanderAdd = 3, courageAdd = 9 };
        Assert.Equal((107, 86, 1050, 33, 9), Stats());
        _player.Role = new Release_RoleMessageVo { level = 20 };
        Assert.Equal((115, 91, 1050, 33, 9), Stats());
        general.messageVo = new() { attack = 200, defense = 150, hp = 2000, commander = 40, courage = 10 };
        Assert.Equal((215, 161, 2050, 43, 19), Stats());
        Release_StrategicsData.Ins.dicStrategicsPropsType_Vo[-1].loyalLimitAdd = 20;
        Assert.Equal(120, general.GetMaxLoyal());
    }

    [Fact]
    public void The_teams_power_is_that_of_its_own_generals()
    {
        Data.UpdateTeam(new Release_TeamMessageVo { generalTypes = [Archer, Cavalry, 777, 0, 0] });
        Update(Cavalry, g => (g.isExist, g.leaderId, g.state, g.attack, g.defense, g.hp, g.commander) = (true, 2110100, 1, 100, 80, 1000, 30));
        Update(Archer, g => (g.isExist, g.leaderId, g.state, g.attack, g.defense, g.hp, g.commander) = (true, 2110200, 1, 100, 80, 1000, 30));
        Data.UpdateTeamFighting(true);
        Assert.Equal((1520, 2110200), (Data.GetFighting(), Data.GetTeamMaxFightGeneralID())); // twice (200 + 180) x 40 x 0.05; the first of equals
        Assert.Equal([Archer, Cavalry], Data.GetGeneralList().Select(g => g.type));

        Assert.False(Data.IsTeamLocationUnlock(3));
        _player.Role = new Release_RoleMessageVo { level = CurConfigManager.g_Ins.FourthGeneralOpenLevel };
        Assert.Equal((true, true, false), (Data.IsTeamLocationEmpty(3), Data.HasTeamRedPoint(), Data.IsTeamLocationUnlock(4)));
        Assert.False(Data.IsTeamLocationEmpty(2)); // he who stands there serves nobody here, but the place is his
    }

    [Theory]
    [InlineData(0, "supplied")]
    [InlineData(5, "")] // waits at 5 seconds until the server says more
    public void Troops_arrive_when_their_time_is_over(int limit, string heard)
    {
        Data.UpdateGeneralSupplement(new Release_GeneralSupplyMessageVo { needTime = 30, passTime = 10, leftTimeLimit = limit });
        for (var i = 0; i < 20; i++) Data.Update(1);
        Assert.Equal((true, limit), (Data.IsGeneralSupplying(), (int)Data.supplyMessageVo!.curLeftTime));
        Data.Update(1);
        Assert.Equal(heard, string.Join(' ', _heard));
    }

    [Fact]
    public void A_strategy_tells_what_it_needs_and_what_it_brings()
    {
        var strategies = Release_StrategicsData.Ins;
        var whip = strategies.AddStrategics(121);
        strategies.AddStrategics(511);
        Assert.Equal(("需要：主公12级，赏", "0/15", 0f), (whip.GetDesc(), whip.GetExpRateDesc(), whip.GetExpRate()));
        Release_RoleData.Ins.curLevel = 12;
        strategies.UpdateStrategics([new() { type = 511, strategicsId = 51101 }, new() { type = 121, strategicsId = 12100, progress = 3 }]);
        Assert.Equal(("等级0", "3/15", 0.2f), (whip.GetDesc(), whip.GetExpRateDesc(), whip.GetExpRate()));
        Assert.Equal("满级", strategies.GetStrategics(511)!.GetExpRateDesc());
        Assert.Equal("最高", strategies.GetStrategicsAttributeDesc(51102, true));
        Assert.Equal("兵力+20\n怒气\n-2.5\n防卫+4秒\n战术+5%\n攻城\n+6%\n骑兵攻击+10%",
            System.Text.RegularExpressions.Regex.Replace(strategies.GetStrategicsAttributeDesc(12101, false), @"\[.*?\]", ""));
    }
}
