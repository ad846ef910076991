using System.Numerics;
using Engine;

namespace Gallery;

/// <summary>Ten thousand rows shown by a dozen views.</summary>
public sealed class LongList : Page
{
    const int Rows = 10_000;

    protected override string Layout => """
        <Screen><Sheet box="300 30 700 660"><Column pad="30">
          <ScrollPanel name="spl" size="100% 600" soft="0 12" bar="true"><MultiWarp name="list" cell="640 60" columns="1"/></ScrollPanel>
        </Column></Sheet></Screen>
        """;

    protected override void Open()
    {
        var list = Panel.Com<BCMultiWarp>("list");
        var labels = new List<Label>();
        for (var i = 0; i < 13; i++)
        {
            var row = Hall.Create("row.xml", $"""
                <Item size="620 56"><ListRow size="100%">
                  <Label node="text" style="text" x="20" width="300"/><Plaque text="第{i}号" size="100 34" at="right" x="16"/>
                </ListRow></Item>
                """);
            (row.Name, labels) = ($"{i}", [.. labels, row.FindDeep("text")!.GetComponent<Label>()!]);
            row.SetParent(list.Go, keepWorld: false);
            row.SetActive(true);
        }
        list.InitMultiWarp(labels.Count, (view, row, beyond) => labels[view].Text = beyond ? "" : $"第 {row + 1} 行", Panel.Com<Release_ScrollPanel>("spl"));
        list.InitContent(Rows);
    }

    public override void Play(Hand hand)
    {
        var panel = Root.FindDeep("(ScrollPanel)spl")!;
        hand.Drag(panel, 0, 250);
        hand.Expect(true, panel.LocalPosition.Y > 200, "the list follows the finger");
        hand.Wheel(panel, -3);
        panel.GetComponent<ScrollView>()!.Amount = 1;
        hand.Wait(1);
        var last = panel.GetComponentsBelow<Label>().Select(l => l.Text).Where(t => t.StartsWith("第 ")).Max(t => int.Parse(t.Split(' ')[1]));
        hand.Expect(Rows, last, "the last row");
    }
}

/// <summary>A shelf of three rows that runs across; its last column isn't full.</summary>
public sealed class LongShelf : Page
{
    const int Things = 500, Rows = 3;

    protected override string Layout => """
        <Screen><Sheet box="200 150 1060 400"><Column pad="30">
          <ScrollPanel name="spl" size="100% 330" scroll="horizontal" soft="12 0">
            <MultiWarp name="list" cell="100 110" rows="3" scroll="horizontal"/>
          </ScrollPanel>
        </Column></Sheet></Screen>
        """;

    readonly List<Label> _numbers = [];

    protected override void Open()
    {
        var list = Panel.Com<BCMultiWarp>("list");
        for (var i = 0; i < 13 * Rows; i++)
        {
            var tile = Hall.Create("tile.xml", """
                <Item size="96 104"><Tile size="92 92" frame="f" icon="i">
                  <Label node="text" style="count" at="bottom right" x="8" y="5"/>
                </Tile></Item>
                """);
            tile.Name = $"{i}";
            _numbers.Add(tile.FindDeep("text")!.GetComponent<Label>()!);
            tile.SetParent(list.Go, keepWorld: false);
        }
        list.InitMultiWarp(_numbers.Count, (view, thing, beyond) =>
        {
            list.Go.Find($"{view}")!.SetActive(!beyond);
            _numbers[view].Text = $"{thing + 1}";
        }, Panel.Com<Release_ScrollPanel>("spl"));
        list.InitContent(Things);
    }

    public override void Play(Hand hand)
    {
        var panel = Root.FindDeep("(ScrollPanel)spl")!;
        hand.Drag(panel, -300, 0);
        hand.Expect(true, panel.LocalPosition.X < -250, "the shelf follows the finger");
        panel.GetComponent<ScrollView>()!.Amount = 1;
        hand.Drag(panel, 150, 0);
        hand.Drag(panel, -400, 0);
        var last = _numbers.Where(n => n.Node.ActiveInHierarchy).Max(n => int.Parse(n.Text));
        hand.Expect(Things, last, "the last thing, with nothing behind it");
    }
}

/// <summary>Rows that scroll across in a list that scrolls down.</summary>
public sealed class NestedLists : Page
{
    protected override string Layout => $"""
        <Screen><Sheet box="300 30 700 660"><Column pad="30">
          <ScrollPanel name="spl" size="100% 600"><Column gap="16">
          {string.Concat(Enumerable.Range(0, 8).Select(i => $"""
            <Column gap="6" width="100%"><Label style="heading" text="第{i + 1}章"/>
              <ScrollPanel name="row_{i}" size="100% 100" scroll="horizontal" panel="2"><Row gap="10">
                {string.Concat(Enumerable.Range(0, 14).Select(k => $"<Tile frame=\"f{i}_{k}\" icon=\"i\" count=\"c\"/>"))}
              </Row></ScrollPanel>
            </Column>
            """))}
          </Column></ScrollPanel>
        </Column></Sheet></Screen>
        """;

    public override void Play(Hand hand)
    {
        Node outer = Root.FindDeep("(ScrollPanel)spl")!, inner = Root.FindDeep("(ScrollPanel)row_1")!;
        hand.Drag(inner, -200, 0);
        hand.Expect((true, 0f), (inner.LocalPosition.X < -150, outer.LocalPosition.Y), "a drag across moves the row");
        hand.Drag(inner, 0, 150);
        hand.Expect(true, outer.LocalPosition.Y > 100, "a drag down moves the list around it");
    }
}

public sealed class Grids : Page
{
    protected override string Layout => $"""
        <Screen><Sheet box="200 30 1060 660"><Row pad="30" gap="40" align="top">
          <Grid name="grid" size="340 300" cell="80 80" columns="4"/>
          <Table name="table" size="400 560" columns="1" gap="0 12"/>
        </Row></Sheet></Screen>
        """;

    protected override void Open()
    {
        for (var i = 0; i < 10; i++) Add($"""<Item size="72 72"><Tile frame="f" icon="i" count="c"/></Item>""", "(Grid)grid", $"{9 - i}");
        for (var i = 1; i <= 4; i++) Add($"""
            <Item><Paper width="400"><Column pad="20 14">
              <Label style="text" width="360" fit="wrap" text="{string.Concat(Enumerable.Repeat("高低不同的行。", i * 4))}"/>
            </Column></Paper></Item>
            """, "(Table)table", $"{i}");
    }

    void Add(string layout, string parent, string name)
    {
        var item = Hall.Create("item.xml", layout);
        item.Name = name;
        item.SetParent(Root.FindDeep(parent), keepWorld: false);
        item.SetActive(true);
    }

    public override void Play(Hand hand)
    {
        var grid = Root.FindDeep("(Grid)grid")!;
        grid.Children[0].SetActive(false); // hidden ones take no room
        Panel.Com<Release_Grid>("grid").Reposition();
        hand.Expect(Vector3.Zero, grid.Children[1].LocalPosition, "the first cell");
        hand.Expect(new(80, -80, 0), grid.Children[6].LocalPosition, "the sixth cell");
        var table = Root.FindDeep("(Table)table")!;
        float Room(int row) => table.Children[row].Position.Y - table.Children[row + 1].Position.Y;
        hand.Expect(true, Room(2) > Room(0), "higher rows take more room");
    }
}

public sealed class DragAndDrop : Page
{
    protected override string Layout => """
        <Screen>
          <Dark box="200 100 500 400"><Row pad="30" gap="20" align="top">
            <Button name="a" sprite="ui_item_4" size="90 90" icon="ui_icon_halberd" icon-size="64 64"/>
            <Button name="b" sprite="ui_item_5" size="90 90" icon="ui_icon_helmet" icon-size="64 64"/>
          </Row></Dark>
          <Dark box="760 100 450 400"><Drop name="there" size="100%"/></Dark>
          <Dark box="200 530 1010 110"><Button name="c" sprite="ui_item_3" size="90 90" x="10" icon="ui_icon_horse" icon-size="64 64"/></Dark>
          <Label name="lbl_said" style="text light" at="bottom" y="30"/>
        </Screen>
        """;

    protected override void Open()
    {
        foreach (var name in (string[])["a", "b"])
        {
            var item = Root.FindDeep($"(Button){name}")!.AddComponent<GeneralUIDragDropItem>();
            item.CloneOnDrag = name == "b"; // that one stays, a copy travels
            item.SetReleaseOnContainerDelegate((thing, container) => Say($"{thing.Node.Name} -> {container.Node.Name}"));
        }
        var horse = Root.FindDeep("(Button)c")!.AddComponent<GeneralUIDragDropItem>(); // keeps to its track
        horse.SetLocalPositionLimit(-440, 440, 0, 0);
    }

    public override void Play(Hand hand)
    {
        Node a = Root.FindDeep("(Button)a")!, b = Root.FindDeep("(Button)b")!, there = Root.FindDeep("(GameObject)there")!;
        hand.Drag(a, there);
        hand.Expect("(Button)a -> (GameObject)there", Said, "what was dropped");
        hand.Expect(there, a.Parent, "a thing moves");
        hand.Drag(b, there);
        hand.Expect("(Button)b -> (GameObject)there", Said, "what was dropped");
        hand.Expect(1, there.Children.Count, "a copy leaves nothing behind");
        hand.Drag(a, -400, 260);
        hand.Expect(there, a.Parent, "what is dropped nowhere returns");
        var horse = Root.FindDeep("(Button)c")!;
        hand.Drag(horse, 1000, 40, () => hand.Expect(new(440, 0, 0), horse.LocalPosition, "the end of the track"));
    }
}
