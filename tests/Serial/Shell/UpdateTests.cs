using System.IO.Compression;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;
using Client;
using Engine;
using Game.Mgr;
using Game.Tool;
using Pack;
using Pilot;
using Realm;
using SkiaSharp;
using Xunit;
using Label = Engine.Label;

/// <summary>An update of a table, a picture and the module, taken by clients that may be ended at any point of it.</summary>
public sealed class UpdateTests : IDisposable
{
    const string Old = "old|1|1", New = "new|2|2";

    readonly string _folder = Directory.CreateTempSubdirectory("update").FullName;
    readonly ECDsa _publisher = ECDsa.Create(ECCurve.NamedCurves.nistP256);

    public void Dispose() => Directory.Delete(_folder, true);

    string At(params string[] parts) => Path.Combine([_folder, .. parts]);

    /// <param name="number">The module's version and the picture's width.</param>
    /// <param name="signer">Who signs the module; the publisher if nobody else.</param>
    /// <param name="broken">Whether the module fails as soon as it starts.</param>
    string Package(string name, int number, ECDsa? signer = null, bool broken = false)
    {
        var resources = At(name, "AllRes");
        void Write(string path, byte[] bytes) => SafeFile.Write(Path.Combine(resources, path), bytes);
        var layouts = Path.Combine(House.Root, "content", "layouts");
        Write("ab/prefabs/ui/panel/p_rescheck.xml", File.ReadAllBytes(Path.Combine(layouts, "shell", "p_rescheck.xml")));
        foreach (var template in Directory.GetFiles(Path.Combine(layouts, "templates")))
            Write($"ab/prefabs/ui/templates/{Path.GetFileNameWithoutExtension(template)}.txt", File.ReadAllBytes(template));
        Write("ab/setting/appsettinginfo.txt", File.ReadAllBytes(Path.Combine(House.Root, "content", "settings", "appsettinginfo.json")));
        Write("ab/cfg/tips.txt", Encoding.UTF8.GetBytes(name));
        using var picture = SKImage.Create(new SKImageInfo(number, 1));
        using var png = picture.Encode();
        Write("ab/texture/bg/seal.png", png.ToArray());
        var bytes = ModuleOf(number, broken);
        Write("hotfix.zip", Release.Zip(("hotfix.dll", bytes), ("hotfix.sig", Encoding.ASCII.GetBytes(ModuleSignature.Sign(bytes, signer ?? _publisher)))));
        return resources;
    }

    /// <summary>A logic module whose entry only tells its version.</summary>
    static byte[] ModuleOf(int version, bool broken)
    {
        var assembly = new PersistedAssemblyBuilder(new AssemblyName("Game"), typeof(object).Assembly);
        var entry = assembly.DefineDynamicModule("Game").DefineType("HotFix_Project.HotGameEnter", TypeAttributes.Public | TypeAttributes.Class);
        var code = entry.DefineMethod("Version", MethodAttributes.Public | MethodAttributes.Static, typeof(int), []).GetILGenerator();
        code.Emit(OpCodes.Ldc_I4, version);
        code.Emit(OpCodes.Ret);
        if (broken) entry.DefineMethod("Awake", MethodAttributes.Public | MethodAttributes.Static, typeof(void), []).GetILGenerator().ThrowException(typeof(NotSupportedException));
        entry.CreateType();
        var file = new MemoryStream();
        assembly.Save(file);
        return file.ToArray();
    }

    /// <param name="operations">So many are carried out; then the client ends, or the disk refuses one.</param>
    string Play(string packaged, string data, RealmHost realm, int operations = int.MaxValue, bool refused = false, bool mobile = false, Func<string, bool>? asked = null)
    {
        var probe = new IsolatedContext("Serial.Tests").LoadFromAssemblyName(typeof(Probe).Assembly.GetName()).GetType(nameof(Probe))!;
        return probe.GetMethod(nameof(Probe.Play))!.CreateDelegate<Func<string, string, HttpMessageHandler, string, int, bool, bool, Func<string, bool>?, string>>()(
            packaged, data, realm.Http, _publisher.ExportSubjectPublicKeyInfoPem(), operations, refused, mobile, asked);
    }

    [Fact]
    public void A_client_that_is_ended_after_any_file_operation_starts_with_a_whole_version()
    {
        using var realm = RealmHost.Start(new RealmOptions { Folder = At("realm"), Tables = _folder, Stepped = true });
        var old = Package("old", 1);
        Release.WritePackaged(old, "1.0.0");
        Publish(old, "1.0.0");
        Assert.Equal(Old, Play(At("old"), At("installed"), realm));
        Publish(Package("new", 2), "1.0.1");

        Assert.Equal(New, Play(At("old"), At("mobile"), realm, mobile: true));

        // One client has the old version installed, the other starts for the first time.
        var points = Points(realm, At("installed")) + Points(realm, null);
        TestContext.Current.TestOutputHelper?.WriteLine($"{points} points tried");
        Assert.True(points > 40);
    }

    [Fact]
    public void Whatever_the_disk_refuses_once_the_update_is_installed_in_the_end()
    {
        using var realm = RealmHost.Start(new RealmOptions { Folder = At("realm"), Tables = _folder, Stepped = true });
        Release.WritePackaged(Package("old", 1), "1.0.0");
        Publish(Package("new", 2), "1.0.1");
        var questions = 0;
        for (var operations = 0; operations < 24; operations++)
            Assert.Equal((operations, New), (operations, Play(At("old"), At($"client{operations}"), realm, operations, refused: true, asked: _ => ++questions > 0)));
        Assert.InRange(questions, 10, 24);
    }

    [Fact]
    public async Task An_update_waits_for_who_looks_at_its_files()
    {
        using (var zip = ZipFile.Open(At("a.zip"), ZipArchiveMode.Create)) zip.CreateEntry("held").Open().Dispose();
        foreach (var step in (Action[])
        [
            () => Disk.Move(At("in/held"), At("new")), () => Disk.Move(At("a"), At("in/held")), () => Disk.Delete(At("in/held")),
            () => Disk.DeleteFolder(At("in")), () => ZipHelper.DecompressFromZlib(At("a.zip"), At("in"), out _),
        ])
        {
            Directory.CreateDirectory(At("in"));
            File.WriteAllText(At("a"), "");
            File.WriteAllText(At("in/held"), "old");
            Task taking;
            using (File.OpenRead(At("in/held")))
            {
                taking = Task.Run(step, TestContext.Current.CancellationToken);
                await Task.Delay(100, TestContext.Current.CancellationToken);
            }
            await taking;
            Assert.True(!File.Exists(At("in/held")) || File.ReadAllText(At("in/held")) == "");
        }
    }

    [Theory]
    [InlineData("assets/resources/ab/cfg/tips.assetbundle", 0)]
    [InlineData("assets/resources/ab/texture/bg/seal.assetbundle", 20)]
    [InlineData("hotfix.dll", -1)]
    public void What_the_disk_loses_of_an_update_comes_again(string name, int left)
    {
        using var realm = RealmHost.Start(new RealmOptions { Folder = At("realm"), Tables = _folder, Stepped = true });
        Release.WritePackaged(Package("old", 1), "1.0.0");
        Publish(Package("new", 2), "1.0.1");
        Assert.Equal(New, Play(At("old"), At("client"), realm));
        var file = At("client", "AllRes", name);
        Assert.True(File.Exists(file));
        if (left < 0) File.Delete(file);
        else File.WriteAllBytes(file, File.ReadAllBytes(file)[..left]);
        Assert.Equal(New, Play(At("old"), At("client"), realm));
    }

    [Theory]
    [InlineData("")]
    [InlineData("seal.png")]
    public void A_damaged_picture_of_an_update_is_fetched_again(string damaged)
    {
        using var realm = RealmHost.Start(new RealmOptions { Folder = At("realm"), Tables = _folder, Stepped = true });
        Release.WritePackaged(Package("old", 1), "1.0.0");
        Publish(Package("new", 2), "1.0.1");
        Assert.Equal(New, Play(At("old"), At("client"), realm));
        var file = At("client", "AllRes", "assets/resources/ab/texture/bg/seal.assetbundle");
        var bytes = File.ReadAllBytes(file);
        bytes.AsSpan(bytes.AsSpan().IndexOf(Encoding.ASCII.GetBytes(damaged)), 8).Clear();
        File.WriteAllBytes(file, bytes);
        Assert.NotEqual(New, Play(At("old"), At("client"), realm));
        Assert.Equal(New, Play(At("old"), At("client"), realm));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_module_that_a_stranger_signed_or_that_fails_at_once_makes_way_for_the_next_good_one(bool broken)
    {
        using var realm = RealmHost.Start(new RealmOptions { Folder = At("realm"), Tables = _folder, Stepped = true });
        Release.WritePackaged(Package("old", 1), "1.0.0");
        using var stranger = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        Publish(Package("new", 2, broken ? null : stranger, broken), "1.0.1");
        List<string> questions = [];
        Assert.Equal(New, Play(At("old"), At("client"), realm, asked: question =>
        {
            questions.Add(question);
            if (questions.Count > 1) Publish(Package("new", 2), "1.0.2");
            return questions.Count < 4;
        }));
        Assert.Equal(["获取不到版本信息", "获取不到版本信息"], questions);
    }

    void Publish(string resources, string version)
    {
        var served = At("realm", "res", "KMB", "Android", "com.threekingdoms.desktop", "AllRes");
        new Release(resources, version, Path.Combine(resources, "hotfix.zip")).Publish(served);
    }

    int Points(RealmHost realm, string? installed)
    {
        const int side = 8;
        var points = 0;
        Parallel.For(0, side, worker =>
        {
            for (var operations = worker; ; operations += side)
            {
                var data = At($"client{operations}{installed != null}");
                if (installed != null) Copy(installed, data);
                var ended = Play(At("old"), data, realm, operations);
                if (ended == New) return;
                Assert.Equal("ended", ended);
                Assert.Equal(New, Play(At("old"), data, realm));
                Interlocked.Increment(ref points);
            }
        });
        return points;
    }

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
            SafeFile.Write(Path.Combine(to, Path.GetRelativePath(from, file)), File.ReadAllBytes(file));
    }
}

/// <summary>Runs inside an isolated client: starts it, ends it after so many file operations, and tells what it found.</summary>
public static class Probe
{
    sealed class EndedException : Exception;

    public static string Play(string packaged, string data, HttpMessageHandler http, string publisher, int operations, bool refused, bool mobile, Func<string, bool>? asked)
    {
        var ended = false;
        (Folders.Packaged, Folders.Data) = (packaged, data);
        HttpManager.Client = new HttpClient(http, disposeHandler: false);
        ModuleSignature.Publisher = publisher;
        if (mobile) Network.Kind = NetworkKind.Mobile;
        foreach (var (key, value) in RealmHost.SettingsFor("127.0.0.1:9800")) AppSetting.Overrides[key] = value;
        (AppSetting.Overrides["v_HotUpdateMode"], AppSetting.Overrides["v_IsHotDLL"]) = ("true", "true");
        Disk.Starting = () =>
        {
            if (operations-- > 0 || refused && operations < -1) return;
            if (refused) throw new IOException("No space left on device");
            ended = true;
            throw new EndedException();
        };
        var clock = new ManualClock(DateTimeOffset.UnixEpoch);
        var window = Window.Headless();
        var host = new Host(window, clock);
        for (var frame = 0; frame < 3000 && !ended; frame++)
        {
            SpinWait.SpinUntil(static () => Background.Pending == 0);
            clock.Advance(TimeSpan.FromSeconds(1 / 30.0));
            host.Frame();
            if (ended) break;
            if (mobile && host.Interface?.Node.FindDeep("(GameObject)resupdate") is { ActiveSelf: true } offer)
            {
                var size = offer.FindDeep("(Label)lbl_info")!.GetComponent<Label>()!.Text;
                if (size is not ['文', '件', '大', '小', ':', >= '1', .., 'K', 'B']) return "no size is offered";
                offer.FindDeep("(Button)btn_ok")!.GetComponent<Button>()!.Clicked!();
                mobile = false;
            }
            if (host.Interface?.Node.FindDeep("(GameObject)go_popup") is { ActiveSelf: true } popup)
            {
                if (asked?.Invoke(popup.FindDeep("(Label)lbl_popup_content")!.GetComponent<Label>()!.Text) != true) return "asked";
                popup.FindDeep("(Button)btn_popup_ok")!.GetComponent<Button>()!.Clicked!();
            }
            if (DllMgr.g_Ins.GetHotGameEnterMethod("Version") is int version)
                return mobile ? "nobody asked" : $"{Text("ab/cfg/tips")}|{Width("ab/texture/bg/seal")}|{version}";
        }
        return ended ? "ended" : "never started";
    }

    static string Text(string path)
    {
        var text = "missing";
        AssetMgr.g_Ins.LoadTxt(path, asset => text = (asset as TextAsset)?.Text ?? text, false, false);
        return text;
    }

    static int Width(string path)
    {
        LazyImage? image = null;
        AssetMgr.g_Ins.LoadTexture2D(path, asset => image = asset as LazyImage, false, false);
        SpinWait.SpinUntil(() => image is not { Ready: false }, 60_000);
        return image?.Width ?? 0;
    }
}
