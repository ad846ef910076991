using System.Numerics;
using Art;
using Engine;
using SkiaSharp;

namespace Theatre;

/// <summary>
/// An effect in the interface. It begins anew whenever it is switched on and surrounds the widget that it is attached to,
/// or its own rectangle. One that ends stays unseen until then.
/// </summary>
public sealed class EffectView : Widget
{
    string _name = "";
    Effect _effect = EffectBook.Find("");
    float _time;
    int _round;

    public string EffectName
    {
        get => _name;
        set
        {
            if (_name == value) return;
            (_name, _effect, _time) = (value, EffectBook.Find(value), 0);
            Changed();
        }
    }

    /// <summary>Where it looks or flies, in degrees, 0 to the right, clockwise.</summary>
    public float Direction { get; set; }
    public bool Paused { get; set; }

    /// <summary>Seconds since it began.</summary>
    public float Time { get => _time; set => Set(ref _time, value); }
    public bool Ended => !_effect.Endless && _time >= _effect.Duration;

    Widget? Target => Node?.GetComponent<Attachment>()?.Target is { Alive: true } target ? target : null;

    protected override Vector2 Fit(Vector2 given) => Target is { } target && target != this ? target.Size : given;

    // Sparks, smoke and rays leave the rectangle by about its longer side.
    protected override float Reach => MathF.Max(60, MathF.Max(Size.X, Size.Y));

    protected override void OnEnable()
    {
        if (Target is { } target && Node.Parent == target.Node) Pivot = target.Pivot;
        (_time, _round) = (0, _round + 1);
        Changed();
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (Paused || Ended) return;
        _time += seconds;
        Changed();
    }

    protected override void Draw(Canvas canvas, SKRect area)
    {
        if (Ended || canvas.Alpha <= 0) return;
        var skia = canvas.Skia;
        var faded = canvas.Alpha < 1;
        if (faded)
        {
            using var layer = new SKPaint { Color = SKColors.White.WithAlpha((byte)(canvas.Alpha * 255)) };
            skia.SaveLayer(layer);
        }
        Effects.Draw(skia, _effect, _time, area, _round, Direction * MathF.PI / 180);
        if (faded) skia.Restore();
    }
}
