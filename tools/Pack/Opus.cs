using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;
using Sound;

namespace Pack;

/// <summary>Music as a listener's program would store it: Opus in an Ogg file.</summary>
static class Opus
{
    const int BitsPerSecond = 160_000, Frame = 960, Lead = 4 * Frame;

    /// <summary>
    /// Stores a seamless loop. What is decoded before its first sample is its own end, so the decoder enters each round as if it had played the one before.
    /// </summary>
    public static byte[] Loop(Clip clip)
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same bytes on every machine
        var (samples, channels) = (clip.ToShorts(), clip.Channels.Length);
        var encoder = OpusCodecFactory.CreateEncoder(Calc.Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.Complexity) = (BitsPerSecond, 10);
        var ogg = new Ogg();
        ogg.Add([.. "OpusHead"u8, 1, (byte)channels, .. Bytes((ushort)Lead), .. Bytes(Calc.Rate), 0, 0, 0], 0);
        ogg.EndPage();
        ogg.Add([.. "OpusTags"u8, .. Bytes(0), .. Bytes(0)], 0);
        ogg.EndPage();
        var (frame, packet, end) = (new short[Frame * channels], new byte[4000], Lead + clip.Samples);
        for (var at = 0; at < end; at += Frame)
        {
            for (var i = 0; i < frame.Length; i++)
            {
                var from = at + i / channels + clip.Samples - Lead + encoder.Lookahead;
                frame[i] = samples[from % clip.Samples * channels + i % channels];
            }
            var length = encoder.Encode(frame, Frame, packet, packet.Length);
            ogg.Add(packet.AsSpan(0, length), Math.Min(at + Frame, end));
        }
        return ogg.End();
    }

    static byte[] Bytes(ushort value) => [(byte)value, (byte)(value >> 8)];
    static byte[] Bytes(int value) => [.. Bytes((ushort)value), .. Bytes((ushort)(value >> 16))];

    /// <summary>Lays packets into the pages of an Ogg file.</summary>
    sealed class Ogg
    {
        const int First = 2, Last = 4;

        static readonly uint[] s_checks = [.. Enumerable.Range(0, 256).Select(static n =>
        {
            var check = (uint)n << 24;
            for (var bit = 0; bit < 8; bit++) check = check << 1 ^ (check >> 31) * 0x04C11DB7;
            return check;
        })];

        readonly MemoryStream _file = new();
        readonly List<byte> _lengths = [], _data = [];
        long _position;
        int _pages;

        /// <param name="position">Samples that are decoded with this packet's end.</param>
        public void Add(ReadOnlySpan<byte> packet, long position)
        {
            if (_lengths.Count + packet.Length / 255 + 1 > 255) EndPage();
            for (var left = packet.Length; left >= 0; left -= 255) _lengths.Add((byte)Math.Min(left, 255));
            _data.AddRange(packet);
            _position = position;
        }

        public void EndPage() => WritePage(_pages == 0 ? First : 0);

        public byte[] End()
        {
            WritePage(Last);
            return _file.ToArray();
        }

        void WritePage(int kind)
        {
            byte[] page =
            [
                .. "OggS"u8, 0, (byte)kind, .. BitConverter.GetBytes(_position), .. Bytes(1), .. Bytes(_pages++), .. Bytes(0),
                (byte)_lengths.Count, .. _lengths, .. _data,
            ];
            var check = 0u;
            foreach (var value in page) check = check << 8 ^ s_checks[check >> 24 ^ value];
            BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(22), check);
            _file.Write(page);
            _lengths.Clear();
            _data.Clear();
        }
    }
}
