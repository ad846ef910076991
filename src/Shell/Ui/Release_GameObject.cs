using System.Numerics;
using Engine;

public enum eComponentType
{
    GameObject = 0, Sprite = 1, Button = 2, Input = 3, Label = 4, PopupList = 5, ProgressBar = 6, ScrollBar = 7, Slider = 8,
    Checkbox = 9, ScrollPanel = 10, Texture = 11, Grid = 12, Widget = 13,
}

public interface IListItems
{
    T? GetComponentView<T>() where T : Release_BaseComponentView, new();
    void RemoveComponentView(Release_BaseComponentView view);
}

/// <summary>
/// What code holds of a layout's node. Its panel makes it when the layout loads, sets node and panel and calls <see cref="Init"/> once.
/// </summary>
public class Release_GameObject
{
    /// <summary>Makes the views of list items; the logic sets it when it starts.</summary>
    public static IListItems? ListItems { get; set; }

    public eComponentType componentType;
    public readonly List<Release_BaseComponentView> viewList = [];

    public Release_GameObject() : this(eComponentType.GameObject) { }
    protected Release_GameObject(eComponentType type) => componentType = type;

    public Node Go { get; set; } = null!;
    public Release_Panel Panel { get; set; } = null!;

    /// <summary>The node; code that moves things speaks of it by this name.</summary>
    public Node tf => Go;

    public virtual void Init() { }

    /// <summary>A new view of the list item T under this node; none when no layout is known for it.</summary>
    public virtual T? AddItem<T>() where T : Release_BaseComponentView, new() => AddItem<T>(Go);

    protected T? AddItem<T>(Node? parent) where T : Release_BaseComponentView, new()
    {
        if (ListItems?.GetComponentView<T>() is not { } view) return null;
        viewList.Add(view);
        UITool.AddChild(view.go, parent);
        view.panel!.SetDepthOffset(Panel.depthOffset);
        return view;
    }

    public virtual void RemoveItem(Release_BaseComponentView view)
    {
        if (viewList.Remove(view)) ListItems?.RemoveComponentView(view);
        else Log.Error($"RemoveItem error :  {Panel.go?.Name} -> {Go.Name}");
    }

    public virtual void ClearItem() => ClearItem(Go);

    protected void ClearItem(Node? parent)
    {
        var views = new HashSet<Node?>(viewList.Select(v => v.go));
        if (parent)
            foreach (var child in parent!.Children.ToArray())
                if (views.Contains(child)) child.SetParent(null, keepWorld: false);
                else child.Destroy(); // nobody holds what was put there by hand
        foreach (var view in viewList) ListItems?.RemoveComponentView(view);
        viewList.Clear();
    }

    public virtual Widget? GetWidget() => Go.GetComponent<Widget>();

    public void SetActive(bool isActive)
    {
        if (Go && Go.ActiveSelf != isActive) Go.SetActive(isActive);
    }

    /// <summary>The node's own flag, whatever its parents say.</summary>
    public bool GetActive() => Go && Go.ActiveSelf;

    public Vector2 Position
    {
        get => new(Go.LocalPosition.X, Go.LocalPosition.Y);
        set => Go.LocalPosition = new(value, Go.LocalPosition.Z);
    }

    public Vector3 EulerAngles { get => Go.LocalEulerAngles; set => Go.LocalEulerAngles = value; }

    protected string Place => $"{Panel.go?.Name} -> {Go.Name}";
}
