using Engine;
using Xunit;

public sealed class StorageTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("storage").FullName;
    string Path(string name) => System.IO.Path.Combine(_folder, name);
    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Preferences_outlive_the_program_and_keep_their_kind()
    {
        var first = new Preferences(Path("p"));
        first.Set("whole", -7);
        first.Set("number", 1f);
        first.Set("text", "张飞 \"\n|");
        first.Set("gone", 1);
        first.Delete("gone");
        first.Save();
        var second = new Preferences(Path("p"));
        Assert.Equal((-7, 1f, "张飞 \"\n|", 3), (second.GetInt("whole"), second.GetFloat("number"), second.GetText("text"), second.GetInt("gone", 3)));
        Assert.Equal((9, 0.5f, ""), (second.GetInt("number", 9), second.GetFloat("text", 0.5f), second.GetText("whole")));
    }

    [Fact]
    public void Two_windows_of_one_player_keep_each_others_changes()
    {
        Preferences Open() => new(Path("p"));
        var first = Open();
        first.Set("old", 1);
        first.Save();
        var second = Open();
        first.Set("order", "A1");
        first.Delete("old");
        first.Save();
        second.Set("volume", 0.5f);
        second.Save();
        Assert.Equal(("A1", 0.5f, 0), (Open().GetText("order"), Open().GetFloat("volume"), Open().GetInt("old")));
        first.Refresh();
        Assert.Equal(0.5f, first.GetFloat("volume"));
    }

    [Fact]
    public void Every_change_reaches_the_disk_without_being_told_to()
    {
        var preferences = new Preferences(Path("p"));
        for (var i = 1; i <= 2000; i++) preferences.Set("n", i);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path("p")) && SafeFile.Patiently(() => File.ReadAllText(Path("p"))).Contains("2000"), TimeSpan.FromSeconds(30)));
    }

    [Theory]
    [InlineData("{ \"a\": 1, ")]
    [InlineData("[1]")]
    [InlineData("{ \"a\": [] }")]
    public void Broken_preferences_are_set_aside(string content)
    {
        File.WriteAllText(Path("p"), content);
        Assert.Equal(5, new Preferences(Path("p")).GetInt("a", 5));
        Assert.Equal(content, File.ReadAllText(Path("p.broken")));
    }

    [Fact]
    public async Task Who_holds_a_file_for_a_moment_is_waited_for()
    {
        File.WriteAllText(Path("p"), """{ "a": 1 }""");
        Task<int> reading;
        using (File.Open(Path("p"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            reading = Task.Run(() => new Preferences(Path("p")).GetInt("a"));
            Thread.Sleep(100); // what goes on after an await may have to wait for other tests, longer than the reader does
        }
        Assert.Equal(1, await reading);
    }

    [Fact]
    public void Who_holds_a_file_for_long_takes_nothing_from_the_player()
    {
        new ProtectedStore(Path("c"), desktop: false).Set("pwd", "correct horse");
        ProtectedStore store;
        using (File.Open(Path("c"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            store = new(Path("c"), desktop: false);
            Assert.Throws<IOException>(() => store.GetText("pwd"));
        }
        Assert.Equal("correct horse", store.GetText("pwd"));
    }

    [Fact]
    public void Credentials_cannot_be_read_without_their_key()
    {
        var store = new ProtectedStore(Path("c"), desktop: false);
        store.Set("pwd", "correct horse");
        Assert.Equal("correct horse", new ProtectedStore(Path("c"), desktop: false).GetText("pwd"));
        Assert.DoesNotContain("horse", File.ReadAllText(Path("c")));
        if (!OperatingSystem.IsWindows())
            foreach (var file in Directory.GetFiles(_folder)) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        File.Delete(Path("c.key"));
        Assert.Equal("", new ProtectedStore(Path("c"), desktop: false).GetText("pwd"));
        Assert.True(File.Exists(Path("c.broken")));
    }

    [Fact]
    public void What_a_killed_program_left_is_cleared_away_and_nothing_else()
    {
        new ProtectedStore(Path("c"), desktop: false).Set("pwd", "correct horse");
        File.WriteAllText(Path("c.12345678.abc"), "half of it");
        foreach (var file in Directory.GetFiles(_folder)) File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddHours(-2));
        new ProtectedStore(Path("c"), desktop: false).Set("account", "rider");
        var next = new ProtectedStore(Path("c"), desktop: false);
        Assert.Equal(("correct horse", "rider"), (next.GetText("pwd"), next.GetText("account")));
        Assert.Equal([Path("c"), Path("c.key")], Directory.GetFiles(_folder).Order());
    }

    [Fact]
    public void Credentials_come_back_when_the_desktop_opens_what_was_locked()
    {
        string? kept = null;
        var locked = false;
        ProtectedStore Start() => new(Path("c"), key => locked ? null : key == null ? kept : kept = key);
        var store = Start();
        foreach (var name in (ReadOnlySpan<string>)["pwd", "list", "same"]) store.Set(name, "first");

        foreach (var start in (ReadOnlySpan<int>)[1, 2])
        {
            locked = true;
            store = Start();
            Assert.Equal("", store.GetText("pwd"));
            locked = false; // too late for this start, and no reason to give up the key
            store.Set("list", "second");
            store.Set("same", "first");
            locked = true;
            Assert.Equal("second", Start().GetText("list"));
        }
        locked = false;
        foreach (var start in (ReadOnlySpan<int>)[1, 2])
        {
            store = Start();
            Assert.Equal(("first", "second", "first", "first", ""),
                (store.GetText("pwd"), store.GetText("list"), store.GetText("list" + ProtectedStore.Older), store.GetText("same"), store.GetText("same" + ProtectedStore.Older)));
        }
        store.Set("list", "second");
        Assert.Equal("", Start().GetText("list" + ProtectedStore.Older));
        Assert.DoesNotContain(Directory.GetFiles(_folder), static file => file.Contains("locked") || file.Contains("broken"));
    }

    [Fact]
    public void Credentials_are_kept_as_soon_as_the_disk_takes_their_key()
    {
        var refusing = Directory.CreateDirectory(Path("c.key"));
        var store = new ProtectedStore(Path("c"), desktop: false);
        store.Set("pwd", "correct horse");
        refusing.Delete();
        store.Set("account", "rider");
        var next = new ProtectedStore(Path("c"), desktop: false);
        Assert.Equal(("correct horse", "rider"), (next.GetText("pwd"), next.GetText("account")));
    }

    [Fact]
    public void A_file_that_several_write_at_once_is_always_whole()
    {
        byte[][] contents = [.. Enumerable.Range(1, 4).Select(static i => Enumerable.Repeat((byte)i, i * 100_000).ToArray())];
        Parallel.For(0, 40, i => SafeFile.Write(Path("f"), contents[i % 4]));
        Assert.Contains(File.ReadAllBytes(Path("f")), contents);
        Assert.Single(Directory.GetFiles(_folder));
    }

    [Fact]
    public void A_credential_that_one_window_forgets_does_not_come_back_through_another()
    {
        new ProtectedStore(Path("c"), desktop: false).Set("pwd", "correct horse");
        ProtectedStore one = new(Path("c"), desktop: false), other = new(Path("c"), desktop: false);
        Assert.Equal("correct horse", other.GetText("pwd"));
        one.Set("pwd", "");
        other.Set("account", "rider");
        var next = new ProtectedStore(Path("c"), desktop: false);
        Assert.Equal(("", "rider"), (next.GetText("pwd"), next.GetText("account")));
    }

    [Fact]
    public void A_credential_outlives_two_windows_that_were_first_started_at_once()
    {
        ProtectedStore one = new(Path("c"), desktop: false), other = new(Path("c"), desktop: false), slower = new(Path("s"), desktop: false);
        Assert.Equal(("", "", ""), (one.GetText("pwd"), other.GetText("pwd"), slower.GetText("pwd")));
        File.Move(Path("s.key"), Path("c.key"), overwrite: true);
        one.Set("pwd", "correct horse");
        Assert.Equal("correct horse", other.GetText("pwd"));
        Assert.Equal("correct horse", new ProtectedStore(Path("c"), desktop: false).GetText("pwd"));
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("HTTP://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("example.org", false)]
    [InlineData("--help", false)]
    [InlineData(null, false)]
    public void Only_web_addresses_are_opened(string? address, bool opened)
    {
        var before = Device.Browser;
        var shown = 0;
        Device.Browser = _ => shown++;
        Assert.Equal(opened, Device.OpenAddress(address));
        Assert.Equal(opened ? 1 : 0, shown);
        Device.Browser = before;
    }
}
