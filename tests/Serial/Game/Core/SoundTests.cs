using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Engine;
using Engine.Assets;
using Xunit;

public sealed class SoundTests : IDisposable
{
    readonly Player _player = new();
    readonly Stage _stage = Stage.Current = new Stage();
    readonly string _folder = Directory.CreateTempSubdirectory("sounds").FullName, _before = Folders.Packaged;

    public SoundTests()
    {
        Folders.Packaged = _folder;
        foreach (var effect in "abcde") Write($"AllRes/ab/sound/wav/{effect}.wav", 1);
        foreach (var music in (string[])["shijie", "denglu"]) Write($"AllRes/ab/sound/mp3/{music}.wav", 10);
    }

    string Write(string name, float seconds)
    {
        var path = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        var samples = (int)(seconds * 48000);
        file.Write("RIFF"u8);
        file.Write(36 + samples * 2);
        file.Write("WAVEfmt "u8);
        foreach (var part in (int[])[16, 1 | 1 << 16, 48000, 96000, 2 | 16 << 16]) file.Write(part);
        file.Write("data"u8);
        file.Write(samples * 2);
        for (var i = 0; i < samples; i++) file.Write((short)(20000 * Math.Sin(i * Math.Tau / 100)));
        return path;
    }

    public void Dispose()
    {
        SoundManager.g_Ins.OnDesotry();
        Folders.Packaged = _before;
        (Speaker.Enabled, Speaker.Tape) = (false, null);
        _player.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void Effects_take_free_channels_and_music_goes_on_where_it_was_paused()
    {
        var sound = SoundManager.g_Ins;
        sound.Init();
        sound.bgmPlayer.Play("denglu");
        sound.bgmPlayer.Play("shijie");
        sound.Update(0);
        foreach (var name in (string[])["a", "b", "c", "d", "e", "missing"]) sound.sePlayer.PlaySE(name);
        var sources = _stage.Roots.SelectMany(r => r.GetComponentsBelow<AudioSource>()).Where(s => s.Playing).ToList();
        Assert.Equal(["shijie", "a", "b", "c", "e"], sources.Select(s => s.Clip!.Name));

        sound.Pause();
        _player.Pass(100);
        Assert.DoesNotContain(sources, s => s.Playing);
        sound.Resume();
        _player.Pass(0.9);
        Assert.All(sources, s => Assert.True(s.Playing));
        _player.Pass(0.2);
        Assert.Equal([true, false, false, false, false], sources.Select(s => s.Playing));

        sound.sePlayer.IsMute = true;
        sound.sePlayer.PlaySE("a");
        Assert.DoesNotContain(sources, s => s.Playing && s.Clip!.Name == "a");
    }

    [Fact]
    public void Nothing_begins_to_sound_while_the_game_is_paused()
    {
        var sound = SoundManager.g_Ins;
        IEnumerable<string> Heard() => _stage.Roots.SelectMany(r => r.GetComponentsBelow<AudioSource>()).Where(s => s.Playing).Select(s => s.Clip!.Name);
        sound.Init();
        sound.bgmPlayer.Play("denglu");
        sound.Update(0);
        sound.Pause();
        sound.sePlayer.PlaySE("a");
        sound.bgmPlayer.Play("shijie");
        sound.Update(0);
        Assert.Empty(Heard());
        sound.Resume();
        sound.Update(0);
        Assert.Equal(["shijie"], Heard());
    }

    [Fact]
    public void Who_minimises_the_game_while_it_loads_hears_its_music_when_he_comes_back()
    {
        using (var play = new Pilot.Play(_folder, window: false, log: false))
        {
            string[] way = ["fresh", $"setting listen {_folder}/heard.wav", "start", "run 0.3", "window Minimized", "run 6", "window Restored", "run 1"];
            foreach (var line in way) play.Do(line);
        }
        var begun = File.ReadLines($"{_folder}/heard.txt").Single(static line => line.Contains("denglu"));
        Assert.InRange(float.Parse(begun.TrimStart().Split(' ')[0], CultureInfo.InvariantCulture), 6, 8);
    }

    [Fact]
    public void A_crowd_leaves_channels_free_strikes_once_at_a_time_and_never_sounds_the_same_twice()
    {
        var sound = SoundManager.g_Ins.sePlayer;
        SoundManager.g_Ins.Init();
        List<AudioSource> Heard() => [.. _stage.Roots.SelectMany(r => r.GetComponentsBelow<AudioSource>()).Where(s => s.Playing)];
        foreach (var name in (string[])["a", "a", "b", "c"]) sound.PlayAmong(name, 0.5f, 2);
        Assert.Equal(["a", "b"], Heard().Select(s => s.Clip!.Name));
        var before = Heard()[0].Pitch;
        _player.Pass(1.2);
        sound.PlayAmong("a", 0.5f, 2);
        Assert.InRange(MathF.Abs(Assert.Single(Heard()).Pitch - before), 0.01f, 0.15f);
    }

    [Fact]
    public void A_sound_is_heard_at_its_volume_goes_round_and_ends_without_a_click_and_a_broken_one_is_refused()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "nobody reads there what is still being written");
        var heard = Path.Combine(_folder, "heard");
        Speaker.Enabled = true;
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "disk");
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", heard);
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DISK_TIMESCALE", "4"); // a slow device isn't left without samples where the machine is busy for seconds
        var (source, begin) = (new Node("source").AddComponent<AudioSource>(), 0);
        (source.Volume, source.Loop) = (0.5f, true);
        short[] Heard() => File.Exists(heard) ? Samples(heard)[begin..] : []; // left and right by turns
        float[] tone = [.. Enumerable.Range(0, 12000).Select(static i => (float)(20000 / 32767.0 * Math.Sin(i * Math.Tau / 100)))];
        var round = new Sound.Clip("round", [tone, tone]);
        File.WriteAllBytes(Path.Combine(_folder, "round.ogg"), Pack.Opus.Loop(round));
        foreach (var file in (string[])[Write("tone.wav", 1), Path.Combine(_folder, "round.ogg")])
        {
            source.Clip = AudioClip.Read("tone", Blob.Whole(file));
            source.Play();
            var isHeard = SpinWait.SpinUntil(() => Heard().Count(s => s != 0) > 50_000, TimeSpan.FromSeconds(30)); // two rounds of the shorter one
            Assert.True(isHeard, "nothing was played");
            Assert.InRange(Heard().Max(), 9800, 10200);
            source.Stop();
            Assert.True(SpinWait.SpinUntil(() => Heard().Reverse().TakeWhile(s => s == 0).Count() > 1000, TimeSpan.FromSeconds(30)), "it never ended");
            // A step of the wave is 684 at most. Where its end begins it has a small kink, which depends on the moment; a click would be a step of thousands.
            Assert.InRange(Heard().Zip(Heard().Skip(2), static (before, after) => Math.Abs(after - before)).Max(), 600, 800);
            begin += Heard().Length / 2 * 2;
        }
        source.Node.Destroy();

        var broken = Path.Combine(_folder, "broken.wav");
        File.WriteAllBytes(broken, Encoding.ASCII.GetBytes("RIFF....WAVEnothing"));
        Assert.Throws<InvalidDataException>(() => AudioClip.Read("broken", Blob.Whole(broken)));
    }

    [Fact]
    public void A_tape_takes_down_what_is_heard_while_the_clock_runs_and_what_is_cut_off()
    {
        var file = Path.Combine(_folder, "tape.wav");
        var source = new Node("source").AddComponent<AudioSource>();
        (source.Volume, source.Clip) = (0.5f, AudioClip.Read("tone", Blob.Whole(Write("tone.wav", 1))));
        using (Speaker.Tape = new Tape(file))
        {
            Speaker.Enabled = true;
            Speaker.Tape.Run(TimeSpan.FromSeconds(0.25));
            source.Play();
            Speaker.Tape.Run(TimeSpan.FromSeconds(0.5));
            source.Stop();
            Speaker.Tape.Run(TimeSpan.FromSeconds(0.25));
        }
        var heard = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file).AsSpan(44)).ToArray(); // left and right by turns
        Assert.Equal(96_000, heard.Length);
        Assert.InRange(heard.Max(), 0.3f, 0.31f);
        Assert.InRange(Array.FindIndex(heard, static s => s != 0) / 96_000f, 0.25f, 0.26f);
        Assert.InRange(Array.FindLastIndex(heard, static s => s != 0) / 96_000f, 0.75f, 0.77f);
        Assert.Equal(["    0.25 tone 0.50 1.00", "    0.75 tone is cut off"], File.ReadAllLines(Path.ChangeExtension(file, ".txt")));
    }

    static short[] Samples(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[stream.Length / 2 * 2];
        stream.ReadExactly(bytes);
        var samples = new short[bytes.Length / 2];
        Buffer.BlockCopy(bytes, 0, samples, 0, bytes.Length);
        return samples;
    }
}
