using Engine;
using Game.Mgr;
using Pack;
using Xunit;

public sealed class ContentTests
{
    [Fact]
    public void Every_picture_effect_and_sound_that_tables_layouts_and_code_ask_for_exists()
    {
        var (atlases, textures) = (PictureTable.Atlases(), PictureTable.Textures());
        Assert.Empty(PictureTable.Check([.. atlases, textures]));
        Assert.Empty(Lint.Missing(atlases, textures));
        Assert.NotEmpty(Lint.Questions());
    }

    [Fact]
    public void Content_is_made_though_nothing_can_be_kept()
    {
        var home = Environment.GetEnvironmentVariable("XDG_CACHE_HOME");
        Environment.SetEnvironmentVariable("XDG_CACHE_HOME", Environment.ProcessPath); // a file, in which no folder can lie
        try { Assert.Equal([7], new Cache().Get(Cache.Key("seven"), static () => [7])); }
        finally { Environment.SetEnvironmentVariable("XDG_CACHE_HOME", home); }
    }

    [Fact]
    public void Every_layout_has_room_for_its_texts_and_all_that_its_code_asks_for()
    {
        Environment.CurrentDirectory = Checkout.Root;
        List<string> errors = [];
        Action<string, bool> listen = (text, error) => { if (error) errors.Add(text); };
        Log.Written += listen;
        try
        {
            Assert.InRange(new Layout.Lint(new Layout.Painter(plain: false)).Run([]), 100, int.MaxValue);
            Assert.Empty(errors);
        }
        finally
        {
            Log.Written -= listen;
            AssetMgr.g_Ins.ClearQueue();
        }
    }
}
