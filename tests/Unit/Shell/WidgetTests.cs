using System.Numerics;
using Engine;
using Xunit;

/// <summary>What code holds of a layout's nodes, and the behaviours on them.</summary>
public sealed class WidgetTests
{
    readonly Stage _stage = Stage.Current = new Stage();
    readonly UiRoot _root = new Node("root").AddComponent<UiRoot>();
    readonly Node _layout;

    public WidgetTests()
    {
        _layout = new Node("p_sample", _root.Node);
        _layout.AddComponent<Panel>();
    }

    Release_Panel Panel => BUILibUtil.Ins.CreatePanel(_layout);

    static Node Add(Node parent, string name, int width = 100, int height = 100)
    {
        var node = new Node(name, parent);
        node.AddComponent<Sprite>().SetSize(width, height);
        return node;
    }

    void Step(float seconds, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            _stage.Update(seconds);
            _stage.LateUpdate(seconds);
        }
    }

    void Click(Node node)
    {
        var at = node.Position;
        _root.ForgetClick();
        _root.PointerDown(0, new(at.X, at.Y));
        _root.PointerUp(0, new(at.X, at.Y));
    }

    [Theory]
    [InlineData("(Button)btn_close", typeof(Release_Button))]
    [InlineData("(Button)(Grid)both", typeof(Release_Button))]
    [InlineData("(GameObject)list(Grid)", typeof(Release_Grid))]
    [InlineData("old(Table)", typeof(Release_Table))]
    [InlineData("(Button)component", typeof(Release_Button))]
    [InlineData("(Slider)volume", null)]
    [InlineData("old(Button)", null)]
    [InlineData("component_item", null)]
    public void A_nodes_name_decides_what_code_finds(string name, Type? expected)
    {
        var first = Add(_layout, name);
        Add(Add(_layout, "group"), name);
        Add(first, "(Label)inside");
        var panel = Panel;
        Assert.Equal(expected, panel.GetCom(name)?.GetType());
        Assert.Equal(expected == null ? null : first, panel.GetCom(name)?.Go); // the first of two
        Assert.Equal(!name.StartsWith("component"), panel.GetCom("(Label)inside") != null);
    }

    [Fact]
    public void A_touch_that_stays_repeats_itself()
    {
        var node = Add(_layout, "(Button)add");
        var button = (Release_Button)Panel.GetCom(node.Name)!;
        var frames = new List<int>();
        var frame = 0;
        button.SetLongPressDeleate(_ => frames.Add(frame));
        for (var round = 0; round < 2; round++) // and begins from nothing the next time
        {
            frames.Clear();
            _root.PointerDown(0, default);
            for (frame = 1; frame <= 12; frame++) Step(1 / 16f);
            _root.PointerUp(0, default);
            for (frame = 13; frame <= 20; frame++) Step(1 / 16f);
            Assert.Equal([8, 10, 12], frames);
        }
    }

    [Fact]
    public void A_button_that_is_switched_off_under_the_finger_is_let_go_with_it()
    {
        var node = Add(_layout, "(Button)add");
        var button = (Release_Button)Panel.GetCom(node.Name)!;
        var (repeats, clicks) = (0, 0);
        button.SetLongPressDeleate(_ => repeats++);
        button.SetClickDelegate(_ => clicks++);
        _root.PointerDown(0, default);
        Step(1 / 16f, 12);
        button.SetEnable(false); // there was no more to spend
        _root.PointerUp(0, default);
        button.SetEnable(true);
        repeats = 0;
        Step(1 / 16f, 20);
        Assert.Equal((0, 0), (repeats, clicks));
    }

    [Fact]
    public void A_button_that_is_switched_off_shows_it_in_its_texts()
    {
        var node = Add(_layout, "(Button)buy");
        var label = new Node("Label", node).AddComponent<Label>();
        var clicks = 0;
        var button = (Release_Button)Panel.GetCom(node.Name)!;
        button.SetClickDelegate(_ => clicks++);
        button.SetEnable(false);
        Click(node);
        Assert.Equal((0, Release_Button.btnLabelDisabledColor, Color.White), (clicks, label.Color, button.uiSprite!.Color));
        button.SetEnable(true);
        Click(node);
        Assert.Equal((1, Release_Button.btnLabelNormalColor), (clicks, label.Color));

        foreach (var (on, words) in ((bool, Color)[])[(false, Release_Button.btnLabelDisabledColor), (true, Release_Button.btnLabelNormalColor)])
        {
            _layout.SetActive(false); // on a hidden page
            button.SetEnable(on);
            _layout.SetActive(true);
            Assert.Equal(words, label.Color);
        }
    }

    [Fact]
    public void One_box_of_a_group_is_ticked_and_all_are_told_in_order()
    {
        var (heard, group, boxes) = (new List<string>(), new List<Release_Checkbox>(), new List<Release_Checkbox>());
        for (var i = 0; i < 2; i++)
        {
            var node = Add(_layout, $"(Checkbox){i}");
            node.LocalPosition = new(i * 200, 0, 0);
            foreach (var part in (string[])["checkmark", "selected", "uncheck"]) new Node(part, node).AddComponent<Label>();
        }
        var panel = Panel;
        for (var i = 0; i < 2; i++)
        {
            var (box, name) = ((Release_Checkbox)panel.GetCom($"(Checkbox){i}")!, i);
            box.SetGroup(group);
            box.SetStateChange((_, on) => heard.Add($"{name} {on}"));
            boxes.Add(box);
        }

        Click(boxes[0].Go);
        Click(boxes[0].Go); // stays, and says so again
        Click(boxes[1].Go);
        Assert.Equal(["0 True", "0 True", "0 False", "1 True"], heard);
        Assert.Equal((true, false), (boxes[1].Go.Find("selected")!.ActiveSelf, boxes[1].Go.Find("uncheck")!.ActiveSelf));

        heard.Clear();
        boxes[1].Enabled = false;
        Click(boxes[1].Go);
        Assert.Equal(["1 False"], heard);
        Assert.Equal([boxes[0]], group);

        boxes[0].canEmpty = true;
        boxes[0].SetCheckmark(true); // only seems so
        Click(boxes[0].Go);
        Click(boxes[0].Go);
        Assert.False(boxes[0].IsChecked);
    }

    [Theory]
    [InlineData(3, 0, false, true)]
    [InlineData(2, 0, false, false)]
    [InlineData(2, 0, true, true)]
    [InlineData(1, 0, false, false)]
    [InlineData(1, 400, false, true)]
    [InlineData(1, 200, false, false)]
    public void A_list_scrolls_when_it_holds_more_than_it_shows(int cells, int textHeight, bool always, bool expected)
    {
        var node = new Node("(ScrollPanel)list", _layout);
        var clip = node.AddComponent<Panel>();
        (clip.Clips, clip.ClipSize) = (true, new(300, 250));
        var view = node.AddComponent<ScrollView>();
        var offset = new Node("offset", node);
        var grid = offset.AddComponent<Grid>();
        (grid.Arrangement, grid.CellHeight) = (Arrangement.Vertical, 100);
        for (var i = 0; i < cells; i++)
            if (textHeight == 0) Add(offset, $"{i}");
            else new Node($"{i}", offset).AddComponent<Label>().Height = textHeight;
        var list = (Release_ScrollPanel)Panel.GetCom(node.Name)!;
        list.Reposition(false, always);
        Assert.Equal(expected, view.Enabled);

        view.Bar = new Node("bar", _layout).AddComponent<ScrollBar>();
        view.LateUpdate(0);
        list.dragOffset = new(0, -120);
        view.LateUpdate(0);
        Assert.Equal((new Vector3(0, 120, 0), new Vector2(0, -120)), (node.LocalPosition, clip.ClipOffset));
        Assert.Equal(view.Amount, view.Bar.Value);
    }

    [Theory]
    [InlineData(Movement.Vertical, 3, 200, 100, 7, "0,0 200,0 400,0 0,-100 200,-100 400,-100 0,-200", -2, 0)]
    [InlineData(Movement.Horizontal, 2, 150, 80, 5, "0,0 0,-80 150,0 150,-80 300,0", 0, 2)]
    public void A_long_list_fills_its_lines_one_after_the_other(Movement way, int perLine, int width, int height, int views, string places, int first, int last)
    {
        var node = new Node("(ScrollPanel)list", _layout);
        node.AddComponent<Panel>().Clips = true;
        node.AddComponent<ScrollView>().Movement = way;
        var content = new Node("(MultiWarp)content", new Node("offset", node));
        var list = content.AddComponent<MultiWarpContent>();
        list.SetCells(width, height, perLine, way == Movement.Horizontal);
        for (var i = 0; i < views; i++) Add(content, $"{i}");
        var panel = Panel;
        var shown = new SortedDictionary<int, (int Row, bool Beyond)>();
        var driver = (BCMultiWarp)panel.GetCom(content.Name)!;
        driver.InitMultiWarp(views, (view, row, beyond) => shown[view] = (row, beyond), (Release_ScrollPanel)panel.GetCom(node.Name)!);
        driver.InitContent(views - 1);
        Assert.Equal(places, string.Join(' ', content.Children.Select(c => $"{c.LocalPosition.X},{c.LocalPosition.Y}")));
        Assert.Equal(Enumerable.Range(0, views).Select(i => (i, i >= views - 1)), shown.Values);
        driver.InitContent(views);
        Assert.Equal((first, last), (list.MinIndex, list.MaxIndex));
    }

    [Fact]
    public void A_node_is_found_by_its_nearest_name()
    {
        var (left, right) = (new Node("left", _layout), new Node("right", _layout));
        var deep = new Node("wanted", new Node("inner", left));
        _ = new Node("wanted", right);
        Assert.Equal(deep, UITool.FindInChildByName(_layout, "wanted")); // depth first
        var direct = new Node("wanted", _layout);
        Assert.Equal(direct, UITool.FindInChildByName(_layout, "wanted"));
        Assert.Equal(deep, UITool.FindInChildByName(_layout, "left/inner/wanted"));
        Assert.Null(UITool.FindInChildByName(_layout, "nowhere"));
    }

    [Fact]
    public void What_waits_shows_itself_once_and_what_lives_briefly_goes()
    {
        var late = Add(_layout, "late");
        late.AddComponent<Delay>().delayTime = 0.5f;
        Step(0.1f);
        Assert.False(late.ActiveSelf);
        Step(0.1f, 6);
        Assert.True(late.ActiveSelf);
        UITool.ShowEffect(late); // it has waited already
        Assert.True(late.ActiveSelf);

        var brief = Add(_layout, "brief");
        brief.AddComponent<DelayDestroy>().Init("", 0.3f, false);
        Step(0.1f, 2);
        Assert.True(brief.Alive);
        Step(0.1f, 2);
        Assert.False(brief.Alive);

        var hidden = Add(_layout, "hidden");
        hidden.AddComponent<DelayDestroy>().Init("", 0.5f, false);
        hidden.SetActive(false);
        Step(0.1f, 9);
        hidden.SetActive(true);
        Step(0.1f);
        Assert.True(hidden.Alive); // it is seen only now
        hidden.SetActive(false);
        Step(0.1f, 5);
        hidden.SetActive(true);
        Step(0.1f);
        Assert.False(hidden.Alive);
    }
}
