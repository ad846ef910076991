using System.Reflection;
using Engine;
using Game.Core;

namespace Layout;

/// <summary>Opens layouts together with the screens and list items that use them and reports what a player would stumble over.</summary>
sealed class Lint(Painter painter) : IListItems
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Window _window = Window.Headless();

    public int Run(string[] names)
    {
        DataMgr.g_Ins.Clear(); // screens ask the models while they bind
        MvcMgr.g_Ins.InitData();
        Release_GameObject.ListItems = this;
        var users = ScreenInfo.All.Select(s => (s.Layout, s.Name)).Concat(Registrations.Items.Select(i => (i.Layout, i.Name)))
            .Where(u => TypeNames.Find(u.Name) != null).ToLookup(u => u.Layout, u => TypeNames.Find(u.Name)!);
        var files = Directory.EnumerateFiles("content/layouts", "*.xml", SearchOption.AllDirectories)
            .Where(f => Path.GetFileName(Path.GetDirectoryName(f)) != "templates").Select(f => Path.GetFileNameWithoutExtension(f)!).ToHashSet();
        foreach (var missing in users.Where(u => !files.Contains(u.Key) && Wanted(u.Key))) Log.Error($"{missing.First().Name} has no layout {missing.Key}");
        var count = 0;
        foreach (var name in files.Where(Wanted).Order(StringComparer.Ordinal))
        {
            if (painter.Open(name) is not { } root) continue;
            Look(name, root);
            Ink.Look(name, root, _window);
            foreach (var user in users[name]) Bind(name, user);
            count++;
        }
        DataMgr.g_Ins.Clear();
        Release_GameObject.ListItems = null;
        return count;

        bool Wanted(string name) => names.Length == 0 || names.Contains(name);
    }

    static void Look(string name, UiRoot root)
    {
        foreach (var label in root.Node.GetComponentsBelow<Label>())
            if (label.Layout.Clipped || label.Layout.FontSize < label.FontSize * 0.7f)
                Log.Error($"{name}: \"{label.Text}\" doesn't fit into {label.Node.Name}");
        foreach (var input in root.Node.GetComponentsBelow<InputField>(true))
            if (input.Node.GetComponentBelow<Label>(true) is not { Node.ActiveSelf: true })
                Log.Error($"{name}: what is typed into {input.Node.Name} can't be seen");
        foreach (var button in root.Node.GetComponentsBelow<Button>())
        {
            var center = button.Node.GetComponent<Widget>() is { } widget ? button.Node.ToWorld(new(widget.LocalRect.Center, 0)) : button.Node.Position;
            if (MathF.Abs(center.X) > 640 || MathF.Abs(center.Y) > 360 || Clipped(button.Node)) continue; // in reach after scrolling
            var hit = root.Hit(new(center.X, center.Y));
            if (hit == null || !hit.IsBelow(button.Node)) Log.Error($"{name}: a click on {button.Node.Name} reaches {hit?.Name ?? "nothing"}");
        }
    }

    static bool Clipped(Node node) => node.GetComponentAbove<Panel>() is { Clips: true } panel
        && panel.Node.ToLocal(node.Position) is var at && !panel.ClipRegion.Contains(new(at.X, at.Y));

    /// <summary>Lets the code find its widgets; each one missing is an error line of its panel.</summary>
    void Bind(string name, Type user)
    {
        if (painter.Open(name) is not { } root) return;
        var panel = BUILibUtil.Ins.CreatePanel(root.Node.Children[^1]);
        try
        {
            var code = Activator.CreateInstance(user)!;
            if (code is Release_BaseMediator)
            {
                var mask = new BComponentMaskView();
                mask.Init(BUILibUtil.Ins.CreatePanel(painter.Add("mask", root.Node)));
                typeof(Release_BaseMediator).GetProperty(nameof(Release_BaseMediator.mRelease_Panel))!.SetValue(code, panel);
                typeof(Release_BaseMediator).GetProperty(nameof(Release_BaseMediator.maskView))!.SetValue(code, mask);
            }
            if (code is Release_BaseComponentView view) view.Init(panel);
            else user.GetMethod("Init", Any, [])!.Invoke(code, null);
        }
        catch (Exception e)
        {
            // What goes on from there needs a running game.
            Log.Info($"{user.Name} stops at {(e.InnerException ?? e).Message}");
        }
    }

    T? IListItems.GetComponentView<T>() where T : class
    {
        if (Registrations.Items.FirstOrDefault(static item => item.Name == typeof(T).Name).Layout is not { } layout) return null;
        var view = new T();
        view.Init(BUILibUtil.Ins.CreatePanel(painter.Add(layout, Stage.Current.Roots[0])));
        return view;
    }

    void IListItems.RemoveComponentView(Release_BaseComponentView view) => view.Destroy();
}
