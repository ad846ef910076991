using System.Numerics;
using Engine;

namespace Gallery;

/// <summary>A hand on the page and on its clock.</summary>
public sealed class Hand(Hall hall)
{
    const float Frame = 1 / 30f;

    public List<string> Faults { get; } = [];

    public void Expect<T>(T expected, T found, string what)
    {
        if (!EqualityComparer<T>.Default.Equals(expected, found)) Faults.Add($"{what}: {expected} expected, {found} found");
    }

    public void Wait(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= Frame) hall.Step(MathF.Min(left, Frame));
    }

    Vector2 Middle(Node node)
    {
        var center = node.GetComponent<Widget>()?.LocalRect.Center ?? node.GetComponent<Panel>()?.ClipRegion.Center ?? default;
        var world = node.ToWorld(new(center, 0));
        return new(world.X, world.Y);
    }

    public void Click(Node node) => Hold(node, Frame);

    public void Hold(Node node, float seconds)
    {
        var at = Middle(node);
        hall.Interface.ForgetClick();
        hall.Interface.PointerMove(0, at);
        hall.Interface.PointerDown(0, at);
        Wait(seconds);
        hall.Interface.PointerUp(0, at);
        Wait(Frame);
    }

    /// <param name="held">Looks at the scene before the finger lets go.</param>
    public void Drag(Node node, float dx, float dy, Action? held = null) => Drag(node, Middle(node) + new Vector2(dx, dy), held);
    public void Drag(Node node, Node to) => Drag(node, Middle(to), null);

    void Drag(Node node, Vector2 to, Action? held)
    {
        var from = Middle(node);
        hall.Interface.PointerDown(0, from);
        for (var i = 1; i <= 6; i++)
        {
            hall.Interface.PointerMove(0, Vector2.Lerp(from, to, i / 6f));
            Wait(Frame);
        }
        Wait(0.2f); // no swing
        held?.Invoke();
        hall.Interface.PointerUp(0, to);
        Wait(1);
    }

    public void Wheel(Node node, float notches)
    {
        hall.Interface.PointerWheel(Middle(node), notches);
        Wait(1.5f);
    }

    public void Type(string text) => hall.Interface.Handle(InputEvent.Type(text));
    public void Press(Key key) => hall.Interface.Handle(InputEvent.Press(key));
}
