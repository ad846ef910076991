using Engine;
using Game.Login;
using Xunit;

/// <summary>What a role may open and pay for, by the game's own tables.</summary>
public sealed class GateTests : IDisposable
{
    static readonly DateTime Now = new(2026, 12, 20, 12, 0, 0);

    const int Gold = 1000001, Silver = 1000002, Vip = 1900008;

    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();
    readonly Release_RoleMessageVo _role = new() { roleid = 7, level = 100, worldLevel = 100, gold = 50, coin = 50, vipLevel = 3 };

    static MediatorMgr Screens => MediatorMgr.g_Ins;
    static Release_PopInfoMediator Question => Screens.GetBaseMediator<Release_PopInfoMediator>()!;

    public GateTests()
    {
        _player.Role = _role;
        TimeSystemMgr.g_Ins.SetServerTime(Now);
    }

    public void Dispose()
    {
        _rehearsal.Dispose();
        _player.Dispose();
    }

    [Theory]
    [InlineData("Release_EquipMediator", 802, 0)]
    [InlineData("Release_GemMediator", 801, 0)]
    [InlineData("Release_StrategicsMediator", 803, 0)]
    [InlineData("Release_FiefBuildingMediator", 2014, 0)]
    [InlineData("Release_SacrificeMediator", 118, 0)]
    [InlineData("Release_GuardMediator", 3302, 6)]
    [InlineData("Release_ConquerMediator", 0, 1)]
    public void A_screen_opens_with_the_role_the_world_and_the_days(string screen, int levelConstant, int dayRow)
    {
        var level = (int)CurConfigManager.g_Ins.GetCurConfigValue(levelConstant);
        var days = Release_ConfigManager.g_Ins.Get<Game.Assistant.Release_SysOpenDayConfigVo>(dayRow)?.openday ?? 0;
        void OpenFor(int day) => Release_RoleData.Ins.curServerMessageVo = new() { openTime = Now.AddDays(1 - day) };

        _role.level = level;
        OpenFor(days);
        Assert.True(Screens.IsSystemOpen(screen, false));
        OpenFor(Math.Max(0, days - 1));
        Assert.Equal(days == 0, Screens.IsSystemOpen(screen, false));
        OpenFor(days);
        _role.level = level - 1;
        Assert.False(Screens.IsSystemOpen(screen, false));
        _player.Role = null;
        Assert.False(Screens.IsSystemOpen(screen, false));
    }

    [Theory]
    [InlineData(Gold, 50, false, false, "paid")]
    [InlineData(Gold, 50, true, false, "asked")]
    [InlineData(Gold, 50, true, true, "paid")]
    [InlineData(Gold, 51, true, true, "asked")]
    [InlineData(Silver, 50, true, false, "paid")]
    [InlineData(Silver, 51, false, false, "asked")]
    [InlineData(Vip, 3, true, false, "paid")]
    [InlineData(Vip, 4, false, false, "")]
    public void Who_spends_is_asked_first_unless_he_wants_no_questions(int item, int price, bool confirm, bool muted, string outcome)
    {
        Release_LocalDataMgr.g_Ins.SetOtherConsumeMute(muted);
        var paid = false;
        Screens.CheckConsumeItemIsEnough(() => paid = true, item, price, confirm, "花费元宝？");
        Assert.Equal(outcome, paid ? "paid" : Question.IsOpen ? "asked" : "");
        if (outcome != "asked") return;
        var lacks = price > 50;
        Assert.Equal(lacks, ((Release_Label)Question.GetCom("(Label)lbl_content")!).Text.Contains($"需要{price}\n"));
        Question.ClickSureDelegate(null);
        Assert.Equal(!lacks, paid);
    }
}
