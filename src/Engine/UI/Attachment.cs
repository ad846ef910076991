namespace Engine;

/// <summary>Puts everything at and below its node just above or just below a widget, wherever in the tree it is: for effects.</summary>
public sealed class Attachment : Component
{
    Widget? _target;
    bool _over = true;

    public Widget? Target { get => _target; set { _target = value; Node?.Stage.TouchTree(); } }
    public bool Over { get => _over; set { _over = value; Node?.Stage.TouchTree(); } }

    public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
    {
        if (_target != null && copies.TryGetValue(_target.Node, out var twin)) _target = twin.GetComponent<Widget>();
    }
}

/// <summary>The place of a widget in its panel: by the widget it is attached to, if any, then by its own depth and place in the tree.</summary>
readonly record struct Rank(int Depth, int Place, int Side, int OwnDepth, int OwnPlace) : IComparable<Rank>
{
    public int CompareTo(Rank other)
        => Depth != other.Depth ? Depth.CompareTo(other.Depth)
        : Place != other.Place ? Place.CompareTo(other.Place)
        : Side != other.Side ? Side.CompareTo(other.Side)
        : OwnDepth != other.OwnDepth ? OwnDepth.CompareTo(other.OwnDepth)
        : OwnPlace.CompareTo(other.OwnPlace);
}
