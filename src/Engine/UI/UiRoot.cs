using System.Numerics;

namespace Engine;

/// <summary>
/// The root of an interface: its size in units, the order of everything in it, and the way of the pointer and the keys to its widgets.
/// Places are given from its centre, y up.
/// </summary>
public sealed partial class UiRoot : Component
{
    readonly List<Panel> _panels = [];
    readonly List<Widget> _widgets = [];
    readonly List<(Widget Widget, Attachment Attachment)> _attached = [];
    long _orderedAt = -1;
    float _cameraSize = 1;
    int _resting, _place, _width = (int)Window.Design.X, _height = (int)Window.Design.Y;

    public int DesignWidth { get => _width; set { _width = value; Anchors(); } }
    public int DesignHeight { get => _height; set { _height = value; Anchors(); } }
    public Rect Area => Rect.Around(default, new(_width, _height));

    /// <summary>How much more than its size is seen: 1 as it is, 2 everything half as large.</summary>
    public float CameraSize
    {
        get => _cameraSize;
        set
        {
            if (_cameraSize == value || !(value > 0)) return;
            _cameraSize = value;
            Node?.Stage.Touch();
        }
    }

    public static UiRoot? Of(Node node) => node.GetComponentAbove<UiRoot>();

    /// <summary>A place in the interface as a node below it sees it.</summary>
    public Vector2 ToLocal(Node node, Vector2 at)
    {
        var local = node.ToLocal(Node.ToWorld(new(at, 0)));
        return new(local.X, local.Y);
    }

    public Vector2 ToWorldDirection(Vector2 delta)
    {
        var world = Node.World;
        return Vector2.TransformNormal(delta, new Matrix3x2(world.M11, world.M12, world.M21, world.M22, 0, 0));
    }

    /// <summary>Puts all anchored nodes in their places again.</summary>
    public void Anchors()
    {
        if (Node == null) return;
        foreach (var anchor in Node.GetComponentsBelow<Anchor>()) anchor.Reposition();
    }

    // ---- order ------------------------------------------------------------------------------------------------

    /// <summary>All panels and widgets that take part, from the lowest to the topmost.</summary>
    internal (List<Panel> Panels, List<Widget> Widgets) Order()
    {
        if (_orderedAt == Node.Stage.TreeChanges) return (_panels, _widgets);
        _orderedAt = Node.Stage.TreeChanges;
        _panels.Clear();
        _widgets.Clear();
        _attached.Clear();
        _place = 0;
        if (Node.ActiveInHierarchy) List(Node, null, null, null);
        foreach (var (widget, attachment) in _attached)
        {
            var target = attachment.Target!;
            if (target.Listed != _orderedAt) continue; // hidden: there is nothing to lie over or under
            widget.Layer = target.Layer;
            widget.Rank = new(target.Rank.Depth, target.Rank.Place, attachment.Over ? 1 : -1, widget.Depth, widget.Rank.OwnPlace);
        }
        _panels.Sort(static (a, b) =>
            a.Moves != b.Moves ? b.Moves.CompareTo(a.Moves)
            : a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth)
            : a.Rank.CompareTo(b.Rank));
        for (var i = 0; i < _panels.Count; i++) _panels[i].Rank = i;
        _widgets.Sort(static (a, b) => a.Layer != b.Layer ? a.Layer!.Rank.CompareTo(b.Layer!.Rank) : a.Rank.CompareTo(b.Rank));
        var next = 0;
        foreach (var panel in _panels)
        {
            panel.First = next;
            while (next < _widgets.Count && _widgets[next].Layer == panel) next++;
            panel.End = next;
        }
        _resting = _panels.FindIndex(static p => !p.Moves) is var first and >= 0 ? first : _panels.Count;
        return (_panels, _widgets);
    }

    void List(Node node, Panel? panel, Widget? above, Attachment? attachment)
    {
        var place = _place++; // every widget counts further, since a node may have several
        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not { Enabled: true } component) continue;
            if (component is Panel own)
            {
                (own.Above, own.Rank, own.Moves) = (panel, place, own.Restless || panel?.Moves == true);
                _panels.Add(panel = own);
            }
            else if (component is Attachment { Target.Alive: true } attached) attachment = attached;
        }
        var parent = above;
        if (panel != null)
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is not Widget { Enabled: true } widget) continue;
                (widget.Layer, widget.Above, widget.Rank, widget.Listed) = (panel, parent, new(widget.Depth, place, 0, 0, place), _orderedAt);
                place = _place++;
                _widgets.Add(above = widget);
                if (attachment != null) _attached.Add((widget, attachment));
            }
        for (var i = 0; i < node.Children.Count; i++) if (node.Children[i].ActiveSelf) List(node.Children[i], panel, above, attachment);
    }

    const float Rounding = 0.01f;

    /// <summary>The node whose touchable widget is topmost there, or whose content can be scrolled there.</summary>
    public Node? Hit(Vector2 at) => Hit(at, isLed: false);

    Node? Hit(Vector2 at, bool isLed)
    {
        if (!Area.Inflate(Rounding).Contains(at / _cameraSize)) return null; // what lies beside the picture isn't seen
        var (panels, widgets) = Order();
        var world = Node.ToWorld(new(at, 0));
        var flat = new Vector2(world.X, world.Y);
        for (var p = panels.Count - 1; p >= 0; p--)
        {
            var panel = panels[p];
            if (!panel.Touches || !panel.Shows(flat)) continue;
            for (var i = panel.End - 1; i >= panel.First; i--)
            {
                var whole = widgets[i].TouchesCarrier ? widgets[i].Above : widgets[i];
                if (whole is not { Touchable: true }) continue;
                var local = whole.Node.ToLocal(world) * whole.Pressed;
                if (whole != widgets[i]) local = widgets[i].Node.ToLocal(whole.Node.ToWorld(local));
                if (!(widgets[i].TouchRect ?? widgets[i].LocalRect).Inflate(Rounding).Contains(new(local.X, local.Y))) continue;
                if (whole.TouchesAt is not { Alive: true } there) return whole.Node;
                if (isLed) continue;
                if (there.ActiveInHierarchy && there.GetComponent<Widget>() is { Enabled: true, Touchable: true }) return there;
                var place = Node.ToLocal(there.World.Translation);
                return Hit(new(place.X, place.Y), isLed: true);
            }
            if (panel.Clips && panel.Node.GetComponent<ScrollView>() is { } view && (view.CanMove(true) || view.CanMove(false))) return panel.Node;
        }
        return null;
    }
}
