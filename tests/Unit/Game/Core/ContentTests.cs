using System.Reflection;
using System.Text.RegularExpressions;
using Game.Activity;
using Game.AlienInvasion;
using Game.Arena;
using Game.ArenaPvP;
using Game.Building;
using Game.Equip;
using Game.Fight;
using Game.Gem;
using Game.General;
using Game.GrainPrinting;
using Game.Handbook;
using Game.Item;
using Game.Login;
using Game.Military;
using Game.NationArena;
using Game.Salary;
using Game.Strategics;
using Game.Vip;
using Game.World;
using Xunit;

/// <summary>Finds what an author may have broken in content/tables, and names all of it at once.</summary>
public sealed class ContentTests
{
    static readonly TableStore Tables = ContentTables.Store;

    static IEnumerable<T> All<T>() where T : Release_BaseConfigVo => Tables.GetList<T>()!;
    static bool Has<T>(int id) where T : Release_BaseConfigVo => Tables.Get<T>(id) != null;

    /// <summary>Each row answers with its faults; what is null is none.</summary>
    static void Check<T>(Func<T, IEnumerable<object?>> faults) where T : Release_BaseConfigVo =>
        None(from row in All<T>() from fault in faults(row) where fault != null select $"{ACSVFilter.Ins.dicType_Name[typeof(T)]} {row.id}: {fault}");

    static void None(IEnumerable<string> faults) => Assert.Equal("", string.Join('\n', faults));

    /// <summary>The ids that have no row.</summary>
    static IEnumerable<object> Missing<T>(IEnumerable<int> ids) where T : Release_BaseConfigVo => ids.Where(id => !Has<T>(id)).Cast<object>();

    [Fact]
    public void Every_table_loads_without_a_complaint()
    {
        None(ACSVFilter.Ins.listConfig.Except(ACSVFilter.Ins.dicName_Type.Keys).Select(static table => $"{table} has no row class"));
        None(ContentTables.Errors);
    }

    [Fact]
    public void The_blows_of_a_crowd_are_heard_when_they_are_seen_to_fall() => Check<Release_SkillConfigVo>(static skill =>
    {
        if (!skill.IsCommonSkill) return [];
        var sound = Sound.Library.Render(skill.effectSound).Channels[0];
        var heard = Array.FindIndex(sound, sample => Math.Abs(sample) > Sound.Sketch.Peak / 3) / (double)Sound.Calc.Rate;
        var falls = Tables.Get<Release_ActionConfigVo>(skill.id)!.handTime;
        return Math.Abs(heard - falls) < 0.1 ? [] : [$"{skill.effectSound} is heard after {heard:0.00} s, the blow falls after {falls} s"];
    });

    [Fact]
    public void Rewards_and_prices_name_things_that_exist()
    {
        static void Things<T>(Func<T, IEnumerable<int>> ids) where T : Release_BaseConfigVo =>
            Check<T>(row => ids(row).Where(id => BIdSectionUtil.GetConfigVo(Tables, id) == null).Cast<object?>());

        Things<Release_ItemConfigVo>(r => r.eParam1.Select(int.Parse));
        Things<Release_PlayersLevelConfigVo>(r => r.rewardIdList);
        Things<Release_VipConfigVo>(r => r.rewardIdList);
        Things<Release_ProductionConfigVo>(r => [.. r.need_id.Split('|').Select(int.Parse), int.Parse(r.reward_id)]);
        Things<Release_EventConfigVo>(r => [.. r.need_idList, .. r.reward_idList]);
        Things<Release_AtkWallConfigVo>(r => r.rewardIdList);
        Things<Release_BuildEventConfigVo>(r => r.rewardDic.Keys);
        Things<Release_HandbookConfigVo>(r => r.dicItemId_Num.Keys);
        Things<Release_GuardConfigVo>(r => [.. r.dicItemId_Num_1.Keys, .. r.dicItemId_Num_2.Keys, .. r.dicItemId_Num_3.Keys]);
        Things<Release_MilitaryPledgeLevelConfigVo>(r => r.awards.Keys);
        Things<Release_CountryContestConfigVo>(r => [.. r.awards.Keys, .. r.itemLimitList, .. r.v_MonsterList]);
        Things<Release_CountryContestPointConfigVo>(r => r.awards.Keys);
        Things<Release_CountrydefenserewardConfigVo>(r => r.awards.Keys);
        Things<Release_SalaryConfigVo>(r => r.rewardIdList);
        Things<Release_EquipConfigVo>(r => r.costItemId == 0 ? [] : [r.costItemId]);
        Things<Release_EquipLevelConfigVo>(r => r.dicCostItemId_Num.Keys);
        Things<Release_ActivityRewardConfigVo>(r => r.rewardIDList);
        Things<Release_ActivityWeekConfigVo>(r => r.rewardIDList);
        Things<Release_InstanceMainTaskConfigVo>(r => r.rewardIDList);
        Things<ArenaRewardConfigVo>(r => r.itemList);
    }

    /// <summary>What lies in bags and every gem, as the gem window lists them all, is sold, won, made or found somewhere.</summary>
    [Fact]
    public void Nothing_that_is_shown_is_out_of_reach()
    {
        string[] costs = ["id", "propsid", "need_id", "cost", "cost1", "price", "itemlimit", "Streng_consume", "parameterChinese"];
        int[] byTheRealm = [1060201, 1070101, 1070102, 1070103, 1070104, 1080001, 1080002, 1080003, 1080004, 1080005, 1080101]; // welcome, feasts, stones, time
        var given = byTheRealm.ToHashSet();
        foreach (var table in new[] { "tables", "realm" }.SelectMany(static folder => Directory.EnumerateFiles(Path.Combine(ContentTables.Root, "content", folder), "*.csv")))
        {
            var lines = File.ReadAllLines(table);
            foreach (var (column, cell) in lines.Skip(3).SelectMany(line => lines[1].Split(',').Zip(line.Split(','))))
                if (!costs.Contains(column)) given.UnionWith(Regex.Matches(cell, @"\b\d{7}\b").Select(static id => int.Parse(id.Value)));
        }
        Check<Release_ItemConfigVo>(item => [item.useType == 0 || given.Contains(item.id) ? null : item.nameChinese]);
        Check<Release_GemConfigVo>(gem => [given.Contains(gem.id) ? null : gem.nameChinese]);
    }

    /// <summary>Of what has no most, a lord who holds one is told that he has no room for more, and his works stand still.</summary>
    [Fact]
    public void What_a_fief_makes_can_be_fetched_by_who_has_some() => Check<Release_ProductionConfigVo>(static row =>
        int.Parse(row.reward_id) is var id && Tables.Get<Release_ItemConfigVo>(id) is { max: 0 } && id != Release_Const.ITEM_MARBLE ? [id] : []);

    [Fact]
    public void Next_ids_exist()
    {
        var faults = from table in ACSVFilter.Ins.dicName_Type
                     from field in table.Value.GetFields(BindingFlags.Instance | BindingFlags.Public)
                     where field.Name.ToLowerInvariant() is "nextid" or "next_level" or "follow" && field.FieldType == typeof(int)
                     from row in Tables.GetDic(table.Key)!.Values
                     let next = (int)field.GetValue(row)!
                     where next != 0 && Tables.Get(table.Key, next) == null
                     select $"{table.Key} {row.id}: {next}";
        None(faults);
    }

    [Fact]
    public void Units_have_skills_and_skills_what_they_show()
    {
        Check<Release_LeaderConfigVo>(unit => Missing<Release_SkillConfigVo>(unit.listSkill));
        Check<Release_MonsterConfigVo>(unit => Missing<Release_SkillConfigVo>(unit.listSkill));
        Check<Release_CityWallConfigVo>(unit => Missing<Release_SkillConfigVo>(unit.listSkill));
        Check<Release_SkillConfigVo>(skill => skill.eSkillType == ESkillType.Passive ? [] : Missing<Release_ActionConfigVo>(skill.listAction));
        Check<Release_SkillConfigVo>(skill => skill.missileId == 0 ? [] : Missing<Release_MissileConfigVo>([skill.missileId]));
        Check<Release_SkillConfigVo>(skill => Missing<Release_BuffConfigVo>(skill.listBuff.Append(skill.buff).Where(buff => buff != 0)));
        Check<Release_InstanceBrushConfigVo>(wave => Missing<Release_MonsterConfigVo>(wave.monsterList));
        Check<Release_InstanceMainTaskConfigVo>(stage => Missing<Release_InstanceBrushConfigVo>(stage.brushIdList));
        Check<Release_MonsterRandomConfigVo>(wave => Missing<Release_MonsterConfigVo>(wave.random_id.Split(';').Select(int.Parse)));
    }

    [Fact]
    public void Towns_stand_where_the_map_shows_them_and_can_be_fought_for()
    {
        string Content(string path) => Path.Combine(ContentTables.Root, "content", path);
        var places = File.ReadLines(Content("maps/towns.csv")).Skip(1).Select(static line => line.Split(',')).ToDictionary(static cells => int.Parse(cells[0]));
        Assert.Equal(places.Keys.Order(), All<Release_TownConfigVo>().Select(t => t.id).Order());
        var nodes = Regex.Matches(File.ReadAllText(Content("layouts/world/p_world_map.xml")), @"<GameObject name=""([1-3]\d{5})"" x=""(\d+)"" y=""(\d+)""");
        const int Height = 2972; // the layout counts from the top
        Assert.Equal(
            places.Values.Select(static cells => (cells[0], cells[4], int.Parse(cells[5]))).Order(),
            nodes.Select(static node => (node.Groups[1].Value, node.Groups[2].Value, Height - int.Parse(node.Groups[3].Value))).Order());
        static bool KnowsNeighbour(string town, int neighbour) =>
            Tables.Get<Release_TownConfigVo>(int.Parse(town))!.side_town.Split(';').Contains($"{neighbour}");
        static bool HasPoints(Release_TownConfigVo town) =>
            new[] { town.defPointList, town.atkPointList, town.monsterPointList, town.militaryPointList, town.speTowersPointList }.All(static l => l.Count > 0);
        Check<Release_TownConfigVo>(town =>
        [
            places[town.id][1] != town.nameChinese || places[town.id][6].Replace(' ', ';') != town.side_town ? "differs from the map" : null,
            town.side_town.Split(';').All(other => KnowsNeighbour(other, town.id)) ? null : "a neighbour doesn't know it",
            Cells.Ints(town.side_town).Any(other => Tables.Get<Release_TownConfigVo>(other)!.camp == town.camp) ? null : "begins cut off from its camp",
            Has<Release_BattlefieldConfigVo>(town.battleFieldId) && Has<Release_TipsConfigVo>(town.battleFieldId + 200) ? null : "no battlefield",
            Has<Release_CountrydefenseConfigVo>(810000 + town.battleFieldId * 100 + town.towntap) ? null : "no invasion",
            HasPoints(town) ? null : "no points",
        ]);
        Check<Release_BattlefieldConfigVo>(field => [File.Exists(Content($"maps/fields/{field.resId}.json")) ? null : field.resId]);
    }

    [Fact]
    public void Steps_and_levels_are_unbroken()
    {
        Check<Release_LeaderConfigVo>(r => [r.id % 100 == r.advancedLevel && (r.advancedLevel == 0 || Has<Release_LeaderConfigVo>(r.id - 1)) ? null : "step"]);
        Check<Release_LeaderConfigVo>(r => r.fetters.Except(All<Release_FetterConfigVo>().Select(f => f.pre_type_id)).Cast<object>());
        Check<Release_FetterConfigVo>(r => Missing<Release_LeaderConfigVo>(r.leaderArr.Select(type => type * 100)));
        Check<Release_StrategicsConfigVo>(r => [r.id % 100 == r.level && (r.level == 0 || Has<Release_StrategicsConfigVo>(r.id - 1)) ? null : "level"]);
        Check<Release_StrategicsConfigVo>(r => Missing<Release_StrategicsConfigVo>(r.preStrategicsIdList));
        Check<Release_BuildingConfigVo>(r => Missing<Release_BuildingConfigVo>(r.dicBuildingId_Level.Keys));
        Check<Release_BuildingConfigVo>(r => Missing<Release_BuildingTechnologyConfigVo>(r.technologyList));
        // What no extension grants and no points buy would never be had.
        var granted = All<Release_BuildingConfigVo>()
            .Where(static r => (EBuildingType)r.id is not (EBuildingType.department or EBuildingType.stele))
            .SelectMany(static r => r.technologyList).ToHashSet();
        Check<Release_BuildingTechnologyConfigVo>(r => [r.cost_point > 0 || granted.Contains(r.id) ? null : "out of reach"]);
        Check<Release_GrainPrintingConfigVo>(r => Missing<Release_AttConfigVo>(r.propertyAddDic.Keys));
        Assert.Equal(Enumerable.Range(1, 100), All<Release_PlayersLevelConfigVo>().Select(r => r.id));
        Assert.True(All<Release_PlayersLevelConfigVo>().Skip(1).All(r => r.exp > 0));
    }

    [Fact]
    public void Texts_and_constants_that_code_asks_for_exist()
    {
        var files = Directory.EnumerateFiles(Path.Combine(ContentTables.Root, "src", "Game"), "*.cs", SearchOption.AllDirectories);
        var code = string.Join('\n', files.Select(File.ReadAllText));
        void Asked<T>(string call) where T : Release_BaseConfigVo
        {
            var ids = Regex.Matches(code, call + @"(\d+)\b").Select(static m => int.Parse(m.Groups[1].Value)).Distinct();
            None(Missing<T>(ids).Select(static id => $"{ACSVFilter.Ins.dicType_Name[typeof(T)]} {id}"));
        }

        Asked<Release_LanguageConfigVo>(@"(?<=\b(?:GetTextByLanguageId|Text)\([^(),""]*)(?<![\w.]|[<>=] )"); // also "? 12 : 34"
        Asked<Release_TipsConfigVo>(@"Get<Release_TipsConfigVo>\(");
        Asked<Release_HelpConfigVo>(@"public string \w+ => Text\((?=\d{3}\))");
        Asked<Release_CurConfigConfigVo>(@"(?:\b(?:GetInt|GetFloat|GetString|GetList)\(ref field, |GetCurC(?:urC)?onfigValue\()");
        var codes = typeof(Realm.Codes).GetFields().Select(static code => (int)code.GetRawConstantValue()!);
        None(Missing<Release_ErrorCodeConfigVo>(codes).Select(static id => $"error_code {id}"));
        Check<Release_VipConfigVo>(r => Missing<Release_CurConfigConfigVo>(r.txtList));
    }

    [Fact]
    public void A_refusal_can_be_read_before_it_fades()
    {
        const int most = 10; // signs, in the two and a half seconds for which a tip is clearly seen
        Check<Release_ErrorCodeConfigVo>(static row =>
            Release_BaseReceive.Explain(row.id, "").Restart != null || row.clientChinese.Count(char.IsLetterOrDigit) <= most ? [] : [row.clientChinese]);
    }
}
