using System.Diagnostics;
using System.Text.Json;
using Engine;
using Game.Chat;
using Game.Item;
using Game.Login;
using Game.Rank;
using Microsoft.Data.Sqlite;
using Realm;
using Xunit;

public class RealmTests
{
    static PlayerEnterMessageVo Enter(RealmClient client, string account, string name)
    {
        Assert.Equal(0, client.Ask<Release_RegisterMessageVo>(new Release_RegisterSendVo { username = account, pwd = "secret1" }).ret);
        var login = client.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = account, pwd = "secret1" });
        var server = login.servers.Single(s => s.Recommend);
        var role = client.Ask<PlayerCreateMessageVo>(
            new PlayerCreateSendVo { userid = login.user!.userid, serverId = server.serverId, imageId = 2, rolename = name }).role!;
        return client.Ask<PlayerEnterMessageVo>(new PlayerEnterSendVo { userId = login.user.userid, roleId = role.roleid, serverId = server.serverId });
    }

    [Fact]
    public async Task A_new_player_comes_in_over_sockets_and_is_found_again_after_a_restart()
    {
        using var realm = new TestRealm(stepped: false);
        var info = JsonDocument.Parse(await HttpManager.Client.GetStringAsync(
            $"http://{realm.Host.Address}/login/version?channel=1&version=1.2.3&packageName=app", TestContext.Current.CancellationToken)).RootElement;
        Assert.Equal(0, info.GetProperty("ret").GetInt32());
        Assert.Equal("1.2.3", info.GetProperty("data").GetProperty("clientVersion").GetString());
        Assert.EndsWith("/", info.GetProperty("data").GetProperty("resUrl").GetString());

        using (var client = new RealmClient(realm.Host, socket: true))
        {
            var entered = Enter(client, "liubei", "刘玄德");
            Assert.Equal((0, -1, "刘玄德"), (entered.role!.camp, entered.role.manorCityId, entered.role.rolename));
            Assert.NotEqual(default, entered.curTime);
            Assert.NotNull(entered.recruitRenownInfo);

            var camp = client.Ask<Release_GetRecommendCampMessageVo>(new Release_GetRecommendCampSendVo()).recommendCamp;
            var chosen = client.Ask<Release_PlayerCampMessageVo>(new Release_PlayerCampSendVo { camp = camp });
            Assert.Equal(camp, chosen.res!.role!.camp);
            Assert.False(chosen.res.role.ContainFieldInfo("gold"));
            Assert.NotNull(client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).ei);
        }
        realm.Host.Command("stop");
        realm.Host.Command("start");
        using (var client = new RealmClient(realm.Host, socket: true))
        {
            var login = client.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = "liubei", pwd = "secret1" });
            Assert.Equal("刘玄德", Assert.Single(login.roles).rolename);
            Assert.Equal(login.roles[0].serverId.ToString(), login.user!.recentServerIndexArr);
        }
    }

    [Fact]
    public void Who_takes_the_recommended_camp_gets_its_gift_though_others_joined_it_meanwhile()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using RealmClient slow = new(realm.Host), quick = new(realm.Host);
        Enter(slow, "liubei", "刘玄德");
        Enter(quick, "caocao", "曹孟德");
        static int Recommended(RealmClient client) => client.Ask<Release_GetRecommendCampMessageVo>(new Release_GetRecommendCampSendVo()).recommendCamp;
        var camp = Recommended(slow);
        for (var i = 0; Recommended(quick) == camp; i++) realm.Host.Command($"create member{i} 部众{i} 1 {camp}");
        Assert.True(slow.Ask<Release_PlayerCampMessageVo>(new Release_PlayerCampSendVo { camp = camp, isRandom = true }).res!.role!.ContainFieldInfo("gold"));
    }

    [Fact]
    public void A_new_lord_may_bear_the_name_of_an_invented_one_who_takes_another_but_not_that_of_a_player()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using RealmClient first = new(realm.Host), second = new(realm.Host);
        Enter(first, "liubei", "刘玄德");
        Release_RankMessageVo Foremost() => first.Ask<Release_GetRankRespMessageVo>(new Release_GetRankReqSendVo { type = 1, start = 0, end = 0 }).ranklist[0];
        var bearer = Foremost();
        Assert.Equal(bearer.name, Enter(second, "caocao", bearer.name).role!.rolename);
        Assert.Equal(bearer.roleid, Foremost().roleid);
        Assert.NotEqual(bearer.name, Foremost().name);

        first.Ask<Release_RegisterMessageVo>(new Release_RegisterSendVo { username = "sunquan", pwd = "secret1" });
        var login = first.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = "sunquan", pwd = "secret1" });
        Assert.Equal(Codes.NameTaken, first.Refusal(
            new PlayerCreateSendVo { userid = login.user!.userid, serverId = login.servers.Single(s => s.Recommend).serverId, imageId = 2, rolename = "刘玄德" }));
    }

    [Fact]
    public void A_request_is_refused_with_a_code_and_never_left_unanswered()
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        Enter(client, "caocao", "曹孟德");
        int Code(Release_BaseSendVo request)
        {
            client.Send(request);
            return client.Receive()!.Value.Message!.ret;
        }
        Assert.Equal(Codes.NotAvailable, Code(new PlayerLightningReqSendVo()));
        Assert.Equal(Codes.WrongPassword, Code(new Release_LoginSendVo { username = "caocao", pwd = "secret2" }));
        Assert.Equal(Codes.AccountTaken, Code(new Release_RegisterSendVo { username = "caocao", pwd = "x" }));
        Assert.Equal(Codes.BadAccount, Code(new Release_RegisterSendVo { username = "Channel:7", pwd = "x" }));
        Assert.Equal(Codes.NotFound, Code(new PlayerEnterSendVo { userId = 1, roleId = 100001 }));
        Assert.Equal(Codes.BadRequest, Code(new Release_PlayerCampSendVo { camp = 9 }));
    }

    [Fact]
    public void A_role_is_played_in_one_place_and_a_connection_plays_one_role()
    {
        using var realm = new TestRealm();
        using RealmClient here = new(realm.Host), there = new(realm.Host), chat = new(realm.Host);
        here.Enter("zhaoyun", "赵子龙", 20, 2);
        var hero = here.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = "zhaoyun", pwd = "zhaoyun" }).roles[0].roleid;

        // The chat server takes his word for who he is, so being there is worth nothing elsewhere.
        Assert.Equal(0, chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { roleId = hero }).ret);
        Assert.Equal(Codes.NotEntered, chat.Refusal(new Release_PlayerDataReqSendVo()));

        var login = there.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = "zhaoyun", pwd = "zhaoyun" });
        Assert.Equal(0, there.Ask<PlayerEnterMessageVo>(new PlayerEnterSendVo { userId = login.user!.userid, roleId = hero }).ret);
        Assert.Equal(Codes.PlaysElsewhere, here.Next<Release_GateNotfiyMessageVo>().ret);
        Assert.Null(here.Receive());
        Assert.Equal(Codes.NotEntered, chat.Refusal(new Release_SendChatSendVo { chatType = 1, sendText = "在否" }));

        there.Enter("machao", "马孟起", 20, 2);
        Assert.Matches("赵子龙 level 20 camp 2\n.*马孟起 level 20 camp 2 online", realm.Host.Command("who"));
    }

    [Fact]
    public void A_guest_is_known_by_his_password_or_his_device_and_begins_anew_in_a_new_world()
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        Release_LoginSendVo Login(int visitor, string password = "P1", string device = "his") =>
            new() { username = "A63933734503741", pwd = password, visitor = visitor, imei = device };
        Assert.Equal(Codes.WrongPassword, client.Refusal(Login(0)));
        Assert.Equal(1, client.Ask<Release_LoginMessageVo>(Login(1)).user!.visitor);
        var guest = client.Ask<Release_LoginMessageVo>(Login(1, device: "new")).user!.userid;
        Assert.Equal(guest, client.Ask<Release_LoginMessageVo>(Login(1, "")).user!.userid);
        Assert.Equal(Codes.WrongPassword, client.Refusal(Login(0, "")));
        Assert.Equal(Codes.WrongPassword, client.Refusal(Login(1, "P2", "new")));
        Assert.Equal(Codes.WrongPassword, client.Refusal(new Release_LoginSendVo { username = "channel:7", pwd = "x", visitor = 1 }));
    }

    [Fact]
    public void Who_has_registered_is_known_whatever_happens_next_and_a_full_disk_leaves_nothing_half_made()
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        Release_RegisterSendVo Register(string name, int visitor = 0) => new() { username = name, pwd = "secret1", visitor = visitor, imei = "his" };
        Release_LoginSendVo Login(string name, int visitor = 0) => new() { username = name, pwd = "secret1", visitor = visitor, imei = "his" };
        var guest = client.Ask<Release_RegisterMessageVo>(Register("A63933734503741", 1)).userid;
        var server = client.Ask<Release_LoginMessageVo>(Login("A63933734503741", 1)).servers.Single(s => s.Recommend).serverId;
        var role = client.Ask<PlayerCreateMessageVo>(new PlayerCreateSendVo { userid = guest, serverId = server, imageId = 2, rolename = "刘玄德" }).role!.roleid;

        realm.FillDisk();
        Assert.Equal(Codes.NotKept, client.Refusal(Register("liubei")));
        Assert.Equal(Codes.WrongPassword, client.Refusal(Login("liubei")));
        Assert.Equal(role, Assert.Single(client.Ask<Release_LoginMessageVo>(Login("A63933734503741", 1)).roles).roleid);

        realm.FillDisk(false);
        var account = client.Ask<Release_RegisterMessageVo>(Register("liubei")).userid;
        using var killed = realm.Killed();
        using var later = new RealmClient(killed);
        var login = later.Ask<Release_LoginMessageVo>(Login("liubei"));
        Assert.Equal((account, role), (login.user!.userid, Assert.Single(login.roles).roleid));
    }

    [Fact]
    public void Who_registers_goes_on_as_the_guest_he_was_last_and_nobody_as_one_he_had_forgotten()
    {
        using var realm = new TestRealm();
        Play("A1", "旧游客", 1);
        var last = Play("A2", "新游客", 1);
        Assert.Equal(last, Play("luxingzhe", "", 0));
        Assert.Equal(0, Play("liubei", "", 0));

        long Play(string account, string name, int visitor)
        {
            realm.Pass(TimeSpan.FromMinutes(1));
            using var client = new RealmClient(realm.Host);
            var id = client.Ask<Release_RegisterMessageVo>(new Release_RegisterSendVo { username = account, pwd = "secret1", visitor = visitor, imei = "his" }).userid;
            if (visitor == 0)
                return client.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = account, pwd = "secret1", imei = "his" }).roles.SingleOrDefault()?.roleid ?? 0;
            var role = client.Ask<PlayerCreateMessageVo>(new PlayerCreateSendVo { userid = id, serverId = 1, imageId = 2, rolename = name }).role!.roleid;
            client.Ask<PlayerEnterMessageVo>(new PlayerEnterSendVo { userId = id, roleId = role });
            return role;
        }
    }

    [Fact]
    public void Only_who_logged_in_finds_the_way_to_his_chat()
    {
        using var realm = new TestRealm(stepped: false);
        using var client = new RealmClient(realm.Host, socket: true);
        realm.Host.Command("create liubei 刘玄德 20 2");
        realm.Host.Command("create guanyu 关云长 20 2");
        var hero = client.Enter("liubei").role!.roleid;
        string Door(string account) => client.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = account, pwd = account }).servers[0].chatAddress;
        var me = new BChatUserInfoSendVo { roleId = hero };

        using (var publicly = new RealmClient(realm.Host, socket: true)) Assert.Equal(Codes.NotEntered, publicly.Refusal(me));
        using (var elsewhere = new RealmClient(realm.Host, socket: true, Door("guanyu"))) Assert.Equal(Codes.NotEntered, elsewhere.Refusal(me));
        var door = Door("liubei");
        for (var visit = 0; visit < 2; visit++)
        {
            using var chat = new RealmClient(realm.Host, socket: true, door);
            Assert.Equal(0, chat.Ask<BChatUserInfoMessageVo>(me).ret);
            using var second = new RealmClient(realm.Host, socket: true, door);
            Assert.Null(second.Receive());
        }
    }

    [Fact]
    public void Another_user_of_the_computer_does_not_get_into_the_chat_first()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess, "only root can be somebody else");
        using var realm = new TestRealm(stepped: false);
        using var client = new RealmClient(realm.Host, socket: true);
        realm.Host.Command("create liubei 刘玄德 20 2");
        var hero = client.Enter("liubei").role!.roleid;
        var door = client.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = "liubei", pwd = "liubei" }).servers[0].chatAddress;
        using var stranger = Process.Start("setpriv", ["--reuid=65534", "bash", "-c", $"exec 3<>/dev/tcp/{door.Replace(':', '/')} && cat <&3"]);
        Assert.True(stranger.WaitForExit(TimeSpan.FromSeconds(30)), "he stays inside");
        using var chat = new RealmClient(realm.Host, socket: true, door);
        Assert.Equal(0, chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { roleId = hero }).ret);
    }

    [Fact]
    public void The_client_is_told_what_changed_and_nothing_else()
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        Enter(client, "sunquan", "孙仲谋");

        realm.Host.Command("take 1000001 500");
        realm.Pass(TimeSpan.FromSeconds(1));
        var push = client.Next<Release_RoleDataPushMsgMessageVo>().role!;
        Assert.True(push.ContainFieldInfo("gold"));
        Assert.Equal(0, push.gold);
        Assert.Single(push.lists);

        // 100 lead to the second level, whose reward is 5 gold and 2 wine.
        realm.Host.Command("give 1000006 130");
        realm.Pass(TimeSpan.FromSeconds(1));
        var resource = client.Next<Release_PushResourceMessageVo>().resource!;
        Assert.Equal((2, 30, 5), (resource.role!.level, resource.role.exp, resource.role.gold));
        Assert.Equal((1010101, 2), (resource.items[0].itemid, resource.items[0].itemNum));
        Assert.Equal("孙仲谋 got 8", realm.Host.Command("give 1010101 20"));
    }

    [Fact]
    public void A_memory_that_cant_be_read_is_set_aside()
    {
        using var realm = new TestRealm();
        void Damage(Action<string> damage)
        {
            realm.Host.Command("stop");
            damage(Path.Combine(realm.Folder, "realm.db"));
            realm.Host.Command("start");
        }
        realm.Host.Command("create zhangfei 张翼德 9");
        Damage(file =>
        {
            using var db = new SqliteConnection($"Data Source={file};Pooling=false");
            db.Open();
            using var change = db.CreateCommand();
            change.CommandText = "UPDATE documents SET json = '[]' WHERE name = 'Login.Account'";
            Assert.Equal(1, change.ExecuteNonQuery());
        });
        Assert.Contains("张翼德 level 9", realm.Host.Command("who"));
        realm.Host.Command("account zhangfei zhangfei");

        Damage(file =>
        {
            const int page = 4096, leaf = 10;
            var bytes = File.ReadAllBytes(file);
            bytes.AsSpan(Enumerable.Range(1, bytes.Length / page - 1).First(i => bytes[i * page] == leaf) * page, page).Clear();
            File.WriteAllBytes(file, bytes);
        });
        Assert.True(File.Exists(Path.Combine(realm.Folder, "realm.db.broken")));
        Assert.Contains("张翼德 level 9", realm.Host.Command("who"));

        Damage(file => File.WriteAllBytes(file, new byte[5000]));
        Assert.Contains("张翼德 level 9", realm.Host.Command("who"));
        Assert.True(File.Exists(Path.Combine(realm.Folder, "realm.db.broken2")));
    }

    sealed class Note { public int Day; public string Text = new('x', 300); }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 0)]
    [InlineData(0, 4)]
    [InlineData(1000, 0)]
    public void What_damage_takes_is_as_it_was_at_the_last_start(int cut, int blank)
    {
        const int page = 4096, leaf = 10, owners = 600;
        var folder = Directory.CreateTempSubdirectory("store");
        var file = Path.Combine(folder.FullName, "realm.db");
        var random = new Random(1);
        var all = Enumerable.Range(1, owners).Select(static i => i % 20 == 0 ? (long)i << 53 : i).ToArray(); // accounts and roles
        random.Shuffle(all);
        foreach (var day in (int[])[1, 2])
        {
            using var store = new Store(file);
            foreach (var owner in all) store.Get<Note>(owner).Day = day;
        }
        var bytes = File.ReadAllBytes(file);
        var leaves = Enumerable.Range(1, bytes.Length / page - 1).Where(i => bytes[i * page] == leaf).ToArray();
        foreach (var i in random.GetItems(leaves, blank)) bytes.AsSpan(i * page, page).Clear();
        File.WriteAllBytes(file, bytes[..Math.Max(page, bytes.Length - cut * page)]);

        List<int> Days()
        {
            using var store = new Store(file);
            Assert.True(store.WasDamaged);
            return [.. store.All<Note>().Select(static note => note.Value.Day)];
        }
        var days = Days();
        Assert.Equal(owners, days.Count);
        Assert.InRange(days.Count(static day => day == 2), cut < 1000 ? owners * 3 / 4 : 0, owners - 1);

        // The program was killed after it had set the damaged file aside.
        File.Move(file, file + ".saved");
        File.WriteAllBytes(file + "-wal", bytes[..page]);
        Assert.Equal(days, Days());
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Who_played_before_there_was_renown_begins_it_like_everybody()
    {
        using var realm = new TestRealm();
        realm.Host.Command("create zhangfei 张翼德 9");
        realm.Host.Command("set fame 0");
        realm.Host.Command("stop");
        realm.Host.Command("start");
        using var client = new RealmClient(realm.Host);
        Assert.Equal(1, client.Enter("zhangfei").role!.fame);
    }

    [Fact]
    public void A_realm_that_couldnt_open_opens_once_the_reason_is_gone()
    {
        using var realm = new TestRealm();
        realm.Host.Command("stop");
        var address = Path.Combine(realm.Folder, "address");
        File.Delete(address);
        Directory.CreateDirectory(address);
        Assert.ThrowsAny<SystemException>(() => realm.Host.Command("start"));
        Directory.Delete(address);
        realm.Host.Command("start");
        Assert.True(realm.Host.IsOpen);
    }

    [Fact]
    public void A_refused_request_leaves_everything_as_it_was()
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        Enter(client, "zhouyu", "周公瑾");
        realm.Host.Command("give 1010101 10");
        realm.Host.Command("set gold 30");
        realm.Pass(TimeSpan.FromSeconds(2));
        // The wine is paid for before it turns out that there is no room for it.
        client.Send(new Release_BuyReqSendVo { id = 1010101, count = 1 });
        realm.Host.Command("set coin 1");
        Release_BaseMessageVo message;
        while ((message = client.Receive()!.Value.Message!).ret == 0) { }
        Assert.Equal(Codes.Full, message.ret);
        Assert.Equal(["coin"], client.Next<Release_RoleDataPushMsgMessageVo>().role!.lists.Select(f => f.fieldInfo.Name));
    }

    [Fact]
    public void People_grow_while_the_realm_is_closed_and_midnight_tells_the_players()
    {
        using var realm = new TestRealm();
        int LevelOf(RealmClient client, long role) =>
            client.Ask<Release_GetRoleDetailMessageVo>(new Release_GetRoleDetailSendVo { roleid = role }).detail!.level;
        const long Somebody = 100005;
        int before;
        using (var client = new RealmClient(realm.Host))
        {
            Enter(client, "zhugeliang", "诸葛孔明");
            before = LevelOf(client, Somebody);
        }
        realm.Host.Command("stop");
        Assert.Throws<IOException>(() => new RealmClient(realm.Host));
        realm.Clock.Advance(TimeSpan.FromDays(6));
        realm.Host.Command("start");
        using (var client = new RealmClient(realm.Host))
        {
            var entered = Enter(client, "pangtong", "庞士元");
            Assert.InRange(LevelOf(client, Somebody), before + 1, before + 10);
            realm.Host.Command("set worldLevel 1");
            realm.Host.Command("clock 2026-05-18 23:59:59");
            Assert.Equal(1, client.Next<Release_RoleDataPushMsgMessageVo>().role!.worldLevel);
            realm.Pass(TimeSpan.FromSeconds(2));
            Assert.Equal(entered.role!.worldLevel, client.Next<Release_RoleDataPushMsgMessageVo>().role!.worldLevel);
        }
    }

    [Fact]
    public void Time_goes_on_when_the_machines_clock_is_set_back_and_follows_summer_without_a_leap()
    {
        static TimeZoneInfo.TransitionTime On(int month) => TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), month, 13);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), On(5), On(10));
        var here = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.Zero, "here", "here", "summer", [summer]);
        var machine = new ManualClock(new(2026, 5, 12, 12, 0, 0, TimeSpan.Zero), here);
        var clock = new Clock(machine);
        var began = clock.Now;
        machine.SetDate(machine.GetUtcNow().AddHours(-5));
        Assert.Equal(began, clock.Now);
        DateTime In(int minutes)
        {
            machine.Advance(TimeSpan.FromMinutes(minutes));
            return clock.Now;
        }
        Assert.Equal(began.AddMinutes(839), In(839)); // a minute before two
        Assert.Equal(began.AddMinutes(850), In(10));
        Assert.Equal(began.AddHours(25), In(591));
    }

    [Fact]
    public void A_realm_wakes_up_no_earlier_than_it_fell_asleep()
    {
        using var realm = new TestRealm();
        realm.Pass(TimeSpan.FromMinutes(2));
        realm.Host.Dispose();
        var asleep = realm.Clock.GetUtcNow().DateTime;
        using var again = RealmHost.Start(new RealmOptions
        {
            Folder = realm.Folder, Tables = Path.Combine(realm.Folder, "tables"), Fields = Path.Combine(ContentTables.Root, "content", "maps", "fields"),
            Time = new ManualClock(new(asleep.AddDays(-40), TimeSpan.Zero)), Stepped = true,
        });
        Assert.InRange(DateTime.Parse(again.Command("clock"), System.Globalization.CultureInfo.InvariantCulture), asleep.AddMinutes(-2), asleep.AddDays(1));
    }

    [Theory]
    [InlineData("fault close", 0)]
    [InlineData("fault half", 0)]
    [InlineData("fault drop", 1)]
    [InlineData("fault delay 3000", 2)]
    [InlineData("fault error 30105", 2)]
    public void Faults_come_on_demand_and_once(string fault, int answers)
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        realm.Host.Command(fault);
        client.Send(new Release_ServerReq());
        realm.Pass(TimeSpan.FromSeconds(4));
        if (answers == 0) Assert.Null(client.Receive());
        else client.Send(new Release_ServerReq());
        for (var i = 0; i < answers; i++)
        {
            var (number, message) = client.Receive()!.Value;
            Assert.Equal(100008, number);
            Assert.Equal(fault.EndsWith("30105") && i == 0 ? 30105 : 0, message!.ret);
        }
    }

    [Fact]
    public void Mutated_requests_never_end_a_connection_and_an_oversized_frame_does()
    {
        using var realm = new TestRealm();
        using var client = new RealmClient(realm.Host);
        Enter(client, "simayi", "司马仲达");
        byte[][] seeds =
        [
            client.Body(new Release_ServerReq { packageName = "app", versionName = "1.0.0" }),
            client.Body(new Release_PlayerCampSendVo { camp = 2, isRandom = true }),
            client.Body(new Release_GetRoleDetailSendVo { roleid = 100001, serverid = 1 }),
            client.Body(new PlayerCreateSendVo { userid = long.MaxValue, rolename = "仲达", imei = "device" }),
        ];
        var random = new Random(3);
        for (var i = 0; i < 100_000; i++)
        {
            var body = (byte[])seeds[i % seeds.Length].Clone();
            for (var changes = random.Next(1, 5); changes > 0; changes--) body[random.Next(body.Length)] = (byte)random.Next(256);
            client.SendBody(random.Next(8) == 0 ? body[..random.Next(body.Length)] : body);
            if (i % 1000 == 0) Assert.Equal(0, client.Ask<Release_HeartBeatMessageVo>(new Release_HeartBeatSendVo()).ret);
        }
        client.SendRaw([0x7F, 0xFF, 0xFF, 0xFF, 0]);
        while (client.Receive() != null) { }
    }

    [Theory]
    [InlineData("web none", "login/version?version=1.2.3", "\"clientVersion\":\"1.2.3\"")]
    [InlineData("web refused", "login/version?", "10014")]
    [InlineData("web broken", "login/version?", "500")]
    [InlineData("web newer", "login/version?version=1.2.3", "99.9.9")]
    [InlineData("web review", "login/version?", "\"type\":1")]
    [InlineData("web none", "res/KMB/Android/app/AllRes/ver.txt", "7")]
    [InlineData("web none", "res/%2e%2e/realm.db", "404")]
    public async Task The_web_side_answers_as_the_operator_wants(string command, string path, string expected)
    {
        using var realm = new TestRealm();
        realm.Publish("KMB/Android/app/AllRes/ver.txt", "7");
        realm.Host.Command(command);
        using var http = new HttpClient(realm.Host.Http, disposeHandler: false);
        var reply = await http.GetAsync($"http://{realm.Host.Address}/{path}", TestContext.Current.CancellationToken);
        var said = reply.IsSuccessStatusCode ? await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken) : $"{(int)reply.StatusCode}";
        Assert.Contains(expected, said);
    }
}
