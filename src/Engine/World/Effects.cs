using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Draws effects by name as functions of time: the program hands in who knows how they look.</summary>
public abstract class EffectArt
{
    public static EffectArt? Current { get; set; }

    public abstract bool Knows(string name);

    /// <summary>Seconds that an effect lasts, or none when it plays until it is taken away.</summary>
    public abstract float? Length(string name);

    /// <summary>
    /// Draws one moment around an area: the widget it belongs to, or in the world the box of whoever stands at its lower edge.
    /// <paramref name="direction"/> is where it looks or flies, in radians, 0 to the right, clockwise.
    /// </summary>
    public abstract void Draw(Canvas canvas, string name, float time, SKRect area, int seed, float direction);

    /// <summary>Whether it matters where the effect looks.</summary>
    public abstract bool Turns(string name);

    /// <summary>How far beyond an area of this size it is seen at most.</summary>
    public abstract Edges Reach(string name, Vector2 size);

    /// <summary>The same for one moment of an effect that wanders through its area, as the rest needn't be drawn anew; null for all others.</summary>
    public abstract Edges? Whereabouts(string name, Vector2 size, float time, int seed);

    /// <summary>The same as a list of parts of one image; null when the effect can only be drawn.</summary>
    public abstract LazyImage? List(string name, float time, SKRect area, int seed, float direction, List<BatchPart> parts);
}

/// <summary>An effect in the interface, over or under the widget that it is attached to, or that its parent node has.</summary>
public sealed class UiEffect : Widget
{
    /// <summary>
    /// Of what plays on and on, neighbours take turns, so that no frame has to draw them all. Those that are larger go together, as they lie
    /// over each other.
    /// </summary>
    const float Large = 400;

    static int s_number;

    float _time, _seen, _turn; // seen is the moment that is shown, also where only a part is drawn anew
    int _picture, _seed;
    Edges _reach;
    (string, Vector2) _reaches;

    public string Effect { get; set; } = "";
    public bool Paused { get; set; }

    /// <summary>True once an effect that ends has ended.</summary>
    public bool Finished => EffectArt.Current?.Length(Effect) <= _time;

    protected override void OnEnable()
    {
        (_time, _seen, _seed, _turn) = (0, 0, ++s_number, s_number % 2 * 0.5f);
        Changed();
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (Paused || Finished) return;
        if (Around is { } around && (around.Size != Given || around.Pivot != Pivot))
        {
            Pivot = around.Pivot;
            SetSize(around.Width, around.Height);
        }
        var endless = EffectArt.Current?.Length(Effect) == null;
        if (endless && Rests) return;
        _time += seconds;
        var picture = Node.Stage.Picture(MathF.Max(Size.X, Size.Y) < Large ? _turn : 0);
        if (endless && picture == _picture) return;
        _picture = picture;
        _seen = _time;
        Changed();
    }

    Widget? Around
    {
        get
        {
            var target = Node.GetComponentAbove<Attachment>()?.Target;
            return target is { Alive: true } && target.Node == Node.Parent ? target : Node.Parent?.GetComponent<Widget>();
        }
    }

    protected internal override Edges Reach
    {
        get
        {
            if (EffectArt.Current?.Whereabouts(Effect, Size, _seen, _seed) is { } here) return here;
            if (_reaches == (Effect, Size)) return _reach;
            _reaches = (Effect, Size);
            return _reach = EffectArt.Current?.Reach(Effect, Size) ?? Edges.None;
        }
    }

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        if (Finished) return;
        var reach = Reach;
        // A spark that flies farther would leave a trace.
        canvas.PushClip(new(area.Left - reach.Left, area.Top - reach.Top, area.Right + reach.Right, area.Bottom + reach.Bottom));
        EffectArt.Current?.Draw(canvas, Effect, _seen, area, _seed, 0);
        canvas.Pop();
    }
}

/// <summary>An effect in the world. It flies or looks where its node's front points.</summary>
public sealed class WorldEffect : Scenic
{
    const float Pictures = 15;
    const int Films = 3, Directions = 32;

    static readonly List<BatchPart> s_waiting = [];
    static LazyImage? s_image;
    static int s_seed;

    readonly int _seed = ++s_seed;
    float _time;

    public WorldEffect() => Order = 1;

    public string Effect { get; set; } = "";

    /// <summary>The box around which it plays, in the node's units.</summary>
    public Vector2 Size { get; set; } = new(0.8f, 1.2f);

    /// <summary>Where the node lies in the box: 0 at its foot, 1 at its head.</summary>
    public float Anchor { get; set; }

    public bool Finished => EffectArt.Current?.Length(Effect) <= _time;
    internal override bool Seen => !Finished;

    protected override void OnEnable()
    {
        _time = 0;
        base.OnEnable();
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (Finished) return;
        _time += seconds;
        Stir();
    }

    protected internal override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        if (EffectArt.Current is not { } art) return;
        var front = Vector3.TransformNormal(Vector3.UnitZ, Node.World * camera.View);
        var (size, feet, direction) = (Size * Node.LossyScale.Y * camera.Scale, place.Translation, MathF.Atan2(-front.Y, front.X));
        feet.Y += size.Y * Anchor;
        if (!DrawListed(art, canvas, size, feet, direction)) art.Draw(canvas, Effect, _time, Around(feet, size), _seed, direction);
    }

    static SKRect Around(Vector2 feet, Vector2 size) => new(feet.X - size.X / 2, feet.Y - size.Y, feet.X + size.X / 2, feet.Y);

    /// <summary>What ends is played from a few films, in steps, as the blows and hits of a crowd are alike.</summary>
    bool DrawListed(EffectArt art, Canvas canvas, Vector2 size, Vector2 feet, float direction)
    {
        var (scale, time, seed, posture) = (canvas.Stretch, _time, _seed, default(Posture));
        var ends = art.Length(Effect) != null;
        if (ends)
        {
            var turn = art.Turns(Effect) ? (int)MathF.Round(direction / MathF.Tau * Directions) & Directions - 1 : 0;
            var (high, wide) = ((int)MathF.Round(size.Y * scale), (int)MathF.Round(size.X * scale));
            posture = new Posture(Effect, "", (int)(time * Pictures), seed % Films * Directions + turn, high, wide);
            if (FigureSheet.Here.Draw(canvas, posture, feet, scale, false, SKColors.White)) return true;
            (time, seed, direction) = (posture.Moment / Pictures, seed % Films, turn * MathF.Tau / Directions);
        }
        var first = s_waiting.Count;
        if (art.List(Effect, time, Around(default, size * scale), seed, direction, s_waiting) is not { } image) return false;
        s_image = image;
        var parts = CollectionsMarshal.AsSpan(s_waiting)[first..];
        if (ends) FigureSheet.Here.Learn(posture, image, parts);
        var place = Matrix3x2.CreateScale(1 / scale) * Matrix3x2.CreateTranslation(feet);
        foreach (ref var part in parts) part.Place *= place;
        return true;
    }

    /// <summary>Draws what isn't on film, all at once.</summary>
    internal static void DrawWaiting(Canvas canvas)
    {
        if (s_image != null) canvas.DrawBatch(s_image, CollectionsMarshal.AsSpan(s_waiting));
        s_waiting.Clear();
    }
}
