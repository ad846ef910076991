using SkiaSharp;

namespace Engine;

/// <summary>Lets the last picture of what is at and below its node fade away after it was hidden.</summary>
public sealed class Farewell : Component
{
    public float Seconds { get; set; } = 0.15f;

    protected override void OnDisable() => UiRoot.Of(Node)?.Leave(Bounds.Of(Node, UiRoot.Of(Node)!.Node), Seconds);
}

public sealed partial class UiRoot
{
    sealed record Leaving(SKImage Picture, SKRect Area, float Seconds)
    {
        public float Left = 1;
    }

    readonly List<Leaving> _leaving = [];

    /// <summary>Keeps a part of the picture as it was drawn last, to fade over what comes. What lies behind is in it and stays where it was.</summary>
    internal void Leave(Rect area, float seconds)
    {
        area = area.Inflate(16).Intersect(Area);
        var flat = new SKRect(area.X + _width / 2f, _height / 2f - area.Top, area.Right + _width / 2f, _height / 2f - area.Y);
        if (_picture == null || area.IsEmpty || seconds <= 0 || !Node.ActiveInHierarchy) return;
        if (_leaving.Exists(l => l.Left == 1 && l.Area.Contains(flat))) return; // it goes with what goes around it
        var part = SKRectI.Floor(new SKRect(flat.Left * _scale, flat.Top * _scale, flat.Right * _scale, flat.Bottom * _scale));
        if (_picture.Snapshot(part) is { } image)
            _leaving.Add(new(image, new(part.Left / _scale, part.Top / _scale, part.Right / _scale, part.Bottom / _scale), seconds));
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (_leaving.Count == 0) return;
        foreach (var each in _leaving) each.Left -= seconds / each.Seconds;
        for (var i = _leaving.Count - 1; i >= 0; i--)
        {
            if (_leaving[i].Left > 0) continue;
            _leaving[i].Picture.Dispose();
            _leaving.RemoveAt(i);
        }
        Node.Stage.Touch();
    }

    void DropLeaving()
    {
        foreach (var each in _leaving) each.Picture.Dispose();
        _leaving.Clear();
    }

    void DrawLeaving(Canvas canvas)
    {
        foreach (var each in _leaving)
        {
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * each.Left)) };
            canvas.Skia.DrawImage(each.Picture, each.Area, new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
    }
}
