using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

public sealed class UiTests
{
    readonly Stage _stage = Stage.Current = new Stage();
    readonly UiRoot _root = new Node("root").AddComponent<UiRoot>();
    readonly List<string> _heard = [];

    public UiTests() => _root.Node.AddComponent<Panel>();

    sealed class Ear(List<string> heard) : Component, ITouchable
    {
        public void OnPress(bool down) => heard.Add(Node.Name + (down ? " down" : " up"));
        public void OnClick() => heard.Add(Node.Name + " click");
        public void OnDragStart() => heard.Add(Node.Name + " drag");
    }

    sealed class Block : Widget
    {
        protected override bool Hides => Color.A >= 1;
        protected override void Draw(Canvas canvas, SKRect area) => canvas.DrawRect(area, (SKColor)Color);
    }

    T Add<T>(string name, Node parent, float x, float y, int width, int height, int depth = 0) where T : Widget, new()
    {
        var widget = new Node(name, parent) { LocalPosition = new(x, y, 0) }.AddComponent<T>();
        (widget.Width, widget.Height, widget.Depth, widget.Touchable) = (width, height, depth, true);
        widget.Node.AddComponent(new Ear(_heard));
        return widget;
    }

    void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            _stage.Update(1 / 30f);
            _stage.LateUpdate(1 / 30f);
        }
    }

    string Click(float x, float y)
    {
        _root.ForgetClick();
        return ClickOn(x, y);
    }

    /// <summary>At once, so that it may be the second half of a double click.</summary>
    string ClickOn(float x, float y, int pointer = 0)
    {
        _heard.Clear();
        _root.PointerDown(pointer, new(x, y));
        _root.PointerUp(pointer, new(x, y));
        return string.Join(", ", _heard);
    }

    [Fact]
    public void The_topmost_widget_gets_the_touch()
    {
        var low = Add<Widget>("low", _root.Node, 0, 0, 100, 100);
        Add<Widget>("late", _root.Node, 0, 0, 50, 50);
        var window = new Node("window", _root.Node);
        window.AddComponent<Panel>().Depth = 5;
        Add<Widget>("button", window, 200, 0, 100, 100, 1);
        Add<Widget>("behind", window, 200, 0, 300, 300).Alpha = 0.01f; // nearly unseen, yet it stops the finger

        Assert.Equal("late down, late up, late click", Click(0, 0));
        low.Depth = 1;
        Assert.Equal("low down, low up, low click", Click(0, 0));
        Assert.Equal("button down, button up, button click", Click(200, 0));
        Assert.Equal("behind down, behind up, behind click", Click(100, 0));
        window.GetComponent<Panel>()!.Depth = -1;
        Assert.Equal("low down, low up, low click", Click(49, 0));
        Assert.Equal("", Click(-300, 0));
    }

    [Fact]
    public void A_drag_is_no_click_and_the_release_reaches_what_was_pressed()
    {
        Add<Widget>("a", _root.Node, 0, 0, 100, 100);
        _root.PointerDown(0, default);
        _root.PointerMove(0, new(40, 0));
        _root.PointerUp(0, new(5000, 5000));
        Assert.Equal("a down, a drag, a up", string.Join(", ", _heard));

        var button = _root.Node.Find("a")!.AddComponent<Button>();
        var (clicks, refusals) = (0, 0);
        (button.Clicked, button.Refusal) = (() => clicks++, () => refusals++);
        Click(0, 0);
        button.Interactable = false;
        Assert.Equal("", Click(0, 0));
        Assert.Equal((1, 1), (clicks, refusals));
    }

    [Theory]
    [InlineData(12, false, 1)]
    [InlineData(20, false, 0)] // that was no slip
    [InlineData(12, true, 1)]
    public void A_click_counts_though_the_hand_moves_a_little(int way, bool card, int counted)
    {
        var button = Add<Widget>("a", _root.Node, 0, 0, 100, 100).Node.AddComponent<Button>();
        if (card) button.Node.AddComponent<DragItem>().CloneOnDrag = true;
        var clicks = 0;
        button.Clicked = () => clicks++;
        _root.PointerDown(0, default);
        _root.PointerMove(0, new(way / 2, 0));
        _root.PointerUp(0, new(way, 0));
        Assert.Equal(counted, clicks);
    }

    [Theory]
    [InlineData(12, 12, true)]
    [InlineData(90, 0, false)] // there and back
    public void A_row_is_clicked_though_the_list_moves_a_little(int farthest, int end, bool clicked)
    {
        List(_root.Node, new(200, 300), Movement.Vertical, 10, 100);
        _root.PointerDown(0, default);
        _root.PointerMove(0, new(0, farthest));
        _root.PointerUp(0, new(0, end));
        Assert.Equal(clicked, _heard.Exists(h => h.EndsWith("click")));
    }

    [Fact]
    public void What_reaches_beyond_the_picture_is_not_touched_there()
    {
        Add<Widget>("wide", _root.Node, 0, 0, 2000, 100);
        Assert.Equal("wide down, wide up, wide click", Click(640, 0));
        Assert.Equal("", Click(700, 0));
    }

    [Fact]
    public void A_drag_ends_when_the_player_turns_to_another_window()
    {
        var surface = Add<Widget>("surface", _root.Node, 0, 0, 400, 400);
        surface.Node.AddComponent<DropArea>();
        var thing = Add<Widget>("thing", _root.Node, 300, 0, 100, 100, 1).Node;
        thing.AddComponent<DragItem>();
        _root.PointerDown(0, new(300, 0));
        for (var x = 290; x >= 0; x -= 10) _root.PointerMove(0, new(x, 0));
        Assert.NotEqual(300, thing.LocalPosition.X);
        _root.Handle(new(InputKind.FocusLost));
        Assert.Equal((_root.Node, 300), (thing.Parent, thing.LocalPosition.X));
        _root.PointerMove(0, new(100, 0)); // the button was let go elsewhere
        _root.PointerUp(0, new(100, 0));
        Assert.Equal((300, "thing up"), (thing.LocalPosition.X, _heard[^1]));
    }

    [Fact]
    public void A_button_that_gives_way_under_the_finger_is_clicked_at_its_edge_too()
    {
        var button = Add<Widget>("a", _root.Node, 0, 0, 100, 100).Node.AddComponent<Button>();
        button.Give = 0.1f;
        var clicks = 0;
        button.Clicked = () => clicks++;
        _root.PointerDown(0, new(50, 0));
        Step(5);
        Assert.Equal(0.9f, button.Node.LocalScale.X, 3);
        _root.PointerUp(0, new(50, 0));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_plate_beside_a_button_presses_it_while_it_is_shown()
    {
        var button = Add<Widget>("a", _root.Node, 0, 0, 60, 60).Node.AddComponent<Button>();
        button.Give = 0.5f;
        var plate = new Node("plate", button.Node) { LocalPosition = new(-80, 0, 0) }.AddComponent<Widget>();
        (plate.Width, plate.Height, plate.TouchesCarrier) = (80, 24, true);
        _root.PointerDown(0, new(-118, 0));
        Step(5);
        _root.PointerUp(0, new(-118, 0));
        Assert.Equal("a down, a up, a click", string.Join(", ", _heard));
        Step(5);
        Assert.Equal("", Click(-80, 20));
        plate.Node.SetActive(false);
        Assert.Equal("", Click(-80, 0));
    }

    [Fact]
    public void Words_about_a_place_press_what_lies_there()
    {
        Add<Widget>("a", _root.Node, 0, 0, 60, 60);
        Add<Widget>("words", _root.Node, 120, 0, 100, 40, 2).TouchesAt = new Node("place", _root.Node) { LocalPosition = new(20, 20, 0) };
        Assert.Equal("a down, a up, a click", Click(160, 10));
        Assert.Equal("", Click(160, 30));
    }

    [Fact]
    public void Words_about_a_thing_press_it_also_where_something_else_lies_on_it()
    {
        var thing = Add<Widget>("a", _root.Node, 0, 0, 60, 60);
        Add<Widget>("next", _root.Node, 120, 0, 100, 100);
        Add<Widget>("sign", _root.Node, 0, 0, 20, 20, 2);
        Add<Widget>("words", _root.Node, 120, 0, 100, 40, 2).TouchesAt = thing.Node;
        Assert.Equal("a down, a up, a click", Click(160, 10));
    }

    [Fact]
    public void An_effect_lies_where_the_widget_does_that_it_is_attached_to()
    {
        var low = Add<Widget>("low", _root.Node, 0, 0, 100, 100);
        Add<Widget>("high", _root.Node, 0, 0, 60, 60, 2);
        var effect = new Node("effect", new Node("elsewhere", _root.Node));
        Add<Widget>("spark", effect, 0, 0, 100, 100, 50);
        var attachment = effect.AddComponent<Attachment>();
        attachment.Target = low;
        Assert.Equal(("high", "spark"), (_root.Hit(default)?.Name, _root.Hit(new(40, 0))?.Name));
        attachment.Over = false;
        Assert.Equal("low", _root.Hit(new(40, 0))?.Name);
        low.Node.SetActive(false);
        Assert.Equal(("spark", "spark"), (_root.Hit(default)?.Name, _root.Hit(new(40, 0))?.Name));

        var panel = new Node("list", _root.Node).AddComponent<Panel>(); // clipped with what it is attached to
        (panel.Depth, panel.Clips, panel.ClipSize) = (1, true, new(60, 60));
        (attachment.Target, attachment.Over) = (Add<Widget>("row", panel.Node, 0, 0, 60, 60), true);
        Assert.Equal(("spark", null), (_root.Hit(default)?.Name, _root.Hit(new(40, 0))?.Name));
    }

    Node Open(string name)
    {
        var window = new Node(name, _root.Node);
        window.AddComponent<Panel>();
        Add<Widget>(name, new Node("list", window).AddComponent<Panel>().Node, 0, 0, 100, 100);
        return window;
    }

    [Fact]
    public void Who_clicks_as_a_window_opens_does_not_mean_it()
    {
        Open("shop");
        Assert.Equal("shop down, shop up, shop click", ClickOn(0, 0));
        _root.Seen();
        Thread.Sleep(300);
        Assert.Equal("shop down, shop up, shop click", ClickOn(20, 0));
        Open("question");
        Assert.Equal("", ClickOn(0, 0)); // not on the screen yet
        _root.Seen();
        Thread.Sleep(300);
        Assert.Equal("question down, question up, question click", ClickOn(0, 0));
    }

    [Fact]
    public void A_double_click_is_one_click_whatever_its_second_half_hits_unless_the_control_repeats()
    {
        Open("chapters");
        Assert.Equal("chapters down, chapters up, chapters click", ClickOn(0, 0));
        Assert.Equal("chapters down, chapters up, chapters click", ClickOn(0, 0)); // no button, such as a text that is marked
        var fights = Open("fights");
        Thread.Sleep(450); // no frame has passed: the game stood still
        Assert.Equal("", ClickOn(0, 0));
        Assert.Equal("fights down, fights up, fights click", ClickOn(0, 0));
        var next = Add<Widget>("next", fights, 0, 0, 100, 100, 1).Node; // a row that moves up
        next.AddComponent<Panel>().Depth = 1;
        var button = next.AddComponent<Button>();
        button.Repeats = true;
        Assert.Equal("next down, next up", ClickOn(0, 0));
        Assert.Equal("next down, next up, next click", ClickOn(0, 0)); // who clicks on and on means it
        Assert.Equal("next down, next up, next click", ClickOn(0, 0));

        // A finger never meets the same point twice.
        foreach (var (repeats, pointer, x, counts) in new[] { (true, 0, 0, true), (false, 0, 0, false), (false, 0, 20, true), (false, 1, 20, false) })
        {
            button.Repeats = repeats;
            Click(0, 0);
            Assert.Equal(counts, ClickOn(x, 0, pointer).EndsWith("click"));
        }
    }

    [Fact]
    public void The_second_half_of_a_double_click_leaves_the_keys_where_the_first_has_led_them()
    {
        var field = new Node("field", _root.Node);
        var smile = Add<Widget>("smile", _root.Node, 0, 0, 100, 100).Node;
        ClickOn(0, 0);
        _root.Focus = field;
        ClickOn(0, 0);
        Assert.Equal(field, _root.Focus);
        Click(0, 0);
        Assert.Equal(smile, _root.Focus);
    }

    [Theory]
    [InlineData("前往", 1050, false)] // the row was claimed, and the next one has come up here
    [InlineData("前往", 1250, true)]
    [InlineData("领取2", 450, true)]
    public void Who_clicks_on_and_on_does_not_mean_the_other_button_that_follows_at_the_end(string then, int after, bool clicks)
    {
        var button = Add<Widget>("row", _root.Node, 0, 0, 100, 100).Node;
        button.AddComponent<Button>();
        var caption = new Node("caption", button).AddComponent<Label>();
        caption.Text = "领取1";
        ClickOn(0, 0);
        caption.Text = then;
        for (var frame = 0; frame < 4; frame++) FrameClock.Current.Next();
        Thread.Sleep(after);
        Assert.Equal(clicks, ClickOn(0, 0).EndsWith("click"));
    }

    (ScrollView View, Node Content) List(Node parent, Vector2 size, Movement movement, int cells, int cell)
    {
        var node = new Node("list", parent);
        var panel = node.AddComponent<Panel>();
        (panel.Depth, panel.Clips, panel.ClipSize) = (1, true, size);
        var view = node.AddComponent<ScrollView>();
        view.Movement = movement;
        var content = new Node("content", node) { LocalPosition = new(-size.X / 2, size.Y / 2, 0) };
        for (var i = 0; i < cells; i++)
        {
            var middle = (i + 0.5f) * cell;
            if (movement == Movement.Horizontal) Add<Widget>($"{i}", content, middle, -size.Y / 2, cell, (int)size.Y);
            else Add<Widget>($"{i}", content, size.X / 2, -middle, (int)size.X, cell);
        }
        return (view, content);
    }

    void Drag(Vector2 from, Vector2 to)
    {
        _root.PointerDown(0, from);
        for (var i = 1; i <= 8; i++)
        {
            _root.PointerMove(0, Vector2.Lerp(from, to, i / 8f));
            Step();
        }
        Step(3); // the finger rests, so nothing runs on
        _root.PointerUp(0, to);
    }

    [Fact]
    public void A_list_follows_the_finger_springs_back_and_rests_when_all_is_seen()
    {
        var (view, content) = List(_root.Node, new(200, 300), Movement.Vertical, 10, 100);
        Drag(new(0, -100), new(0, 100));
        Assert.Equal(200, view.Node.LocalPosition.Y, 12f);
        Assert.Equal(-view.Node.LocalPosition.Y, view.Panel!.ClipOffset.Y);
        Assert.DoesNotContain(_heard, h => h.EndsWith("click"));
        Assert.Equal("3 down, 3 up, 3 click", Click(0, 0)); // what the clip region shows there now

        Drag(new(0, 100), new(0, -140));
        Drag(new(0, 100), new(0, -140));
        Assert.True(view.Node.LocalPosition.Y < -20);
        Step(40);
        Assert.Equal(0, view.Node.LocalPosition.Y);

        Drag(new(0, 100), new(0, -140));
        view.Node.SetActive(false); // its window closes
        view.Node.SetActive(true);
        Step();
        Assert.Equal(0, view.Node.LocalPosition.Y);

        for (var i = 9; i > 1; i--) content.Children[i].Destroy();
        Drag(new(0, 100), new(0, 0));
        Assert.Equal(0, view.Node.LocalPosition.Y);
    }

    [Theory]
    [InlineData(Movement.Horizontal, 3, -100)]
    [InlineData(Movement.Vertical, 3, 100)]
    [InlineData(Movement.Vertical, 1, 0)]
    public void What_the_edge_of_a_list_cuts_off_glides_into_sight(Movement movement, int which, float by)
    {
        var (view, content) = List(_root.Node, new(300, 300), movement, 6, 100);
        view.Reveal(content.Children[which]);
        Step(40);
        Assert.Equal(by, movement == Movement.Vertical ? view.Node.LocalPosition.Y : view.Node.LocalPosition.X, 0.5f);
        view.Reveal(content.Children[0]);
        Step(40);
        Assert.Equal(Vector3.Zero, view.Node.LocalPosition);
    }

    [Fact]
    public void A_click_leaves_a_list_where_it_lies()
    {
        var (view, content) = List(_root.Node, new(200, 300), Movement.Vertical, 10, 100);
        content.LocalPosition -= new Vector3(0, 12, 0); // begins with a margin
        Click(0, 0);
        Step(40);
        Assert.Equal(0, view.Node.LocalPosition.Y);

        Drag(new(0, 100), new(0, -140));
        Click(0, 0); // on its way back
        Step(40);
        Assert.Equal(12, view.Node.LocalPosition.Y, 0.1f);
    }

    [Theory]
    [InlineData(0, 2, false)]
    [InlineData(0, 50, true)] // has all but come to rest
    [InlineData(1, 2, true)]
    [InlineData(6, 2, false)]
    public void A_press_that_stops_a_gliding_list_is_no_click(int notches, int frames, bool clicks)
    {
        var (view, _) = List(_root.Node, new(200, 300), Movement.Vertical, 99, 100);
        if (notches > 0) _root.PointerWheel(default, -notches);
        else
        {
            _root.PointerDown(0, new(0, -100));
            for (var y = -80; y <= 100; y += 20)
            {
                _root.PointerMove(0, new(0, y));
                Step();
            }
            _root.PointerUp(0, new(0, 100));
        }
        Step(frames);
        var place = view.Node.LocalPosition.Y;
        Assert.Equal(clicks, ClickOn(0, 0) != "");
        Step(9);
        Assert.Equal(place, view.Node.LocalPosition.Y);
        Assert.EndsWith("click", ClickOn(0, 0));
    }

    [Fact]
    public void The_wheel_stops_at_the_end_of_a_list_though_it_is_turned_on()
    {
        var (view, _) = List(_root.Node, new(200, 300), Movement.Vertical, 10, 100);
        for (var i = 0; i < 60; i++)
        {
            _root.PointerWheel(default, -1);
            Step();
            Assert.InRange(view.Node.LocalPosition.Y, 0, 700.1f);
        }
        Assert.Equal(700, view.Node.LocalPosition.Y, 0.1f);
    }

    [Fact]
    public void A_scroll_bar_is_pulled_from_where_it_is_held()
    {
        var (view, _) = List(_root.Node, new(200, 300), Movement.Vertical, 10, 100);
        var bar = Add<Widget>("bar", _root.Node, 150, 0, 20, 300).Node.AddComponent<ScrollBar>();
        (bar.Vertical, view.Bar) = (true, bar);
        view.Amount = 0.5f;
        Step();
        _root.PointerDown(0, new(150, 40)); // its thumb reaches from 45 to -45
        Assert.Equal(0.5f, view.Amount, 0.01f);
        _root.PointerMove(0, new(150, 19));
        Assert.Equal(0.6f, view.Amount, 0.01f);
        _root.PointerUp(0, new(150, 19));
        _root.PointerDown(0, new(150, -140));
        Assert.Equal(1, view.Amount, 0.01f);
    }

    [Fact]
    public void A_drag_that_the_inner_list_has_no_use_for_moves_the_outer()
    {
        var (outer, content) = List(_root.Node, new(400, 300), Movement.Vertical, 6, 100);
        var (inner, _) = List(content.Children[1], new(400, 100), Movement.Horizontal, 10, 100);
        inner.Panel!.Depth = 2;
        Drag(new(50, 0), new(-50, 5));
        Assert.Equal(-100, inner.Node.LocalPosition.X, 12f);
        Assert.Equal(0, outer.Node.LocalPosition.Y);
        Drag(new(50, 0), new(50, 90));
        Assert.Equal(90, outer.Node.LocalPosition.Y, 12f);
    }

    [Fact]
    public void Few_views_show_ten_thousand_rows()
    {
        var (view, content) = List(_root.Node, new(200, 300), Movement.Vertical, 6, 60);
        var list = content.AddComponent<WrapList>();
        (list.ItemSize, list.MinIndex, list.MaxIndex) = (60, -9999, 0);
        var rows = new int[6];
        list.ItemPlaced = (node, _, line) => rows[int.Parse(node.Name)] = -line;
        Step(2);
        Assert.Equal([0, 1, 2, 3, 4, 5], rows);
        for (var i = 0; i < 100; i++) view.Move(new(0, 30));
        Assert.Equal(Enumerable.Range(rows.Min(), 6), rows.Order());
        Assert.InRange(rows.Min(), 48, 50);
        for (var i = 0; i < 30000; i++) view.Move(new(0, 30));
        Assert.Equal(9999, rows.Max());
        Assert.True(view.Restrict); // at the end it springs back again
    }

    [Theory]
    [InlineData(false, "there")]
    [InlineData(true, "there")]
    [InlineData(false, "nowhere")]
    public void A_dragged_thing_is_put_where_it_is_let_go_or_returns(bool clone, string to)
    {
        var home = Add<Widget>("home", _root.Node, 0, 0, 100, 100).Node;
        var there = Add<Widget>("there", _root.Node, 300, 0, 100, 100).Node;
        there.AddComponent<DropArea>();
        var thing = Add<Widget>("thing", home, 10, 10, 50, 50).Node;
        thing.AddComponent<DragItem>().CloneOnDrag = clone;
        thing.AddComponent<Button>().Pressed = Color.Black;
        Drag(new(10, 10), new(to == "there" ? 300 : -300, 0));
        Assert.Same(to == "there" && !clone ? there : home, thing.Parent);
        Assert.Equal(clone || to == "nowhere" ? 1 : 0, home.Children.Count);
        Assert.Equal(clone || to == "nowhere" ? new(10, 10, 0) : new(-10, 0, 0), thing.LocalPosition, (a, b) => Vector3.Distance(a, b) < 12);
        Assert.Equal(Color.White, thing.GetComponent<Widget>()!.Tint); // nobody holds it any more
    }

    [Fact]
    public void Typed_text_passes_limit_and_validator()
    {
        var field = Add<Widget>("field", _root.Node, 0, 0, 200, 40);
        new Node("text", field.Node).AddComponent<Label>();
        var input = field.Node.AddComponent<InputField>();
        (input.Limit, input.Validator) = (6, (_, _, c) => char.IsDigit(c) ? '\0' : c);
        var submitted = "";
        input.Submitted = () => submitted = input.Value;
        Assert.False(_root.Handle(InputEvent.Type("x")));
        Click(0, 0);
        _root.Handle(InputEvent.Type("a1b2c曹操"));
        Assert.Equal("abc曹操", input.Value);
        _root.Handle(InputEvent.Press(Key.Left));
        _root.Handle(InputEvent.Press(Key.Backspace));
        _root.Handle(InputEvent.Press(Key.Home));
        _root.Handle(InputEvent.Press(Key.Right, KeyMods.Shift));
        _root.Handle(InputEvent.Press(Key.X, KeyMods.Control));
        _root.Handle(InputEvent.Press(Key.End));
        _root.Handle(InputEvent.Press(Key.V, KeyMods.Control));
        _root.Handle(InputEvent.Press(Key.Enter));
        Assert.Equal("bc操a", submitted);
    }

    [Fact]
    public void What_is_being_composed_stays_where_it_was_typed_when_the_player_goes_on_elsewhere()
    {
        var field = Add<Widget>("field", _root.Node, 0, 0, 200, 40);
        var label = new Node("text", field.Node).AddComponent<Label>();
        (label.Width, label.Height) = (200, 40);
        var input = field.Node.AddComponent<InputField>();
        Add<Widget>("send", _root.Node, 0, 100, 200, 40);
        Click(0, 0);
        _root.Handle(InputEvent.Compose("nihao", 5));
        Click(-99, 0);
        _root.Handle(InputEvent.Type("曹操"));
        _root.Handle(InputEvent.Compose("a", 1));
        Assert.Equal("曹操nihao", input.Value);
        Click(0, 100);
        Assert.Equal("曹操anihao", input.Value);
        Click(-99, 0);
        _root.Handle(InputEvent.Compose("b", 1));
        _root.Handle(new(InputKind.FocusLost));
        Assert.Equal("b曹操anihao", input.Value);
    }

    [Fact]
    public void A_password_is_hidden_while_it_is_composed_too()
    {
        var field = Add<Widget>("field", _root.Node, 0, 0, 200, 40);
        var label = new Node("text", field.Node).AddComponent<Label>();
        (label.Width, label.Height) = (200, 40);
        var input = field.Node.AddComponent<InputField>();
        input.Password = true;
        Click(0, 0);
        _root.Handle(InputEvent.Type("ab"));
        _root.Handle(InputEvent.Compose("cd", 1));
        Assert.Equal("••••", label.Text);
        _root.Handle(InputEvent.Type("cd"));
        Assert.Equal(("••••", "abcd"), (label.Text, input.Value));
    }

    [Fact]
    public void The_caret_goes_up_and_down_in_a_text_of_several_lines()
    {
        var field = Add<Widget>("field", _root.Node, 0, 0, 200, 100);
        var label = new Node("text", field.Node).AddComponent<Label>();
        (label.Width, label.Height) = (200, 100);
        var input = field.Node.AddComponent<InputField>();
        input.Multiline = true;
        Click(0, 0);
        _root.Handle(InputEvent.Type("曹操\n刘备\n孙权"));
        foreach (var (key, mark) in (ReadOnlySpan<(Key, string)>)[(Key.Up, "2"), (Key.Up, "1"), (Key.Down, "b")])
        {
            _root.Handle(InputEvent.Press(key));
            _root.Handle(InputEvent.Type(mark));
        }
        Assert.Equal("曹操1\n刘备2b\n孙权", input.Value);
    }

    [Fact]
    public void Words_are_gone_over_and_taken_as_a_whole_in_Chinese_too()
    {
        const string text = "主公，攻下 Xuchang城\n有100金";
        var field = Add<Widget>("field", _root.Node, 0, 0, 400, 100);
        var label = new Node("text", field.Node).AddComponent<Label>();
        (label.Width, label.Height) = (400, 100);
        var input = field.Node.AddComponent<InputField>();
        (input.Multiline, input.Value) = (true, text);
        Click(0, 0);
        List<int> places = [];
        foreach (var (key, mods) in (ReadOnlySpan<(Key, KeyMods)>)
            [
                (Key.Home, KeyMods.Control), (Key.Right, KeyMods.Control), (Key.Right, KeyMods.Control), (Key.Right, KeyMods.Control),
                (Key.End, KeyMods.None), (Key.Home, KeyMods.None), (Key.End, KeyMods.Control), (Key.Left, KeyMods.Control),
                (Key.Left, KeyMods.Control), (Key.Home, KeyMods.None),
            ])
        {
            _root.Handle(InputEvent.Press(key, mods));
            places.Add(Caret());
        }
        Assert.Equal([0, 3, 6, 13, 14, 0, 20, 19, 16, 15], places);

        var over = label.Layout.CaretAt(7) + new Vector2(2, 4);
        for (var i = 0; i < 2; i++) Click(over.X - 200, 50 - over.Y);
        _root.Handle(InputEvent.Press(Key.C, KeyMods.Control));
        Assert.Equal("Xuchang", _root.Clipboard);

        int Caret()
        {
            _root.Handle(InputEvent.Type("|"));
            var place = input.Value.IndexOf('|');
            _root.Handle(InputEvent.Press(Key.Backspace));
            return place;
        }
    }

    [Fact]
    public void The_tabulator_leads_through_the_fields_that_are_shown()
    {
        var fields = Enumerable.Range(0, 3).Select(i => Add<Widget>($"field{i}", _root.Node, 0, i * 60, 200, 40).Node.AddComponent<InputField>()).ToArray();
        _root.Node.GetOrAddComponent<Panel>();
        fields[1].Node.SetActive(false);
        Click(0, 0);
        List<int> places = [];
        foreach (var mods in (KeyMods[])[KeyMods.None, KeyMods.None, KeyMods.Shift])
        {
            _root.Handle(InputEvent.Press(Key.Tab, mods));
            places.Add(Array.FindIndex(fields, static f => f.Focused));
        }
        Assert.Equal([2, 0, 2], places);
    }

    [Fact]
    public void What_is_drawn_anew_in_parts_equals_the_whole()
    {
        using var window = Window.Headless();
        window.SetSize(640, 360);
        var random = new Random(7);
        var nodes = new List<Node> { _root.Node };
        using var paper = SKSurface.Create(new SKImageInfo(24, 14));
        paper.Canvas.Clear(SKColors.White);
        var plate = new ImagePart(new LazyImage(paper.Snapshot())) { Size = new(20, 10), Border = new(6, 0, 6, 0), Reach = new(2, 2, 2, 2) };
        for (var i = 0; i < 40; i++)
        {
            var (above, x, y) = (nodes[random.Next(nodes.Count)], random.Next(-250, 250), random.Next(-150, 150));
            var (width, height) = (random.Next(20, 200), random.Next(20, 200));
            Widget block = i % 5 == 0 ? Add<Picture>($"{i}", above, x, y, width, height) : Add<Block>($"{i}", above, x, y, width, height);
            if (block is Picture picture)
            {
                picture.Mode = SpriteMode.Sliced;
                picture.Show(plate);
            }
            block.Color = new(random.NextSingle(), random.NextSingle(), random.NextSingle(), random.Next(2) == 0 ? 1 : 0.5f);
            if (i % 8 == 7)
            {
                var panel = block.Node.AddComponent<Panel>();
                (panel.Depth, panel.Clips, panel.ClipSize) = (random.Next(3), random.Next(3) > 0, new(random.Next(100, 300), random.Next(100, 300)));
            }
            nodes.Add(block.Node);
        }
        Draw(window);
        for (var round = 0; round < 300; round++)
        {
            for (var i = random.Next(1, 4); i > 0; i--) Change(nodes[random.Next(1, nodes.Count)], random);
            var parts = Draw(window);
            if (round % 10 < 9) continue;
            var veil = nodes[random.Next(1, nodes.Count)].GetComponent<Widget>()!;
            foreach (var node in nodes) if (node.GetComponent<Widget>() is { } widget) widget.Veils = false;
            window.SetSize(320, 180); // another size starts the kept picture anew
            Draw(window);
            window.SetSize(640, 360);
            var difference = parts.Zip(Draw(window), static (a, b) => Math.Abs(a - b)).Max(); // cut edges may be rounded twice
            Assert.True(difference <= 1, $"round {round}: {difference}");
            veil.Veils = true;
        }
    }

    [Fact]
    public void A_ground_that_is_pulled_about_looks_as_one_that_rests()
    {
        using var window = Window.Headless();
        window.SetSize(640, 360);
        var random = new Random(3);
        var ground = new Node("ground", _root.Node).AddComponent<Panel>();
        var above = new Node("above", _root.Node).AddComponent<Panel>();
        (ground.Depth, above.Depth) = (1, 2);
        // All sides lie on whole pixels: a side that covers a pixel in part is rounded once more in a picture of its own.
        Add<Block>("land", ground.Node, 0, 0, 3000, 2000).Color = new(0.3f, 0.5f, 0.2f, 1);
        for (var i = 0; i < 60; i++)
        {
            var block = Add<Block>($"{i}", i < 50 ? ground.Node : above.Node,
                random.Next(-300, 300) * 2, random.Next(-170, 170) * 2, random.Next(5, 50) * 4, random.Next(5, 20) * 4, 1);
            block.Color = new(random.NextSingle(), random.NextSingle(), random.NextSingle(), 1);
        }
        for (var frame = 0; frame < 60; frame++)
        {
            if (frame % 30 < 15) ground.Node.LocalPosition += new Vector3(random.Next(-10, 10) * 2, random.Next(-10, 10) * 2, 0);
            ground.Node.Children[random.Next(1, 50)].LocalPosition += new Vector3(4, 0, 0);
            if (frame % 4 == 0) above.Node.Children[random.Next(10)].LocalPosition += new Vector3(0, 6, 0);
            var pulled = Draw(window);
            if (frame % 5 != 4) continue;
            window.SetSize(320, 180); // another size starts anew
            Draw(window);
            window.SetSize(640, 360);
            Assert.True(pulled.AsSpan().SequenceEqual(Draw(window)), $"frame {frame}");
        }
    }

    [Fact]
    public void Under_a_veil_the_world_rests_while_what_lies_over_it_goes_on()
    {
        using var window = Window.Headless();
        var time = 0;
        var tags = new Node("tags", _root.Node).AddComponent<Panel>();
        tags.Restless = true;
        var tag = Add<Block>("tag", tags.Node, 0, 0, 20, 20);
        var screen = new Node("screen", _root.Node).AddComponent<Panel>().Node;
        var clock = Add<Block>("clock", screen, 100, 0, 20, 20);
        var veil = Add<Block>("veil", screen, 0, 0, 1280, 720);
        (veil.Color, veil.Veils) = (new(0, 0, 0, 0.5f), true);
        foreach (var (veiled, seen) in ((bool, (int, int, int))[])
            [(false, (1, 1, 1)), (true, (2, 2, 2)), (true, (2, 2, 3)), (true, (2, 2, 4)), (false, (5, 5, 5)), (true, (6, 6, 6))])
        {
            veil.Node.SetActive(veiled);
            tag.Color = clock.Color = Shade(++time);
            _root.Draw(window.Begin(keep: true), alone: true, canvas => canvas.DrawRect(new(0, 0, 1280, 720), (SKColor)Shade(time)));
            using var picture = window.Capture();
            window.Present();
            Assert.Equal(seen, (Time(100, 100), Time(640, 360), Time(740, 360)));

            int Time(int x, int y) => (int)MathF.Round(picture.PeekPixels().GetPixelColor(x, y).Red * (veiled ? 2 : 1) / 25.5f);
        }

        static Color Shade(int time) => new(time / 10f, 0, 0, 1);
    }

    static void Change(Node node, Random random)
    {
        switch (random.Next(8))
        {
            case 0: node.LocalPosition += new Vector3(random.Next(-50, 50), random.Next(-50, 50), 0); break;
            case 1: node.SetActive(!node.ActiveSelf); break;
            case 2: node.GetComponent<Widget>()!.Depth = random.Next(3); break;
            case 3: node.SiblingIndex = random.Next(5); break;
            case 4: node.GetComponent<Widget>()!.Alpha = random.NextSingle(); break;
            case 5: node.LocalScale = new(0.5f + random.NextSingle()); break;
            case 6 when node.GetComponent<Panel>() is { } panel: panel.ClipOffset += new Vector2(random.Next(-30, 30), 0); break;
            default: node.GetComponent<Widget>()!.Width = random.Next(20, 200); break;
        }
    }

    [Fact]
    public void A_colour_stands_in_for_a_picture_until_it_has_come()
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        surface.Canvas.Clear(SKColors.Lime);
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        var bytes = data.ToArray();
        using var arrival = new ManualResetEventSlim();
        using var window = Window.Headless();
        var tile = Add<Picture>("tile", _root.Node, 0, 0, 100, 100);
        tile.Meanwhile = new Color(1, 0, 0);
        SKColor Seen()
        {
            _root.Draw(window.Begin(keep: true), alone: true);
            using var picture = window.Capture();
            window.Present();
            return picture.PeekPixels().GetPixelColor(picture.Width / 2, picture.Height / 2);
        }
        Assert.Equal(SKColors.Red, Seen());
        tile.Show(new ImagePart(LazyImage.Load("slow", () =>
        {
            arrival.Wait();
            return bytes;
        })));
        Assert.Equal(SKColors.Red, Seen());
        arrival.Set();
        Assert.True(SpinWait.SpinUntil(() => Seen() == SKColors.Lime, TimeSpan.FromSeconds(10)));
    }

    [Fact]
    public void The_interface_keeps_its_colours_over_something_grey()
    {
        using var window = Window.Headless();
        Add<Block>("ground", _root.Node, 0, 0, 1280, 720).Color = new(1, 0, 0);
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        using var image = new LazyImage(surface.Snapshot());
        var canvas = window.Begin();
        canvas.DrawSprite(new(image), SKRect.Create(4, 4), new SpriteStyle { Grey = true });
        _root.Draw(canvas, alone: true);
        using var picture = window.Capture();
        window.Present();
        Assert.Equal(SKColors.Red, picture.PeekPixels().GetPixelColor(640, 360));
    }

    [Theory, InlineData(false, 255), InlineData(true, 0)]
    public void A_window_that_closes_fades_away_unless_frames_hurry(bool hurry, int red)
    {
        using var window = Window.Headless();
        Add<Block>("ground", _root.Node, 0, 0, 1280, 720).Color = new(0, 0, 1);
        var leaving = Add<Block>("window", _root.Node, 0, 0, 400, 400, 1);
        leaving.Color = new(1, 0, 0);
        leaving.Node.AddComponent<Farewell>();
        Draw(window);
        FrameClock.Current.Hurry = hurry;
        leaving.Node.SetActive(false);
        var picture = Draw(window);
        FrameClock.Current.Hurry = false;
        Assert.Equal(red, picture[(360 * 1280 + 640) * 4]);
    }

    byte[] Draw(Window window)
    {
        _root.Draw(window.Begin(keep: true), alone: true);
        using var picture = window.Capture();
        window.Present();
        return picture.PeekPixels().GetPixelSpan().ToArray();
    }
}
