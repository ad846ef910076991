using System.Numerics;
using SkiaSharp;

namespace Art;

/// <summary>What a roof is covered with.</summary>
public sealed record RoofCoat(SKColor Tile, SKColor Ridge, SKColor Trim, bool Straw = false)
{
    public static readonly RoofCoat Grey =
        new(Palette.Mix(Pigment.Slate, Palette.PaperDark, 0.16f), Palette.Mix(Pigment.Slate, Palette.Paper, 0.45f), Palette.Lacquer);
    public static readonly RoofCoat Green = new(Palette.Dark(Palette.Jade, 0.12f), Palette.Gold, Palette.Lacquer);
    public static readonly RoofCoat Gold =
        new(Palette.Mix(Palette.Rarity[5], Palette.Gold, 0.25f), Palette.Mix(Palette.Gold, Palette.GoldLight, 0.5f), Palette.Lacquer);
    public static readonly RoofCoat Blue = new(Pigment.Azurite, Palette.Gold, Palette.Lacquer);
    public static readonly RoofCoat Thatch = new(Pigment.Thatch, Palette.Dark(Pigment.Thatch, 0.3f), Palette.Wood, Straw: true);
}

/// <summary>
/// The curved roof of a Chinese hall: hipped all around (Gable 0), hipped below and gabled above (0.5) or a plain gable (1).
/// A slope is measured from 0 at the ridge to 1 at the eave, and across from -1 to 1.
/// </summary>
public readonly record struct RoofForm(float HalfWidth, float HalfDepth, float Eave, float Rise)
{
    public float Ridge { get; init; } = HalfWidth * 0.6f;
    public float Gable { get; init; } = 0.45f;
    public float Lift { get; init; } = 0.5f;

    float WidthAt(float down) => down <= Gable ? Ridge : Ridge + (HalfWidth - Ridge) * (down - Gable) / (1 - Gable);
    public float HeightAt(float down) => Eave + Rise * MathF.Pow(1 - down, 1.6f);
    static float Corner(float across, float down) => MathF.Pow(MathF.Abs(across), 5) * down * down * down;

    /// <summary>A point of the front slope (side 1) or the back slope (side -1).</summary>
    public Vector3 Long(float across, float down, int side = 1)
    {
        var corner = Gable < 1 ? Corner(across, down) * Lift : 0;
        return new Vector3(across * WidthAt(down) + MathF.Sign(across) * corner * 0.6f, side * (HalfDepth * down + corner * 0.6f), HeightAt(down) + corner);
    }

    /// <summary>A point of the right slope (side 1) or the left slope (side -1).</summary>
    public Vector3 Short(float across, float down, int side = 1)
    {
        var corner = Corner(across, down) * Lift;
        return new Vector3(side * (WidthAt(down) + corner * 0.6f), across * HalfDepth * down + MathF.Sign(across) * corner * 0.6f, HeightAt(down) + corner);
    }

    /// <summary>Where a row of tiles begins under the ridge or the hip, for a row of the front slope.</summary>
    public float LongRowStart(float x) => MathF.Abs(x) <= Ridge ? 0 : Gable + (MathF.Abs(x) - Ridge) / (HalfWidth - Ridge) * (1 - Gable);
    public float LongAcross(float x, float down) => x / MathF.Max(0.001f, WidthAt(down));
    public float ShortRowStart(float y) => MathF.Max(Gable, MathF.Abs(y) / HalfDepth);
    public float ShortAcross(float y, float down) => y / MathF.Max(0.001f, HalfDepth * down);
}
