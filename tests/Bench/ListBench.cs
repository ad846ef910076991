using System.Numerics;
using Engine;
using Gallery;
using Game.Item;

/// <summary>What lists and windows full of items cost, by the measure of the busy scene.</summary>
sealed class ListBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        using (var long_ = new List(10_000))
        using (var short_ = new List(100))
        {
            yield return new("scrolling a list of 10,000 rows, against one of 100", Ratio(long_.Scroll, short_.Scroll), 1.2);
            yield return new("memory allocated by scrolling over texts that were seen before", Allocated(long_.Scroll), 0, "bytes");
        }
        using var scene = new BusyScene();
        using var window = new Tiles();
        yield return new("opening a window with 200 item tiles, against a frame of the busy scene", Ratio(window.Open, scene.Whole), 2);
    }

    static long Allocated(Action frame)
    {
        for (var i = 0; i < 60; i++) frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++) frame();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 10;
    }

    abstract class Scene : IDisposable
    {
        protected readonly Window Window = new("list", offscreen: true);
        protected readonly Stage Stage = Stage.Current = new Stage();
        protected readonly UiRoot Interface = new Node("interface").AddComponent<UiRoot>();

        protected void Frame()
        {
            Stage.Update(1 / 30f);
            Stage.LateUpdate(1 / 30f);
            Interface.Draw(Window.Begin());
            Window.Present();
            Window.Device.Finish();
        }

        public void Dispose() => Window.Dispose();
    }

    /// <summary>Rows with two texts each.</summary>
    sealed class List : Scene
    {
        const int Views = 14, Height = 56;

        readonly ScrollView _view;
        readonly string[] _texts = [.. Enumerable.Range(0, 20).Select(i => $"第 {i} 行")];
        int _way = 1;

        public List(int rows)
        {
            var panel = new Node("list", Interface.Node).AddComponent<Panel>();
            (panel.Clips, panel.ClipSize) = (true, new(600, 600));
            _view = panel.Node.AddComponent<ScrollView>();
            var content = new Node("content", panel.Node) { LocalPosition = new(0, 300 - Height / 2, 0) };
            var labels = new Label[Views];
            for (var i = 0; i < Views; i++)
            {
                var row = new Node($"{i}", content).AddComponent<Widget>();
                row.SetSize(580, Height);
                (labels[i] = new Node("text", row.Node) { LocalPosition = new(-180, 0, 0) }.AddComponent<Label>()).SetSize(200, 30);
                var number = new Node("number", row.Node) { LocalPosition = new(180, 0, 0) }.AddComponent<Label>();
                number.SetSize(100, 30);
                number.Text = "12,860";
            }
            var list = content.AddComponent<WrapList>();
            (list.ItemSize, list.MinIndex, list.MaxIndex) = (Height, 1 - rows, 0);
            list.ItemPlaced = (_, view, line) => labels[view].Text = _texts[-line % _texts.Length];
            Frame();
        }

        public void Scroll()
        {
            if (_view.Amount is 0 or 1) _way = _view.Amount == 0 ? 1 : -1;
            _view.Move(new(0, 20 * _way));
            Frame();
        }
    }

    /// <summary>The game's own item icons, in the window that they lie in.</summary>
    sealed class Tiles : IDisposable
    {
        const int Count = 200;
        const string Layout = """<Screen><Window title="背包"><ScrollPanel name="spl" size="100% 500" cell="50 50" columns="20"/></Window></Screen>""";

        readonly Window _window = new("tiles", offscreen: true);
        readonly Hall _hall = new();
        readonly Troupe _troupe;
        readonly int[] _items;
        Release_ScrollPanel? _open;

        public Tiles()
        {
            _troupe = new(_hall);
            _items = [.. Release_ConfigManager.g_Ins.GetList<Release_ItemConfigVo>()!.Select(static row => row.id)];
            Open();
        }

        public void Open()
        {
            _open?.ClearItem();
            _open?.Panel.Destroy();
            var panel = BUILibUtil.Ins.CreatePanel(_hall.Create("tiles.xml", Layout));
            _open = panel.Com<Release_ScrollPanel>("spl");
            for (var i = 0; i < Count; i++) _open.AddItem<Release_ComponentItemView>()!.ShowItem(_items[i % _items.Length], i + 1, 0.5f);
            _open.Reposition(true, false);
            panel.SetActive(true);
            _hall.Step(1 / 30f);
            _hall.Interface.Draw(_window.Begin());
            _window.Present();
            _window.Device.Finish();
        }

        public void Dispose()
        {
            _troupe.Dispose();
            _hall.Dispose();
            _window.Dispose();
        }
    }
}
