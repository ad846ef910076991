using Game.General;
using Game.Handbook;
using Game.Login;
using Xunit;

/// <summary>What the client makes of guests, awards and guard posts.</summary>
public sealed class RecruitDataTests : IDisposable
{
    readonly Player _player = new();

    public RecruitDataTests()
    {
        _player.Add(new Release_RecruitData(), new Release_HandbookData());
        _player.Table("handbook", "id,require,nextid", "int,string,int", "1001,2|2,1002", "1002,2|3,0", "2001,3|1,0");
        _player.Table("reputation", "id,gem,strategics,material", "int,int,int,int", "1,3,30,15");
        _player.Table("curconfig", "id,parameterChinese", "int,string", "1802,1", "1803,8", "1804,18", "1805,30", "1806,50", "1813,好酒;到{0}级有{1}武将");
        _player.Table("language", "id,Chinese", "int,string", "276,红", "277,橙", "278,紫", "279,蓝", "280,绿");
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    [Fact]
    public void A_guest_comes_and_goes_and_calls_for_silver_while_he_waits()
    {
        var data = Release_RecruitData.Ins;
        data.UpdateRecruitGeneralInfo(new Release_RecruitGeneralInfoMessageVo { leaderId = 2110100, costCoin = 100, needCoin = 3000, indexArr = [-1, 4] });
        Assert.Equal((false, true, 2110100), (data.HasTavernRedPoint(), data.HasBanquetRedPoint(), data.GetTempRecruitId()));
        data.UpdateRecruitGeneralInfo(new Release_RecruitGeneralInfoMessageVo { leaderId = 2110100, operate = 1 });
        Assert.Equal((false, 0), (data.HasBanquetRedPoint(), data.GetRecruitGeneralInfoList().Count));
    }

    [Fact]
    public void What_a_guest_is_given_is_measured_by_what_he_had_whoever_else_is_looked_at()
    {
        var data = Release_RecruitData.Ins;
        void Paid(int general, int coin) =>
            data.UpdateRecruitGeneralInfo(Wire.Carry(new Release_RecruitGeneralInfoMessageVo { leaderId = general, costCoin = coin, needCoin = 4000 }));
        Paid(2110100, 1000);
        Paid(2110200, 3000);
        Paid(2110100, 2000);
        Assert.Equal((0.25f, 0.5f), (data.m_TempProgress, data.GetRecruitGeneralInfo(2110100)!.Progress));
    }

    [Fact]
    public void Renown_calls_until_the_days_goods_are_found()
    {
        _player.Role = new Release_RoleMessageVo { fame = 1 };
        Release_RecruitData.Ins.UpdateRecruitRenownInfo(new() { gem = 3, stra = 30, material = 14 });
        Assert.True(Release_RecruitData.Ins.HasRenownRedPoint());
        Release_RecruitData.Ins.recruitRenownInfoMessageVo!.material = 15;
        Assert.False(Release_RecruitData.Ins.HasRenownRedPoint());
    }

    [Theory]
    [InlineData(4, "到8级有[5EA2FFFF]蓝[-]武将")]
    [InlineData(8, "到18级有[BC00F2FF]紫[-]武将")]
    [InlineData(49, "到50级有[dd3030]红[-]武将")]
    public void The_tavern_names_the_generals_that_come_next(int level, string line)
    {
        _player.Role = new Release_RoleMessageVo { level = level };
        Assert.Equal("好酒\n" + line, BRecruitManager.g_Ins.GetOpenGeneralTips());
    }

    [Fact]
    public void Of_a_chain_the_first_unclaimed_award_is_shown_or_the_last()
    {
        var data = Release_HandbookData.Ins;
        void Task(int id, float progress, int claimed) => data.dicTaskId_Vo[id] = new() { taskId = id, progress = progress, receiveProgress = claimed };
        (int, EHandbookAwardState, string)[] Shown() => [.. data.GetHandbookAwardVoList().Select(a => (a.id, a.eState, a.progress))];

        Task(1001, 2.5f, 0); // rounds to the even number
        Assert.Equal([(1001, EHandbookAwardState.Completed, "2/2"), (2001, EHandbookAwardState.NotCompolete, "0/1")], Shown());
        Task(1001, 2, 1);
        Task(1002, 2, 0);
        Assert.Equal((1002, EHandbookAwardState.NotCompolete, "2/3"), Shown()[0]);
        Task(1002, 3, 1);
        Assert.Equal((1002, EHandbookAwardState.Received, "3/3"), Shown()[0]);
        Assert.False(data.HasRedPoint());
    }

    [Fact]
    public void A_guard_is_paid_by_troops_command_and_hours()
    {
        var pay = new GuardPay(800, 23, 0.01f, new() { military = 5, prop_id1 = "1", prop_num1 = "1" });
        Assert.Equal((1104, 368, 10), (pay.Food(7200, 0.3f), pay.Experience(7200), pay.Merit(7200)));
        int[] durations = [7200, 14400, 28800];
        Assert.Equal([0, 1, 2, 3], new[] { 7199, 7200, 20000, 99999 }.Select(seconds => GuardPay.Reached(seconds, durations)));
    }
}
