using System.Net;
using Client;
using Engine;
using Pack;
using Xunit;

public sealed class LocalRealmTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("windows").FullName;
    readonly (string, string, IWebProxy) _before = (Folders.Packaged, Folders.Data, HttpClient.DefaultProxy);

    public LocalRealmTests()
    {
        (Folders.Packaged, Folders.Data) = (Path.Combine(_folder, "packaged"), Path.Combine(_folder, "data"));
        var settings = File.ReadAllBytes(Path.Combine(House.Root, "content/settings/appsettinginfo.json"));
        SafeFile.Write(Path.Combine(Folders.Packaged, "AllRes/ab/setting/appsettinginfo.txt"), settings);
    }

    public void Dispose()
    {
        AppSetting.Overrides.Clear();
        (Folders.Packaged, Folders.Data, HttpClient.DefaultProxy) = _before;
        Directory.Delete(_folder, true);
    }

    [Fact(Timeout = 120_000)]
    public async Task Windows_that_are_started_at_once_share_a_world()
    {
        using LocalRealm one = new(), other = new();
        foreach (var window in (LocalRealm[])[one, other]) window.Join(needed: false);
        var addresses = new List<string>();
        foreach (var window in (LocalRealm[])[one, other])
        {
            AppSetting.Overrides.Clear();
            await Task.Run(() => window.Join(), TestContext.Current.CancellationToken);
            addresses.Add(AppSetting.Overrides["v_ServerPortIp"]);
        }
        Assert.Equal(addresses[0], addresses[1]);
    }

    [Fact(Timeout = 120_000)]
    public async Task The_second_window_keeps_the_world_open_when_the_first_one_closes()
    {
        var first = new LocalRealm();
        first.Join();
        var address = AppSetting.Overrides["v_ServerPortIp"];
        using var second = new LocalRealm();
        second.Join();
        Assert.Equal(address, AppSetting.Overrides["v_ServerPortIp"]);

        AppSetting.Overrides.Clear();
        first.Dispose();
        while (AppSetting.Overrides.Count == 0)
        {
            second.Join();
            await Task.Delay(20, TestContext.Current.CancellationToken);
        }
        address = AppSetting.Overrides["v_ServerPortIp"];
        HttpClient.DefaultProxy = new WebProxy("http://proxy.invalid"); // it may know nothing of this machine
        using var reply = await HttpManager.Client.GetAsync($"http://127.0.0.1{address}/", TestContext.Current.CancellationToken);
        Assert.Equal(HttpStatusCode.NotFound, reply.StatusCode);
    }

    [Fact]
    public void A_world_that_cant_be_opened_says_why()
    {
        Directory.CreateDirectory(Path.Combine(Folders.Data, "realm", "realm.db")); // no file that anybody could read
        using var realm = new LocalRealm();
        realm.Join();
        Assert.Contains("unable to open", realm.Trouble);
    }

    [Fact]
    public void A_full_disk_behind_the_console_ends_nothing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "there is no such device");
        var before = Console.Out;
        using var full = new StreamWriter(new FileStream("/dev/full", FileMode.Open, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0));
        full.AutoFlush = true;
        Console.SetOut(full);
        try
        {
            Assert.Throws<IOException>(() => Console.Out.WriteLine("it is full"));
            Log.ToConsole("the game goes on", error: false);
        }
        finally { Console.SetOut(before); }
    }
}
