using System.Numerics;
using Art;
using Engine;
using Puppet = Engine.Puppet;

namespace Gallery;

/// <summary>Every effect by name; the arrows turn the pages.</summary>
public sealed class EffectNames : Page
{
    const int Across = 9, Down = 5;
    static readonly string[] s_names = [.. EffectBook.Chapters.SelectMany(c => c.Effects.Keys)];

    protected override string Layout => $"""
        <Screen><Dark box="180 10 1090 700"/>
          <Tiles box="200 20 1060 620" columns="{Across}" cell="117 122">{string.Concat(Enumerable.Range(0, Across * Down).Select(i => $"""
            <Stack size="117 122">
              <Sprite name="sp_{i}" sprite="ui_item_0" size="64 64" y="14"><Effect node="effect"/></Sprite>
              <Label name="lbl_{i}" style="small light" font="13" width="112" align="center" at="bottom"/>
            </Stack>
            """))}</Tiles>
          <Row at="bottom" y="20" gap="30">
            <Button name="btn_back" sprite="ui_arrow_left"/>
            <Label name="lbl_said" style="text light" width="80" align="center"/>
            <Button name="btn_on" sprite="ui_arrow_right"/>
          </Row>
        </Screen>
        """;

    int _page;

    protected override void Open()
    {
        Panel.Com<Release_Button>("btn_back").SetClickDelegate(_ => Turn(-1));
        Panel.Com<Release_Button>("btn_on").SetClickDelegate(_ => Turn(1));
        Turn(0);
    }

    void Turn(int by)
    {
        var pages = (s_names.Length + Across * Down - 1) / (Across * Down);
        _page = (_page + by + pages) % pages;
        Say($"{_page + 1} / {pages}");
        for (var i = 0; i < Across * Down; i++)
        {
            var name = s_names.ElementAtOrDefault(_page * Across * Down + i) ?? "";
            var node = Root.FindDeep($"(Sprite)sp_{i}")!;
            node.SetActive(false);
            node.Children[0].GetComponent<UiEffect>()!.Effect = name;
            Panel.Com<Release_Label>($"lbl_{i}").Text = name;
            node.SetActive(name != "");
        }
    }

    public override void Play(Hand hand)
    {
        hand.Click(Root.FindDeep("(Button)btn_on")!);
        hand.Expect(1, _page, "the page");
    }
}

/// <summary>Effects over and under a widget, in a list that cuts them with its rows, and one that ends by itself.</summary>
public sealed class EffectPlaces : Page
{
    protected override string Layout => $"""
        <Screen>
          <Dark box="200 60 520 300"><Row pad="80 66" gap="100">
            <Column gap="22" align="center">
              <Sprite name="sp_over" sprite="ui_item_5" size="120 120"><Sprite sprite="ui_icon_horse" size="84 84" depth="1"/></Sprite>
              <Label style="text light" text="在上"/>
            </Column>
            <Column gap="22" align="center">
              <Sprite name="sp_under" sprite="ui_item_5" size="120 120"><Sprite sprite="ui_icon_horse" size="84 84" depth="1"/></Sprite>
              <Label style="text light" text="在下"/>
            </Column>
          </Row></Dark>
          <Button name="btn_again" style="red" box="384 440 152 52" text="再来"/>
          <Dark box="800 60 420 560"><Column pad="24">
            <ScrollPanel name="spl" size="100% 510" soft="0 16"><Column gap="26" pad="20">
              {string.Concat(Enumerable.Range(0, 8).Select(static i => $"""
                <Row gap="40">
                  <Tile frame="f{i}" icon="i" count="c"><Effect effect="qiandao"/></Tile>
                  <Sprite sprite="ui_button_jade" size="180 56"><Effect effect="chongzhitexiao"/></Sprite>
                </Row>
                """))}
            </Column></ScrollPanel>
          </Column></Dark>
        </Screen>
        """;

    Node? _once;

    protected override void Open()
    {
        foreach (var (name, over) in (ReadOnlySpan<(string, bool)>)[("sp_over", true), ("sp_under", false)])
        {
            var tile = Panel.Com<Release_Sprite>(name);
            Release_EffectManager.g_Ins.PlayUiEffect("jungong_kaoshang", tile.Go, tile.uiSprite, 0, over);
        }
        var again = Panel.Com<Release_Button>("btn_again");
        again.SetClickDelegate(_ => _once = Release_EffectManager.g_Ins.PlayUiEffect("zhanli_01_da", again.Go, again.uiSprite, 1, true));
    }

    public override void Play(Hand hand)
    {
        hand.Click(Root.FindDeep("(Button)btn_again")!);
        hand.Expect(true, _once!.Alive, "an effect with a second to live");
        hand.Wait(1.1f);
        hand.Expect(false, _once.Alive, "the same after that second");
    }
}

/// <summary>The eye on the interface comes nearer, as it does when a city opens.</summary>
public sealed class Zoom : Page
{
    protected override string Layout => """
        <Screen><Texture src="bg/valley" size="2304 1296"/><Button name="btn_again" style="red" at="bottom" y="40" text="再来"/></Screen>
        """;

    protected override void Open()
    {
        Panel.Com<Release_Button>("btn_again").SetClickDelegate(_ => Come());
        Come();
    }

    void Come() => Hall.Stage.Tweens.Start(1.8f, 1, 0.8f, size => Hall.Interface.CameraSize = size).On(Root, "zoom").Ease(Ease.QuadOut);

    public override void Leave()
    {
        Hall.Interface.CameraSize = 1;
        base.Leave();
    }

    public override void Play(Hand hand)
    {
        hand.Expect(true, Hall.Interface.CameraSize is > 1 and < 1.8f, "on its way");
        hand.Wait(0.5f);
        hand.Expect(1f, Hall.Interface.CameraSize, "arrived");
    }
}

/// <summary>The ground from 45 degrees with figures on it; a click sends one there.</summary>
public sealed class Battlefield : Page
{
    protected override string Layout => """
        <Screen><Widget name="ground" size="100%" touch="true"/><Label name="lbl_said" style="scene" at="bottom" y="20"/></Screen>
        """;

    readonly List<Puppet> _crowd = [];
    Camera _camera = null!;
    Puppet _runner = null!;

    protected override void Open()
    {
        var world = new Node("world", Root);
        _camera = new Node("camera", world) { Position = new(0, 14.142136f, -14.142136f), LocalEulerAngles = new(45, 0, 0) }.AddComponent<Camera>();
        _camera.Size = 6.5f;
        var ground = new Node("ground", world) { LocalEulerAngles = new(0, 180, 0) }.AddComponent<WorldPicture>();
        (ground.Picture, ground.Flat, ground.Size, ground.Order, ground.Radius) = (Picture.Open!("bg/valley"), true, new(24, 18.4f), -10, 30);
        string[] states = ["Idle", "Run", "Attack01", "Attack02", "Skill01", "Skill02", "Hit", "Stun", "Repulse", "Death"];
        foreach (var kind in Enum.GetValues<PuppetKind>())
            for (var camp = 1; camp <= 3; camp++)
            {
                var at = new Vector3(-9 + (int)kind * 1.8f, 0, -2 - camp * 1.6f);
                _crowd.Add(Stand(world, kind.ToString(), camp, at, states[((int)kind + camp) % states.Length]));
            }
        var fire = new Node("fire", world) { LocalPosition = new(0, 0, 2) }.AddComponent<WorldEffect>();
        fire.Effect = "chengqiang_fire01";
        string[] flags = ["player_02_self", "player_02_friend", "player_03_enemy"];
        for (var i = 0; i < flags.Length; i++)
        {
            var flag = new Node(flags[i], world) { LocalPosition = new(-8 + i * 2.5f, 0, 1.5f), LocalEulerAngles = new(0, i * 40, 0) }.AddComponent<Model>();
            (flag.Name, flag.Height) = (flags[i], 2.4f);
        }
        _runner = Stand(world, "General", 1, new(0, 0, 0), "Idle");
        Root.FindDeep("(Widget)ground")!.AddComponent<ButtonEvent>().ClickCallback = () => Send(Hall.Interface.CurrentTouch!.Position);
    }

    static Puppet Stand(Node world, string kind, int camp, Vector3 at, string state)
    {
        var puppet = new Node(kind, world) { LocalPosition = at, LocalEulerAngles = new(0, camp == 2 ? -90 : 90, 0) }.AddComponent<Puppet>();
        (puppet.Model, puppet.Dye, puppet.Height) = (kind, camp, 1.3f);
        puppet.Play(state);
        puppet.Node.AddComponent<Shadow>();
        return puppet;
    }

    void Send(Vector2 place)
    {
        var (from, to) = (_runner.Node.LocalPosition, _camera.GroundAt(place));
        Say($"{to.X:0.0}, {to.Z:0.0}");
        _runner.Node.LocalEulerAngles = new(0, to.X < from.X ? -90 : 90, 0);
        _runner.Play("Run", 0.2f);
        Hall.Stage.Tweens.Start(from, to, Vector3.Distance(from, to) / 3, p => _runner.Node.LocalPosition = p)
            .On(_runner.Node, "walk").Then(() => _runner.Play("Idle", 0.2f));
    }

    public override void Play(Hand hand)
    {
        hand.Click(Root.FindDeep("(Widget)ground")!);
        hand.Wait(1);
        var seen = _camera.Project(_runner.Node.Position);
        hand.Expect(true, seen.Length() < 1, "the runner arrives where the finger was");
        hand.Expect("Idle", _runner.State, "and rests");
    }
}

public sealed class OpeningFilm : Page
{
    Film _film = null!;

    protected override void Open()
    {
        _film = Root.AddComponent<Film>();
        _film.SetSize(1280, 720);
        _film.Touchable = true;
        _film.Play(new VideoClip("vd", Engine.Assets.Blob.Whole("content/films/vd.xml")));
    }

    public override void Play(Hand hand)
    {
        hand.Wait(5);
        hand.Expect(true, _film.Playing, "the film runs");
        hand.Click(Root);
        hand.Expect(false, _film.Playing, "a click ends it");
    }
}

/// <summary>All music and sounds by name; a click plays one.</summary>
public sealed class Sounds : Page
{
    static readonly string[] s_files =
        [.. Directory.GetFiles("build/content/AllRes/ab/sound", "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];

    protected override string Layout => $"""
        <Screen><Sheet box="200 110 1060 480"><Tiles box="20 30 1020 420" columns="6" cell="165 36" gap="5 4">
          {string.Concat(s_files.Select(static (file, i) => $"""
            <Button name="s{i}" sprite="ui_row" text="{Path.GetFileNameWithoutExtension(file)}" text-style="small" text-font="15" size="165 36"/>
            """))}
        </Tiles></Sheet></Screen>
        """;

    AudioSource _source = null!;

    protected override void Open()
    {
        _source = Root.AddComponent<AudioSource>();
        for (var i = 0; i < s_files.Length; i++)
        {
            var file = s_files[i];
            var button = Panel.Com<Release_Button>($"s{i}");
            button.MuteClick();
            button.SetClickDelegate(_ =>
            {
                _source.Stop();
                _source.Clip = AudioClip.Read(Path.GetFileNameWithoutExtension(file), Engine.Assets.Blob.Whole(file));
                _source.Play();
            });
        }
    }

    public override void Play(Hand hand)
    {
        hand.Click(Root.FindDeep("(Button)s0")!);
        hand.Expect(true, _source.Playing, "a sound plays");
    }
}
