using SkiaSharp;

namespace Art;

/// <summary>The lie of the land: coast, rivers, mountains and the thirteen old provinces.</summary>
public static class Realm
{
    public readonly record struct Place(float Longitude, float Latitude);
    public sealed record River(float Width, Place[] Course);
    public sealed record Chain(float Size, int Rows, Place[] Course);

    /// <summary>From a place on the globe to a point of the map.</summary>
    public static SKPoint At(float longitude, float latitude) =>
        new((longitude - 97.2f) / 26.4f * WorldMap.Width, (42.2f - latitude) / 21.8f * WorldMap.Height);

    static Place[] Line(params float[] values) => [.. values.Chunk(2).Select(pair => new Place(pair[0], pair[1]))];

    public static readonly Place[] Coast = Line(
        125.5f, 39.6f, 123.6f, 39.8f, 122.4f, 39.3f, 121.4f, 38.8f, 121.3f, 39.5f, 122.1f, 40.5f, 121.2f, 40.9f, 120, 40.1f, 119.3f, 39.5f,
        118.2f, 39.1f, 117.6f, 38.7f, 118, 38.2f, 118.9f, 37.8f, 119, 37.2f, 120, 37.4f, 120.9f, 37.8f, 122.6f, 37.4f, 122.4f, 36.9f,
        121.2f, 36.6f, 120.2f, 36, 119.4f, 35.3f, 119.3f, 34.8f, 120.3f, 34.2f, 120.8f, 33, 121.8f, 32, 120.9f, 31.9f, 121.9f, 31.1f,
        121.2f, 30.6f, 120.6f, 30.3f, 121.6f, 30, 122, 29.4f, 121.5f, 28.4f, 120.7f, 27.5f, 119.8f, 26.4f, 119.4f, 25.5f, 118.5f, 24.5f,
        117.4f, 23.6f, 116.4f, 22.9f, 115, 22.7f, 113.9f, 22.5f, 113.3f, 22.1f, 111.8f, 21.7f, 110.5f, 21.2f, 110.2f, 20.3f, 109.8f, 21.3f,
        108.5f, 21.7f, 107.2f, 21, 106.4f, 20);

    public static readonly River[] Rivers =
    [
        new(34, Line(
            97, 34.6f, 99.4f, 34, 100.8f, 34.6f, 102, 35.8f, 103.8f, 36.1f, 105, 37.4f, 106.3f, 38.6f, 107, 40.2f, 108.8f, 40.7f,
            110.8f, 40.3f, 111, 39, 110.6f, 37.6f, 110.3f, 35.6f, 110.4f, 34.6f, 111.8f, 34.9f, 113.6f, 34.9f, 114.9f, 35.4f,
            116.1f, 36.3f, 117.4f, 37.2f, 118.9f, 37.7f)),
        new(46, Line(
            97, 33.2f, 98.6f, 31, 99.2f, 28.6f, 100.3f, 26.6f, 102, 26.4f, 103.4f, 27.8f, 104.7f, 28.8f, 106.5f, 29.5f, 108, 30.4f,
            109.8f, 31, 111.3f, 30.6f, 112.4f, 30, 113.2f, 29.6f, 114.3f, 30.5f, 115.4f, 29.9f, 116.4f, 29.9f, 117.4f, 30.7f,
            118.4f, 31.5f, 119, 32.1f, 120.2f, 31.9f, 121.6f, 31.7f)),
        new(18, Line(104.2f, 35, 105.8f, 34.5f, 107.6f, 34.3f, 109, 34.4f, 110.4f, 34.6f)),
        new(20, Line(106.4f, 33.2f, 108, 32.9f, 109.6f, 32.7f, 111.2f, 32.6f, 112.1f, 32, 112.5f, 31, 113.5f, 30.6f, 114.2f, 30.5f)),
        new(18, Line(111.6f, 25.8f, 112.4f, 27, 112.9f, 28.2f, 113, 29.2f)),
        new(18, Line(114.9f, 25.6f, 115.2f, 27.2f, 115.9f, 28.6f, 116.2f, 29.6f)),
        new(20, Line(113.4f, 32.5f, 115, 32.3f, 116.6f, 32.6f, 117.8f, 33, 119, 33.5f, 120.4f, 34)),
        new(20, Line(104.6f, 24.6f, 107, 23.6f, 109.4f, 23.4f, 111.4f, 23.4f, 113.2f, 22.9f, 113.6f, 22.5f)),
        new(15, Line(103.8f, 32.6f, 103.9f, 30.8f, 104.4f, 29.6f, 104.7f, 28.8f)),
        new(15, Line(112.4f, 39.2f, 112.3f, 37.6f, 111.4f, 36, 110.6f, 35.4f)),
        new(15, Line(118, 42.4f, 120, 42, 121.8f, 42, 122.2f, 40.8f)),
    ];

    public static readonly (float Longitude, float Latitude, float Size)[] Lakes =
        [(112.8f, 29.2f, 52), (116.3f, 29.1f, 54), (120.2f, 31.2f, 44), (100.2f, 36.9f, 48), (118.6f, 33.2f, 34)];

    public static readonly Chain[] Chains =
    [
        new(62, 3, Line(103.6f, 34, 106, 33.9f, 108.4f, 33.8f, 111, 33.8f)), new(52, 2, Line(105.4f, 32.4f, 107.6f, 32, 109.6f, 31.7f)),
        new(52, 2, Line(113.2f, 35.4f, 113.7f, 37, 114, 38.6f, 115.2f, 40)), new(46, 2, Line(111.4f, 36.6f, 111.6f, 38.4f)),
        new(50, 2, Line(107.4f, 41.4f, 110, 41.3f, 113, 41.2f)), new(58, 2, Line(97.4f, 39.2f, 100, 38.4f, 102.4f, 37.4f)),
        new(70, 3, Line(101.6f, 33, 102, 31, 101.6f, 29)), new(66, 3, Line(99.2f, 32.6f, 98.6f, 29.4f, 99, 26.4f)),
        new(50, 2, Line(109.8f, 30, 108.8f, 28.4f, 109.6f, 27)), new(52, 2, Line(110, 25.6f, 112.4f, 25.2f, 115, 24.9f)),
        new(54, 3, Line(116, 25.8f, 117.4f, 27.2f, 118.8f, 28.6f)), new(46, 2, Line(114, 31.6f, 115.6f, 31.2f, 116.4f, 31)),
        new(48, 2, Line(117, 36.3f, 118.4f, 36.1f)), new(50, 2, Line(116, 40.8f, 118, 40.8f, 119.4f, 41.2f)),
        new(52, 2, Line(103, 25, 105.6f, 26, 107.4f, 26.4f)), new(46, 2, Line(113.4f, 28.4f, 114.6f, 28.8f)),
        new(46, 2, Line(118, 30, 119.4f, 29.8f)), new(52, 2, Line(100, 24.6f, 101.4f, 23, 103, 22)),
        new(48, 2, Line(105.4f, 38.2f, 105.8f, 39.6f)), new(54, 2, Line(97.4f, 41.6f, 99.6f, 41.3f, 102, 41.4f)),
        new(52, 2, Line(97.6f, 36.2f, 99.4f, 35.6f, 101, 34.9f)), new(44, 2, Line(108.4f, 36.8f, 109.4f, 37.8f)),
    ];

    public static readonly (string Name, float Longitude, float Latitude)[] Provinces =
    [
        ("幽州", 118.2f, 41.4f), ("并州", 111.8f, 39.4f), ("冀州", 115.6f, 37.9f), ("青州", 119.4f, 36.8f), ("兖州", 116, 35.3f), ("徐州", 118.6f, 34),
        ("豫州", 114.8f, 33.3f), ("司隶", 111.6f, 34.9f), ("凉州", 105.5f, 36.8f), ("益州", 103.4f, 29.6f),
        ("荆州", 111.6f, 29.2f), ("扬州", 117.4f, 28.4f), ("交州", 109, 23.4f),
    ];
}
