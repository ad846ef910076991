using System.Numerics;

namespace Engine;

public enum MotionOf { Position, Scale, Alpha, Rotation }

public enum Loop { Once, Repeat, PingPong }

/// <summary>
/// A movement that belongs to a layout: it plays when its node shows, or when it is told to. Positions are relative to where the node
/// stands, the rest are values as they are.
/// </summary>
public sealed class Motion : Component
{
    Tween? _tween;
    Vector3? _home;
    int _picture;

    public MotionOf Of { get; set; }
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }
    public float Seconds { get; set; } = 0.3f;
    public float Delay { get; set; }
    public Ease Ease { get; set; }
    public Loop Loop { get; set; }
    public bool PlayOnShow { get; set; } = true;
    public Action? Finished { get; set; }

    public bool Playing => _tween is { Finished: false, Paused: false };

    protected override void OnEnable()
    {
        if (PlayOnShow) Play();
    }

    protected override void OnDisable() => Stop();

    public void Play() => Run(From, To);
    public void Stop() => _tween?.Stop();

    void Run(Vector3 from, Vector3 to)
    {
        _home ??= Node.LocalPosition;
        Show(from);
        _tween = Node.Stage.Tweens.Start(from, to, Seconds, Loop == Loop.Once ? Show : ShowAtTimes)
            .Ease(Ease).Delay(Delay).On(this, "motion").Then(() => Finished?.Invoke());
        if (Loop != Loop.Once) _tween.Repeat(0, back: Loop == Loop.PingPong);
    }

    /// <summary>What never ends moves along with flags and glows, as each further picture takes its time.</summary>
    void ShowAtTimes(Vector3 value)
    {
        if (!Alive || Node.Stage.Picture() is var picture && picture == _picture) return;
        _picture = picture;
        Show(value);
    }

    void Show(Vector3 value)
    {
        if (!Alive) return;
        switch (Of)
        {
            case MotionOf.Position: Node.LocalPosition = (_home ??= Node.LocalPosition) + value; break;
            case MotionOf.Scale: Node.LocalScale = value; break;
            case MotionOf.Rotation: Node.LocalEulerAngles = value; break;
            case MotionOf.Alpha:
                if (Node.GetComponent<Panel>() is { } panel) panel.Alpha = value.X;
                else if (Node.GetComponent<Widget>() is { } widget) widget.Alpha = value.X;
                break;
        }
    }

    public override Component Copy()
    {
        var copy = (Motion)base.Copy();
        (copy._tween, copy._home) = (null, null);
        return copy;
    }
}
