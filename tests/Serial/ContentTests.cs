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

    [Fact]
    public void Texts_that_are_too_small_or_too_much_like_their_ground_are_named()
    {
        Environment.CurrentDirectory = Checkout.Root;
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """
            <Screen><Sprite sprite="ui_paper" size="400 300"><Column gap="8" pad="20">
              <Label text="ink" font="18" color="1E1A17"/>
              <Label text="gold" font="18" color="F6E0A0"/>
              <Label text="outlined" font="18" color="F6E0A0" outline="2 2A120C"/>
              <Label text="tiny" font="12" color="1E1A17"/>
              <Label text="dusty" font="18" color="7A705E"/>
              <Label text="large" font="30" color="7A705E"/>
              <Label text="[7A705E]half[-]" font="18" color="1E1A17"/>
            </Column></Sprite></Screen>
            """);
        List<string> errors = [];
        Action<string, bool> listen = (text, error) => { if (error) errors.Add(text); };
        Log.Written += listen;
        try { Layout.Ink.Look("", new Layout.Painter(plain: false).Open(file)!, Window.Headless()); }
        finally
        {
            Log.Written -= listen;
            File.Delete(file);
        }
        Assert.Equal(["gold", "tiny", "dusty"], errors.Select(static e => e.Split('"')[1]));
    }
}
