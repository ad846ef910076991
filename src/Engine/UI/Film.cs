using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Shows a short film: pictures that the view wanders over, one fading into the next, with a line of text below. A click ends it
/// unless that is forbidden.
/// </summary>
public sealed class Film : Widget, ITouchable
{
    sealed record Shot(ImagePart? Picture, float Seconds, Vector3 From, Vector3 To, TextLayout Text);

    const float Fade = 0.8f;
    static readonly TextStyle s_caption = new() { Font = Fonts.Title, Bold = true, Size = 30, Align = new(0.5f, 0), Overflow = TextOverflow.Grow };

    readonly List<Shot> _shots = [];
    float _time;

    /// <summary>The name of the music that belongs to it.</summary>
    public string Music { get; private set; } = "";
    public bool Skippable { get; set; } = true;
    public bool Playing { get; private set; }
    public Action? Ended { get; set; }

    /// <summary>Begins a film; its file lists the shots.</summary>
    public void Play(VideoClip clip)
    {
        _shots.Clear();
        using var text = new StreamReader(new MemoryStream(clip.File.Read()));
        if (Element.Read(clip.Name, text) is not { Tag: "Film" } film) return;
        Music = film["music"] ?? "";
        foreach (var e in film.Children)
        {
            var (from, to) = (e.Numbers("from", e.Take("from") ?? "0 0 1", 3), e.Numbers("to", e.Take("to") ?? "0 0 1.1", 3));
            _shots.Add(new(Picture.Open?.Invoke(e.Take("src") ?? ""), MathF.Max(1, e.Number("seconds", 5)),
                new(from[0], from[1], from[2]), new(to[0], to[1], to[2]), new(e.Take("text") ?? "", s_caption)));
        }
        (_time, Playing) = (0, _shots.Count > 0);
        Changed();
    }

    public void Stop()
    {
        if (!Playing) return;
        Playing = false;
        Changed();
        Ended?.Invoke();
    }

    void ITouchable.OnClick()
    {
        if (Skippable) Stop();
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (!Playing) return;
        _time += seconds;
        if (_time >= _shots.Sum(static s => s.Seconds)) Stop();
        Changed();
    }

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        canvas.DrawRect(area, SKColors.Black);
        if (!Playing)
        {
            canvas.Incomplete = true; // until it begins, what was seen before is better than darkness
            return;
        }
        canvas.PushClip(area);
        var start = 0f;
        foreach (var shot in _shots)
        {
            var time = _time - start;
            start += shot.Seconds;
            if (time < 0 || time >= shot.Seconds + Fade) continue;
            var first = time == _time; // stands at once, words included: a short loading shows no more
            canvas.PushAlpha(first ? 1 : MathF.Min(1, time / Fade));
            DrawShot(canvas, area, shot, time / (shot.Seconds + Fade), first);
            canvas.Pop();
        }
        canvas.Pop();
    }

    static void DrawShot(Canvas canvas, SKRect area, Shot shot, float share, bool first)
    {
        var view = Vector3.Lerp(shot.From, shot.To, Ease.SineInOut.At(share));
        canvas.PushMatrix(Matrix3x2.CreateScale(view.Z, new Vector2(area.MidX, area.MidY)) * Matrix3x2.CreateTranslation(view.X, view.Y));
        if (shot.Picture != null) canvas.DrawSprite(shot.Picture, area);
        canvas.Pop();
        if (shot.Text.Text == "") return;
        canvas.PushAlpha(Math.Clamp((first ? 1 - share : MathF.Min(share, 1 - share)) * 6, 0, 1));
        var paint = new TextPaint(new SKColor(0xFF, 0xF2, 0xCF)) { Outline = new SKColor(0x2A, 0x12, 0x0C), OutlineWidth = 3 };
        canvas.DrawText(shot.Text, new(area.MidX - shot.Text.Size.X / 2, area.Bottom - 110), paint);
        canvas.Pop();
    }

    public override Component Copy() => new Film { Skippable = Skippable, Width = Width, Height = Height, Pivot = Pivot, Touchable = Touchable };
}
