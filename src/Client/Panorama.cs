using Art;
using Engine;
using SkiaSharp;

namespace Client;

/// <summary>The endless ink landscape, which passes by slowly. Unseen until its first view is painted; what lies behind shows until then.</summary>
public sealed class Panorama : Widget
{
    const float Pictures = 15; // a second, at most

    MovingLandscape? _landscape, _next; // of another size or time, until it is there
    (int Width, int Height, DayTime Time) _painted, _wanted;
    float _passed, _pan, _shown;
    int _shore;

    public DayTime Time { get; set; } = DayTime.Day;

    /// <summary>Widths of the near shore that pass in a second, of the picture's height.</summary>
    public float Speed { get; set; } = 0.007f;

    public bool Mirror { get; set; }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (Rests) return;
        _passed += seconds * Speed;
        _shown += seconds;
        // The near shore is the fastest: until it has moved by a pixel, there is nothing new to see.
        if (_shown < 0.9f / Pictures || (int)MathF.Round(_passed * _painted.Height) is var shore && shore == _shore) return;
        (_shown, _shore, _pan) = (0, shore, _passed); // also what is drawn anew in part stays at this place
        Changed();
    }

    protected override void OnDisable()
    {
        _landscape?.Dispose();
        _next?.Dispose();
        (_landscape, _next, _wanted) = (null, null, default);
    }

    protected override bool Hides => _landscape != null;

    protected override void Draw(Canvas canvas, SKRect area)
    {
        var skia = canvas.Skia;
        var scale = skia.TotalMatrix.MapRadius(1); // the strips are as fine as the window
        var wanted = ((int)MathF.Round(area.Width * scale), (int)MathF.Round(area.Height * scale), Time);
        if (_wanted != wanted)
        {
            _next?.Dispose();
            (_next, _wanted) = (new(wanted.Item1, wanted.Item2, Time), wanted);
        }
        if (_next?.Prepare(_pan) == true)
        {
            _landscape?.Dispose();
            (_landscape, _painted, _next) = (_next, _wanted, null);
        }
        if (_next != null) Changed();
        if (_landscape == null) return;
        skia.Save();
        skia.Translate(Mirror ? area.Right : area.Left, area.Top);
        skia.Scale((Mirror ? -1 : 1) * area.Width / _painted.Width, area.Height / _painted.Height);
        _landscape.Paint(skia, _pan);
        skia.Restore();
    }
}
