using Engine;
using Game.Mgr;
using Game.Tool;
using Xunit;

public sealed class AssetTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("assets").FullName;
    readonly (string Packaged, string Data) _before = (Folders.Packaged, Folders.Data);
    readonly List<string> _got = [];

    public AssetTests()
    {
        (Folders.Packaged, Folders.Data) = (Path.Combine(_folder, "packaged"), Path.Combine(_folder, "data"));
        for (var i = 0; i < 7; i++) SafeFile.Write(PathHelper.PathCombineStream($"ab/cfg/t{i}.txt"), [(byte)('0' + i)]);
        AssetMgr.g_Ins.CleanAssetPool();
    }

    public void Dispose()
    {
        AssetMgr.g_Ins.CleanAssetPool();
        (Folders.Packaged, Folders.Data) = _before;
        Directory.Delete(_folder, true);
    }

    void Ask(int number, bool async) => AssetMgr.g_Ins.LoadTxt($"ab/cfg/t{number}", asset => _got.Add((asset as TextAsset)?.Text ?? "nothing"), async, false);

    static void Frame()
    {
        SpinWait.SpinUntil(static () => Background.Pending == 0);
        Stage.Current.Routines.Update(0.03f);
        EnterFrameHelper.DoUpdate();
    }

    [Fact]
    public void Four_loads_run_at_a_time_and_everyone_gets_an_answer()
    {
        for (var i = 0; i < 8; i++) Ask(i, async: true); // the last is missing
        List<int> perFrame = [];
        for (var frame = 0; frame < 8; frame++)
        {
            var before = _got.Count;
            Frame();
            perFrame.Add(_got.Count - before);
        }
        Assert.Equal([4, 4], perFrame.Where(n => n > 0));
        Assert.Equal(["0", "1", "2", "3", "4", "5", "6", "nothing"], _got);
    }

    [Fact]
    public void A_synchronous_load_is_there_when_the_call_returns_even_inside_another()
    {
        AssetMgr.g_Ins.LoadTxt("ab/cfg/t1", outer =>
        {
            Ask(2, async: false);
            _got.Add(((TextAsset)outer!).Text);
        }, false, false);
        Assert.Equal(["2", "1"], _got);
    }

    [Fact]
    public void What_is_under_way_when_everything_is_cleaned_never_arrives()
    {
        Ask(1, async: true);
        Frame();
        AssetMgr.g_Ins.CleanAssetPool();
        for (var i = 0; i < 5; i++) Frame();
        Assert.Empty(_got);
    }

    [Fact]
    public void A_cached_asset_is_the_same_one_and_counts_only_for_its_type()
    {
        List<object?> got = [];
        for (var i = 0; i < 2; i++) AssetMgr.g_Ins.LoadTxt("ab/cfg/t3", got.Add, false, true);
        Assert.Same(got[0], got[1]);
        Assert.False(AssetMgr.g_Ins.IsResLoaded("ab/cfg/t3", typeof(Node), out _));
    }
}
