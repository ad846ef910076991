using System.Numerics;

namespace Engine;

/// <summary>
/// Draws the widgets at and below its node as one layer, up to the next panel. It can fade them and clip them to a region, which is
/// cut to those of the panels above.
/// </summary>
public sealed class Panel : Component
{
    int _depth;
    float _alpha = 1;
    bool _clips;
    Vector2 _center, _size = new(300, 300), _offset, _softness;

    public int Depth
    {
        get => _depth;
        set
        {
            if (_depth == value) return;
            Set(ref _depth, value);
            Node?.Stage.TouchTree();
        }
    }

    public float Alpha { get => _alpha; set => Set(ref _alpha, value); }

    public bool Clips { get => _clips; set => Set(ref _clips, value); }

    /// <summary>Centre and size of the clip region before it is moved by <see cref="ClipOffset"/>.</summary>
    public Vector2 ClipCenter { get => _center; set => Set(ref _center, value); }
    public Vector2 ClipSize { get => _size; set => Set(ref _size, value); }

    /// <summary>Moves the clip region over the content: the way a scroll panel looks at another part of it.</summary>
    public Vector2 ClipOffset
    {
        get => _offset;
        set
        {
            if (_offset == value) return;
            Set(ref _offset, value);
            ClipMoved?.Invoke(this);
        }
    }

    /// <summary>
    /// Width of the edge along which the content fades out, horizontally and vertically. It lies around the clip region, so that a list's
    /// first row is whole.
    /// </summary>
    public Vector2 ClipSoftness { get => _softness; set => Set(ref _softness, value); }
    public bool SoftClips => _clips && _softness != Vector2.Zero;

    /// <summary>Lies outside the clip regions of the panels above.</summary>
    public bool Free { get; set; }

    /// <summary>Its widgets never rest: they lie below all others and are drawn anew in every picture.</summary>
    public bool Restless { get; set; }

    /// <summary>Whether its widgets can be touched.</summary>
    public bool Touches { get; set; } = true;

    /// <summary>Called whenever the clip offset changes.</summary>
    public Action<Panel>? ClipMoved { get; set; }

    /// <summary>The clip region where it lies now, relative to the node.</summary>
    public Rect ClipRegion => Rect.Around(_center + _offset, _size);

    /// <summary>A corner of the clip region in world space, clockwise from the lower left.</summary>
    public Vector3 WorldCorner(int index)
    {
        var r = ClipRegion;
        return Node.ToWorld(new(index is 0 or 1 ? r.X : r.Right, index is 0 or 3 ? r.Y : r.Top, 0));
    }

    /// <summary>The panel that a node's widgets belong to.</summary>
    public static Panel? Of(Node node) => node.GetComponentAbove<Panel>();

    // What the interface notes down when it puts everything in order.
    internal Panel? Above;
    internal int Rank, First, End;
    internal bool Moves;

    /// <summary>Lies under a veil, so that what plays on and on may stand still.</summary>
    internal bool Rests;

    // What it does to its widgets in the picture: how strongly they show, where they are cut, and a count of changes of this.
    internal float Strength;
    internal Rect Region;
    internal int Looks;

    // When the player first saw it; 0 before.
    internal double SeenAt;

    protected override void OnDisable() => SeenAt = 0;

    // How much of the picture is covered by widgets that have moved since the last one.
    internal float Pulled;

    internal bool Shows(Vector2 world)
    {
        for (var panel = this; panel != null; panel = panel.Free ? null : panel.Above)
            if (panel.Clips && !panel.ClipRegion.Contains(Flat(panel.Node.ToLocal(new(world, 0))))) return false;
        return true;

        static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
    }

    bool _changed = true;

    /// <summary>Works out strength and region from the panel above; the region is in the space of the interface.</summary>
    internal void Settle(in Matrix4x4 intoRoot, Rect whole)
    {
        var (strength, region) = (_alpha * (Above?.Strength ?? 1), Above == null || Free ? whole : Above.Region);
        if (_clips)
        {
            var seen = Rect.Around(_center + _offset, _size + 2 * _softness);
            region = region.Intersect(seen.Transform(Node.World * intoRoot));
        }
        if (!_changed && strength == Strength && region == Region) return;
        (Strength, Region, _changed) = (strength, region, false);
        Looks++;
    }

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        _changed = true;
        Node?.Stage.Touch();
    }
}
