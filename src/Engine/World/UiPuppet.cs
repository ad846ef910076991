using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A jointed figure in the interface. It stands on the lower edge of its widget, which is as high as a foot soldier.</summary>
public sealed class UiPuppet : Widget
{
    static readonly BatchPart[] s_parts = new BatchPart[PuppetArt.MaxParts];

    float _time;
    int _picture;

    public string Model { get; set; } = "";
    public string State { get; set; } = "Idle";

    /// <summary>The colours it wears, by number.</summary>
    public int Dye { get; set; }

    /// <summary>1 plays as fast as the figure was made for.</summary>
    public float Speed { get; set; } = 1;

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (Rests) return;
        _time += seconds * Speed;
        if (Node.Stage.Picture() is var picture && picture == _picture) return;
        _picture = picture;
        Changed();
    }

    /// <summary>Lances, horses and carts are larger than a soldier.</summary>
    protected internal override Edges Reach => Edges.Even(Size.Y);

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        if (PuppetArt.Current is not { } art) return;
        var parts = s_parts.AsSpan(0, art.Pose(art.Find(Model), State, _time, Dye, true, s_parts));
        var stand = Matrix3x2.CreateScale(area.Height) * Matrix3x2.CreateTranslation(area.MidX, area.Bottom);
        foreach (ref var part in parts) part.Place *= stand;
        canvas.DrawBatch(art.Image, parts);
    }
}
