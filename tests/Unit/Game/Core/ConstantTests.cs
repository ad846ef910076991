using Xunit;

public sealed class ConstantTests
{
    static CurConfigManager With(params string[] rows)
    {
        var store = new TableStore();
        store.Add("curconfig", "note\r\nid,parameterChinese\r\nint,string\r\n" + string.Join("\r\n", rows));
        return new CurConfigManager(store);
    }

    [Fact]
    public void Lists_skip_empty_pieces_and_fixed_arrays_need_their_length()
    {
        Assert.Equal([101, 102], With("1812,101;;102;").AdvanceRecruitLeaderIdList);
        Assert.Null(With("3304,7200;14400").GuardDurationArr);
        Assert.Equal([7200, 14400, 28800], With("3304,7200;14400;28800").GuardDurationArr!);
        Assert.Equal([2, 3], With("9001,1|2;1|3;4").CountryArenaOpenTimeDic[1]);
        Assert.Equal(1.5f, With("3221,-1|0.5;2|1.5").DicLevelDifArenaExpRate[2]);
    }

    [Fact]
    public void A_value_is_kept_unless_it_is_nothing()
    {
        var store = new TableStore();
        void Set(int value) => store.Add("curconfig", $"note\r\nid,parameterChinese\r\nint,string\r\n113,{value}");
        var constants = new CurConfigManager(store);
        Set(0);
        Assert.Equal(0, constants.RankOpenPlayerLevel);
        Set(8);
        Assert.Equal(8, constants.RankOpenPlayerLevel);
        Set(9);
        Assert.Equal(8, constants.RankOpenPlayerLevel);
        Assert.Equal("a\nb", With("5,  a\\nb ").GetCurCurConfigValue(5));
    }

    [Theory]
    [InlineData(1000000, null)]
    [InlineData(0, null)]
    [InlineData(1000001, "元宝")]
    [InlineData(4010001, "一级赤炎石")]
    [InlineData(7020100, "玄武旗")]
    [InlineData(9000101, "金之纹印·1级")]
    public void An_id_leads_to_the_table_of_its_section(int id, string? name) =>
        Assert.Equal(name ?? "", BIdSectionUtil.GetName(BIdSectionUtil.GetConfigVo(ContentTables.Store, id)));
}
