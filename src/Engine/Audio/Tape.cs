using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Takes down what a speaker would play, in the clock's time: a WAV file, and beside it a list of what began when, how loud and how high.
/// </summary>
public sealed unsafe class Tape : IDisposable
{
    const int Rate = 48000, Channels = 2, HeadLength = 44, FloatSamples = 3;

    readonly List<Playback> _playing = [];
    readonly BinaryWriter _file;
    readonly StreamWriter _list;
    double _passed;
    long _taken; // samples of each channel
    float[] _mix = [], _part = [];

    public Tape(string file)
    {
        _file = new(File.Create(file));
        _file.Write(new byte[HeadLength]);
        _list = new(Path.ChangeExtension(file, ".txt")) { AutoFlush = true };
    }

    internal static bool Connect(SDL_AudioStream* stream)
    {
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = Channels, freq = Rate };
        return SDL_SetAudioStreamFormat(stream, null, &spec);
    }

    internal void Begin(Playback playback, string name, float volume, float pitch)
    {
        _playing.Add(playback);
        Note(string.Create(CultureInfo.InvariantCulture, $"{name} {volume:0.00} {pitch:0.00}"));
    }

    /// <summary>Writes a line into the list.</summary>
    public void Note(string text) => _list.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{_passed,8:0.00} {text}"));

    /// <summary>Lets the tape run on.</summary>
    public void Run(TimeSpan time)
    {
        var length = (int)((long)((_passed + time.TotalSeconds) * Rate) - _taken) * Channels;
        if (_mix.Length < length) (_mix, _part) = (new float[length], new float[length]);
        var mix = _mix.AsSpan(0, length);
        mix.Clear();
        _playing.RemoveAll(playback =>
        {
            if (playback.Finished()) return true;
            var part = _part.AsSpan(0, playback.Take(_part.AsSpan(0, length)));
            for (var i = 0; i < part.Length; i++) _mix[i] += part[i];
            return false;
        });
        foreach (var sample in mix) _file.Write(sample);
        _taken += length / Channels;
        _passed += time.TotalSeconds;
    }

    public void Dispose()
    {
        var length = (int)_file.BaseStream.Length - HeadLength;
        _file.Seek(0, SeekOrigin.Begin);
        _file.Write("RIFF"u8);
        _file.Write(HeadLength - 8 + length);
        _file.Write("WAVEfmt "u8);
        foreach (var part in (int[])[16, FloatSamples | Channels << 16, Rate, Rate * Channels * sizeof(float), Channels * sizeof(float) | 8 * sizeof(float) << 16])
            _file.Write(part);
        _file.Write("data"u8);
        _file.Write(length);
        _file.Dispose();
        _list.Dispose();
    }
}
