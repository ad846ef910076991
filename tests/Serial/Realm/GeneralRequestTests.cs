using Engine;
using Game.Core;
using Game.General;
using Game.Item;
using Game.Login;
using Game.Strategics;
using Realm;
using Xunit;

/// <summary>Every request about generals, sent by the client's model and answered by a realm with the game's own tables.</summary>
public sealed class GeneralRequestTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("realm").FullName;
    readonly Player _player = new();
    readonly (Func<System.Net.IPAddress, int, CancellationToken, Task<Stream>>, HttpClient) _before = (Dialer.Dial, HttpManager.Client);
    readonly RealmHost _realm;

    static Release_GeneralData Data => Release_GeneralData.Ins;
    static Release_GeneralVo General(int slot) => Data.GetTeamGeneral(slot)!;

    public GeneralRequestTests()
    {
        DataMgr.g_Ins.Clear();
        MvcMgr.g_Ins.InitData();
        ReceiveMgr.g_Ins.Clear();
        ConnectMessageMgr.g_Ins.Init();
        ReceiveMgr.g_Ins.Init();
        var tables = Path.Combine(Checkout.Root, "content", "tables");
        foreach (var name in ACSVFilter.Ins.listConfig) Release_ConfigManager.g_Ins.Add(name, File.ReadAllBytes(Path.Combine(tables, name + ".csv")));
        _realm = RealmHost.Start(new RealmOptions { Folder = _folder, Tables = tables, Time = _player.Time, Stepped = true, Seed = 1 });
        _realm.PlugIn();
        DataMgr.g_Ins.Init();
        _realm.Command("create liubei 刘玄德 30");
        BSocketManager.Ins.ConnectLogin(_realm.Address);
        Ask(() => NetManager.Ins.SendSocket(new Release_LoginSendVo { username = "liubei", pwd = "liubei" }));
        var role = Release_LoginData.g_Ins.GetAllRoles()[0];
        BSocketManager.Ins.ConnectGame(_realm.Address);
        Ask(() => Release_RoleData.Ins.SendPlayerEnter(Release_LoginData.g_Ins.GetCurUser()!.userid, role.roleid, 1, role.serverId, role.serverId));
        Data.UpdateTeamFighting(false);
    }

    public void Dispose()
    {
        BSocketManager.Ins.Dispose();
        _realm.Dispose();
        ReceiveMgr.g_Ins.Clear();
        Release_ConfigManager.g_Ins.Reset();
        (Dialer.Dial, HttpManager.Client) = _before;
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    void Run(double seconds)
    {
        for (var left = seconds; left > 1e-6; left -= 0.04)
        {
            _player.Pass(Math.Min(left, 0.04));
            NetManager.Ins.Update();
            while (_realm.Step()) { }
        }
    }

    void Ask(Action send)
    {
        Run(0.2);
        send();
        Run(0.2);
    }

    [Fact]
    public void The_model_follows_every_answer()
    {
        string[] beginnings =
            ["give 2110100", "give 4010003", "give 1050102", "give 1030202 5", "give 1030101 50", "set coin 50000", "set gold 100", "luck good"];
        foreach (var command in beginnings) _realm.Command(command);
        foreach (var equip in (int[])[3010101, 3020901, 3030901, 3040901]) _realm.Command($"give {equip}");
        const int Caocao = 21101;
        var (first, power) = (General(0), Data.GetFighting());
        void Stronger(Action send)
        {
            Ask(send);
            Assert.True(Data.GetFighting() > power);
            power = Data.GetFighting();
        }

        Stronger(() => Data.SendGeneralUp(first.type));
        Assert.Equal(first.type * 100 + 1, first.id);
        Stronger(() => Data.SendGeneralEquipsAllIn(first.type));
        Stronger(() => Data.SendGeneralGemIn(first.type, 4010003));
        _realm.Command($"advance {first.type} 2");
        Stronger(() => Data.SendGeneralAddLoyals(first.type));
        Stronger(() => Release_StrategicsData.Ins.SendUpgradeStrategics(511));

        // Caocao takes his place and his things.
        var (transfer, worn) = (Release_OneKeyChangeEquipData.g_Ins, first.messageVo!.equipArr);
        Assert.DoesNotContain(0, worn);
        (transfer.generalVo_old, transfer.generalVo_new, transfer.showTips) = (first, Data.GetGeneral(Caocao), true);
        Stronger(transfer.SendOneKeyChangeEquip);
        Run(0.2);
        Assert.Equal((Caocao, false), (Data.GetTeamGeneralType(0), transfer.showTips));
        Assert.Equal((0, 4010003, worn[1]), (first.messageVo.gemId, General(0).messageVo!.gemId, General(0).messageVo!.equipArr[1]));
        Assert.Equal(-1, first.GetTeamIndex());

        Ask(() => Data.SendGeneralEquipOut(Caocao, worn[1]));
        Ask(() => Data.SendGeneralGemOut(Caocao));
        Assert.Equal((0, 0L), (General(0).messageVo!.gemId, General(0).messageVo!.equipArr[1]));
        Ask(() => Data.SendGeneralEquipIn(Caocao, worn[1]));
        Ask(() => Data.SendGeneralGrant(Caocao));
        Assert.Equal((worn[1], 2, 0), (General(0).messageVo!.equipArr[1], General(0).messageVo!.grantState, Release_ItemData.g_Ins.GetItemCount(1050102)));
        Ask(() => Data.SendGeneralGrantRelieve(Caocao));
        Assert.Equal((null, 0), (Data.GetGeneral(Caocao), Data.GetTeamGeneralType(0)));
        Assert.Equal((1, 50), (Release_ItemData.g_Ins.GetItemCount(1050102), Release_RoleData.Ins.curRoleMessageVo!.gold));

        _realm.Command("supply 60 1");
        Run(0.2);
        Assert.True(Data.IsGeneralSupplying());
        Ask(Data.SendGeneralGoldSupplement);
        Assert.False(Data.IsGeneralSupplying());
    }
}
