using System.Numerics;
using Engine;
using Xunit;

public sealed class LayoutTests
{
    readonly List<string> _errors = [];

    Node Open(string layout, string templates = "<Templates/>")
    {
        Stage.Current = new Stage();
        var thread = Environment.CurrentManagedThreadId;
        Action<string, bool> listen = (text, error) => { if (error && Environment.CurrentManagedThreadId == thread) _errors.Add(text); };
        Log.Written += listen;
        try
        {
            var book = new LayoutBook(name => name == "p_test" ? new StringReader(layout) : null);
            book.Learn("templates.xml", new StringReader(templates));
            var root = book.Create("p_test", new Node("root"))!;
            root.SetActive(true);
            return root;
        }
        finally { Log.Written -= listen; }
    }

    static Vector2 At(Node root, string name)
    {
        var p = root.FindDeep(name)!.Position;
        return new(p.X, p.Y);
    }

    [Fact]
    public void Containers_place_their_children()
    {
        var root = Open("""
            <Screen>
              <Row box="0 0 400 100" gap="10" pad="20 0">
                <Widget name="a" size="50 20"/>
                <Widget name="b" grow="1" height="100%"/>
                <Widget name="c" size="50 20" at="top"/>
              </Row>
              <Tiles columns="2" gap="10" x="0" y="100" cell="40 40">
                <Widget name="t0" size="40 40"/><Widget name="t1" size="40 40"/><Widget name="t2" size="40 40"/>
              </Tiles>
              <Widget name="corner" size="20 20" at="bottom right" x="5"/>
              <Widget name="middle" size="20 20"/>
            </Screen>
            """);
        Assert.Empty(_errors);
        Assert.Equal(new(-640 + 45, 360 - 50), At(root, "(Widget)a"));
        Assert.Equal(new(240, 100), root.FindDeep("(Widget)b")!.GetComponent<Widget>()!.Size);
        Assert.Equal(new(-640 + 355, 350), At(root, "(Widget)c"));
        Assert.Equal(new(-640 + 20, 260 - 70), At(root, "(Widget)t2"));
        Assert.Equal(new(625, -350), At(root, "(Widget)corner"));
        Assert.Equal(Vector2.Zero, At(root, "(Widget)middle"));
    }

    [Fact]
    public void Templates_take_parameters_and_children()
    {
        var root = Open("""
            <Screen><Frame title="背包" close="btn_close" name="fr" x="10"><Widget name="inner"/><Widget slot="foot" name="last"/></Frame><Frame/></Screen>
            """, """
            <Templates>
              <Style name="big" font="40"/>
              <Template name="Frame" title="none" close=""><Stack size="200 100"><Label node="title" text="{title}, {0}" style="big"/><Slot/>
                <Button name="{close}" if="{close}"/><Node name="foot"><Slot name="foot"/></Node></Stack></Template>
            </Templates>
            """);
        Assert.Empty(_errors);
        var frame = root.Children[0];
        Assert.Equal("(GameObject)fr: title (Widget)inner (Button)btn_close foot", frame.Name + ": " + string.Join(' ', frame.Children.Select(c => c.Name)));
        Assert.NotNull(frame.Find("foot/(Widget)last"));
        var label = frame.Children[0].GetComponent<Label>()!;
        Assert.Equal(("背包, {0}", 40), (label.Text, label.FontSize));
        Assert.Equal(2, root.Children[1].Children.Count);
    }

    [Fact]
    public void Tags_bring_what_code_expects_below_them()
    {
        var root = Open("""
            <Screen>
              <Checkbox name="cb" size="40 40" text="x"/>
              <Button name="btn" size="40 40" text="ok" depth="9"/>
              <ScrollPanel name="spl" box="100 100 200 300" cell="50 60" columns="4"/>
            </Screen>
            """);
        Assert.Empty(_errors);
        string[] paths = ["(Checkbox)cb/checkmark", "(Checkbox)cb/selected", "(Checkbox)cb/uncheck", "(Button)btn/Label", "(ScrollPanel)spl/offset"];
        foreach (var path in paths) Assert.True(root.Find(path), path);
        Assert.Equal(9, root.Find("(Button)btn/Label")!.GetComponent<Label>()!.Depth);
        var panel = root.Find("(ScrollPanel)spl")!;
        Assert.Equal(Vector3.Zero, panel.LocalPosition); // scrolling moves it from there and back
        Assert.Equal(new(-540, -40, 200, 300), panel.GetComponent<Panel>()!.ClipRegion);
        Assert.Equal(new(-515, 230), At(root, "offset")); // the middle of the first cell
    }

    [Theory]
    [InlineData("""<Checkbox name="a" size="40 40"/><Label for="a" text="x" size="200 30"/>""", -20, -20, 250, 40)]
    [InlineData("""<Button name="a" size="40 40"/><Sprite for="a" size="30 80"/>""", -20, -40, 80, 80)]
    [InlineData("""<Button name="a" size="40 40"><Sprite for="button" size="60 60"/><Label for="button" text="x" y="40" size="80 20"/></Button>""", -40, -40, 80, 70)]
    [InlineData("""<Button name="a" size="40 40"/><Stack size="60 40"><Row x="0" size="50 40" for="a"/></Stack>""", -20, -20, 100, 40)]
    public void What_belongs_to_a_widget_is_touched_like_it(string row, float x, float y, float width, float height)
    {
        var root = Open($"""<Screen><Row gap="10" align="center">{row}</Row></Screen>""");
        Assert.Empty(_errors);
        Assert.Equal(new(x, y, width, height), root.GetComponentsBelow<Button>()[0].Node.GetComponent<Widget>()!.TouchRect);
    }

    [Theory]
    [InlineData("<Screen>\n<Widget name='a'/>\n<Nonsense/>\n</Screen>", 3)]
    [InlineData("<Screen>\n<Widget name='a' widht='3'/></Screen>", 2)]
    [InlineData("<Screen>\n<Widget name='a' width='wide'/></Screen>", 2)]
    [InlineData("<Screen>\n<Widget name='a' style='none'/></Screen>", 2)]
    [InlineData("<Screen>\n<Widget name='a'/>\n\n<Widget name=></Screen>", 4)]
    [InlineData("<Screen>\n<Widget name='a'/>\n<Label for='cb'/></Screen>", 3)]
    public void A_mistake_costs_one_line_that_names_its_place(string layout, int line)
    {
        var root = Open(layout);
        Assert.True(root.Find("(Widget)a"));
        Assert.StartsWith($"p_test:{line}:", Assert.Single(_errors));
    }

    [Fact]
    public void A_text_is_named_by_its_id_also_through_a_template()
    {
        LayoutBook.Texts = static id => id == 502 ? "出征" : null;
        try
        {
            var root = Open("""
                <Screen><Head title="#502"/><Button name="go" text="#502"/><Label name="hash" text="#1 of 3"/><Label name="gone" text="#503"/></Screen>
                """, """<Templates><Template name="Head" title=""><Label name="head" text="{title}"/></Template></Templates>""");
            string? Of(string name) => root.FindDeep(name)!.GetComponentsBelow<Label>(true).First().Text;
            Assert.Equal(["出征", "出征", "#1 of 3", ""], [Of("(Label)head"), Of("(Button)go"), Of("(Label)hash"), Of("(Label)gone")]);
            Assert.Contains("there is no text 503", Assert.Single(_errors));
        }
        finally { LayoutBook.Texts = static _ => null; }
    }
}
