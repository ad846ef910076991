using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws jointed figures: the program hands in who knows how they are made.</summary>
public abstract class PuppetArt
{
    /// <summary>More parts than any figure has.</summary>
    public const int MaxParts = 64;

    public static PuppetArt? Current { get; set; }

    /// <summary>The image that all parts lie on.</summary>
    public abstract LazyImage Image { get; }

    /// <summary>The kind of figure behind a model's name.</summary>
    public abstract int Find(string model);

    /// <summary>Seconds that a state lasts, and whether it then begins again.</summary>
    public abstract (float Seconds, bool Loops) Length(int kind, string state);

    /// <summary>Lists the parts at one moment, the feet at the origin, a foot soldier one unit high, y down; returns their number.</summary>
    public abstract int Pose(int kind, string state, float time, int dye, bool facingRight, Span<BatchPart> parts);
}

/// <summary>A jointed figure that plays named states and looks to the side that its node is turned to.</summary>
public sealed class Puppet : Scenic
{
    /// <summary>Pictures a second: leather puppets move in small jerks.</summary>
    const float Pictures = 12;

    static readonly BatchPart[] s_now = new BatchPart[PuppetArt.MaxParts], s_before = new BatchPart[PuppetArt.MaxParts];

    string _model = "", _state = "Idle", _last = "Idle";
    int _kind = -1;
    float _time, _lastTime, _fade, _faded;
    bool _right = true;

    public string Model { get => _model; set => (_model, _kind) = (value, -1); }

    /// <summary>The colours it wears, by number.</summary>
    public int Dye { get; set; }

    /// <summary>The height of a foot soldier in the node's units.</summary>
    public float Height { get; set; } = 1;

    /// <summary>1 plays as fast as the figure was made for.</summary>
    public float Speed { get; set; } = 1;

    public string State => _state;

    /// <summary>True once a state that doesn't repeat has come to its end.</summary>
    public bool Finished => Ready(out var art) && art.Length(_kind, _state) is var (seconds, loops) && !loops && _time >= seconds;

    /// <summary>Begins a state, blending out of the last one for so many seconds.</summary>
    public void Play(string state, float fade = 0)
    {
        (_last, _lastTime, _fade, _faded) = (_state, _time, fade, 0);
        (_state, _time) = (state, 0);
        Node?.Stage.Touch();
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        _time += seconds * Speed;
        _faded += seconds;
        Stir();
    }

    protected internal override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        if (!Ready(out var art)) return;
        // Where its node's front points decides; seen from right behind it keeps its side.
        var front = Vector3.TransformNormal(Vector3.UnitZ, Node.World * camera.View).X;
        if (MathF.Abs(front) > 0.05f * camera.Scale) _right = front > 0;
        // Figures always face the viewer upright, however the camera is tilted.
        var size = Height * Node.LossyScale.Y * camera.Scale;
        var fading = _faded < _fade && !camera.Crowded; // in a crowd only the cost of it would be noticed
        var (scale, posture) = (canvas.Stretch, default(Posture));
        if (!fading)
        {
            posture = new(_model, _state, Moment(art), Dye, (int)MathF.Round(size * scale));
            if (FigureSheet.Here.Draw(canvas, posture, place.Translation, scale, !_right, (SKColor)Color)) return;
        }
        var count = art.Pose(_kind, _state, fading ? _time : posture.Moment / Pictures, Dye, true, s_now);
        if (fading && art.Pose(_kind, _last, _lastTime, Dye, true, s_before) == count) Blend(count, _faded / _fade);
        if (!fading) Learn(posture, art.Image, s_now.AsSpan(0, count));
        var stand = Matrix3x2.CreateScale(_right ? size : -size, size) * Matrix3x2.CreateTranslation(place.Translation);
        for (var i = 0; i < count; i++)
        {
            s_now[i].Place *= stand;
            if (Color != Color.White) s_now[i].Tint = (SKColor)Color;
        }
        canvas.DrawBatch(art.Image, s_now.AsSpan(0, count));
    }

    /// <summary>Which picture of its state is due. What repeats comes back to the first, what ends stays at the last.</summary>
    int Moment(PuppetArt art)
    {
        var (seconds, loops) = art.Length(_kind, _state);
        return (int)((loops ? _time % seconds : MathF.Min(_time, seconds)) * Pictures);
    }

    static void Learn(in Posture posture, LazyImage image, ReadOnlySpan<BatchPart> parts)
    {
        parts.CopyTo(s_before);
        var learned = s_before.AsSpan(0, parts.Length);
        foreach (ref var part in learned) part.Place *= Matrix3x2.CreateScale(posture.Pixels);
        FigureSheet.Here.Learn(posture, image, learned);
    }

    static void Blend(int count, float share)
    {
        for (var i = 0; i < count; i++)
            if (s_now[i].Source == s_before[i].Source) s_now[i].Place = Matrix3x2.Lerp(s_before[i].Place, s_now[i].Place, share);
    }

    bool Ready([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PuppetArt? art)
    {
        art = PuppetArt.Current;
        if (art == null || _model == "") return false;
        if (_kind < 0) _kind = art.Find(_model);
        return true;
    }
}
