using Game.Activity;
using Xunit;

public sealed class FirstRechargeTests : IDisposable
{
    static readonly DateTime s_bought = new(2026, 3, 5, 10, 0, 0);

    readonly Player _player = new();
    readonly List<string> _told = [];

    static Release_FirstRechargeOtherData Data => Release_FirstRechargeOtherData.Ins;

    public FirstRechargeTests()
    {
        _player.Table("act_first", "id,requirement,props1,number1,props2,number2", "int,string,string,string,string,string",
            "10001,1;1;2;2;2,11;0;13;14;15,1;2;3;4;5,21;22;0;0;25,6;7;0;0;8");
        _player.Add(new Release_FirstRechargeOtherData());
        Data.UpdateAllFirstRechargeOtherDelegate = () => _told.Add("all");
        Data.UpdateOneFirstRechargeOtherDelegate = () => _told.Add("one");
    }

    public void Dispose()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    static void Tell(int stage, params float[] progress) => Data.UpdateFirstRechargeOther(new()
    {
        stage = stage, taskList = [.. progress.Select((p, i) => new Release_TaskMessageVo { taskId = i + 1, progress = p, execTime = s_bought })],
    });

    [Fact]
    public void A_stage_takes_the_place_of_the_one_before_it_and_never_of_a_later_one()
    {
        Tell(2, 0, 0, 0);
        Assert.Equal([s_bought, s_bought, s_bought], Data.GetList.Select(day => day.messageVo!.execTime));
        Tell(1, 1);
        Assert.False(Data.IsShowRedPoint);
        Tell(2, 1, -1, -1, -1);
        Assert.True(Data.IsShowRedPoint);
        Assert.Equal([s_bought, new(2026, 3, 5, 23, 59, 59), new(2026, 3, 6, 23, 59, 59)], Data.GetList.Select(day => day.messageVo!.execTime));
        Assert.Equal(["all", "one"], _told);
    }

    [Fact]
    public void A_day_has_the_rewards_of_its_place_in_the_stage()
    {
        Tell(2, 0, 0, 0, 0);
        Assert.Equal([(13, 3), (14, 4), (15, 5), (25, 8)], Data.GetList.SelectMany(day => day.rewardConfigVo.ids.Zip(day.rewardConfigVo.nums)));
    }

    [Fact]
    public void Without_days_the_offer_has_ended_until_the_next_connection()
    {
        Tell(1, 0);
        Tell(3);
        Tell(4, 0);
        Assert.Null(Data.curFirstRechargeOtherMessageVo);
        Data.Reset();
        Tell(4, 0);
        Assert.Equal(4, Data.curFirstRechargeOtherMessageVo!.state);
    }
}
