using System.Numerics;

namespace Engine;

/// <summary>
/// A place in the tree of the stage: position, rotation and scale relative to its parent, an active flag, a layer, and
/// components that give it looks and behaviour. y points up.
/// A destroyed node stays recognisable: it converts to false, so <c>if (node)</c> asks whether it still exists.
/// </summary>
public sealed class Node
{
    readonly List<Node> _children = [];
    readonly List<Component> _components = [];
    Vector3 _position, _scale = Vector3.One;
    Quaternion _rotation = Quaternion.Identity;
    Matrix4x4 _world;
    bool _worldValid, _activeSelf = true;

    public Node(string name = "", Node? parent = null) : this(name, parent, Stage.Current) { }

    internal Node(string name, Node? parent, Stage stage)
    {
        Name = name;
        Stage = stage;
        if (parent != null) SetParent(parent, keepWorld: false);
        else stage.Adopt(this);
    }

    public string Name { get; set; }
    public Stage Stage { get; }
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => _children;
    public IReadOnlyList<Component> Components => _components;
    public int Layer { get; set; }

    /// <summary>False once the node was destroyed.</summary>
    public bool Alive { get; private set; } = true;

    public static implicit operator bool(Node? node) => node is { Alive: true };

    // ---- place ------------------------------------------------------------------------------------------------

    public Vector3 LocalPosition
    {
        get => _position;
        set { if (_position != value) { _position = value; Moved(); } }
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set { if (_rotation != value) { _rotation = value; Moved(); } }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set { if (_scale != value) { _scale = value; Moved(); } }
    }

    /// <summary>Rotation about x, y and z in degrees, applied z first, then x, then y.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Angles.FromRotation(_rotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Matrix4x4 World
    {
        get
        {
            if (_worldValid) return _world;
            _world = Matrix4x4.CreateScale(_scale);
            if (!_rotation.IsIdentity) _world *= Matrix4x4.CreateFromQuaternion(_rotation); // few nodes are turned
            _world.Translation = _position;
            if (Parent != null) _world *= Parent.World;
            _worldValid = true;
            return _world;
        }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? _rotation : Quaternion.Normalize(Parent.Rotation * _rotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// <summary>The scale that results from all parents; exact as long as none of them is rotated against its scale.</summary>
    public Vector3 LossyScale => Parent == null ? _scale : _scale * Parent.LossyScale;

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);
    public Vector3 ToLocal(Vector3 world) => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    void Moved()
    {
        Stage.Touch();
        Invalidate();
    }

    // An invalid node has only invalid descendants, so the walk ends at the first one that is invalid already.
    void Invalidate()
    {
        if (!_worldValid) return;
        _worldValid = false;
        foreach (var child in _children) child.Invalidate();
    }

    // ---- tree -------------------------------------------------------------------------------------------------

    public void SetParent(Node? parent, bool keepWorld = true)
    {
        if (parent == Parent && (parent != null || _adopted)) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{this} cannot become a child of its own descendant");
        var world = keepWorld ? World : default;
        var wasActive = ActiveInHierarchy;
        Detach();
        Parent = parent;
        if (parent != null) parent._children.Add(this);
        else Stage.Adopt(this);
        _worldValid = true;
        Invalidate();
        if (keepWorld)
        {
            if (parent != null && Matrix4x4.Invert(parent.World, out var inverse)) world *= inverse;
            if (Matrix4x4.Decompose(world, out var scale, out var rotation, out var position)) (_scale, _rotation, _position) = (scale, rotation, position);
        }
        Stage.TouchTree();
        if (wasActive != ActiveInHierarchy) ApplyActive(ActiveInHierarchy);
    }

    bool _adopted;
    internal void MarkRoot(bool root) => _adopted = root;

    void Detach()
    {
        if (Parent != null)
        {
            Stage.TouchTree();
            Parent._children.Remove(this);
        }
        else if (_adopted) Stage.Release(this);
        Parent = null;
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Stage.TouchTree();
        }
    }

    /// <summary>The node at a path of names such as "Camera/Anchor", or none. Inactive nodes count.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var part in path.Split('/'))
        {
            node = node._children.Find(c => c.Name == part);
            if (node == null) return null;
        }
        return node;
    }

    /// <summary>The first node of that name below this one, depth first. Inactive nodes count.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var child in _children)
            if ((child.Name == name ? child : child.FindDeep(name)) is { } found) return found;
        return null;
    }

    public bool IsBelow(Node other)
    {
        for (var node = this; node != null; node = node.Parent) if (node == other) return true;
        return false;
    }

    // ---- life -------------------------------------------------------------------------------------------------

    public bool ActiveSelf => _activeSelf;
    public bool ActiveInHierarchy => Alive && _activeSelf && (Parent == null || Parent.ActiveInHierarchy);

    public void SetActive(bool active)
    {
        if (_activeSelf == active || !Alive) return;
        _activeSelf = active;
        Stage.TouchTree();
        if (Parent == null || Parent.ActiveInHierarchy) ApplyActive(active);
    }

    void ApplyActive(bool active)
    {
        for (var i = 0; i < _components.Count; i++) _components[i].NodeActive(active);
        for (var i = 0; i < _children.Count; i++) if (_children[i]._activeSelf) _children[i].ApplyActive(active);
    }

    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    public Component AddComponent(Component component)
    {
        _components.Add(component);
        component.Attach(this);
        return component;
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in _components) if (component is T found) return found;
        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>The first such component here or below, depth first.</summary>
    public T? GetComponentBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !ActiveInHierarchy) return null;
        return Search(this, inactiveToo);

        static T? Search(Node node, bool inactiveToo)
        {
            if (node.GetComponent<T>() is { } own) return own;
            foreach (var child in node._children)
                if ((inactiveToo || child._activeSelf) && Search(child, inactiveToo) is { } found) return found;
            return null;
        }
    }

    public T? GetComponentAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.GetComponent<T>() is { } found) return found;
        return null;
    }

    /// <summary>All such components here and below, depth first.</summary>
    public List<T> GetComponentsBelow<T>(bool inactiveToo = false, List<T>? into = null) where T : class
    {
        into ??= [];
        if (inactiveToo || ActiveInHierarchy) Collect(this, inactiveToo, into);
        return into;

        static void Collect(Node node, bool inactiveToo, List<T> into)
        {
            foreach (var component in node._components) if (component is T found) into.Add(found);
            foreach (var child in node._children) if (inactiveToo || child._activeSelf) Collect(child, inactiveToo, into);
        }
    }

    internal void Remove(Component component) => _components.Remove(component);

    /// <summary>A deep copy with copies of all components, under the given parent or at the root of a stage, this node's unless given.</summary>
    public Node Clone(Node? parent = null, Stage? stage = null)
    {
        var copy = new Node(Name, parent, parent?.Stage ?? stage ?? Stage) { Layer = Layer, _position = _position, _rotation = _rotation, _scale = _scale };
        copy._activeSelf = false; // components wake once the copy is whole
        var nodes = new Dictionary<Node, Node>();
        CopyInto(copy, nodes);
        foreach (var (from, to) in nodes)
            for (var i = 0; i < from._components.Count; i++) to._components[i].Rebind(from._components[i], nodes);
        copy.SetActive(_activeSelf);
        return copy;
    }

    void CopyInto(Node copy, Dictionary<Node, Node> nodes)
    {
        nodes[this] = copy;
        foreach (var component in _components) copy.AddComponent(component.Copy());
        foreach (var child in _children)
        {
            var twin = new Node(child.Name, copy, copy.Stage)
            {
                Layer = child.Layer, _position = child._position, _rotation = child._rotation, _scale = child._scale, _activeSelf = child._activeSelf,
            };
            child.CopyInto(twin, nodes);
        }
    }

    /// <summary>Takes the node and all below it off the stage, now and for good.</summary>
    public void Destroy()
    {
        if (!Alive) return;
        SetActive(false);
        Detach();
        Bury();
    }

    void Bury()
    {
        for (var i = _children.Count - 1; i >= 0; i--) _children[i].Bury();
        Alive = false;
        for (var i = _components.Count - 1; i >= 0; i--) _components[i].Bury();
        _components.Clear();
        _children.Clear();
        Parent = null;
    }

    public override string ToString()
    {
        var path = Name;
        for (var above = Parent; above != null; above = above.Parent) path = above.Name + "/" + path;
        return Alive ? path : path + " (destroyed)";
    }
}
