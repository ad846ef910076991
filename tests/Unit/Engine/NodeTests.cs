using System.Numerics;
using Engine;
using Xunit;

public sealed class NodeTests
{
    readonly Stage _stage = Stage.Current = new Stage();

    sealed class Recorder : Component
    {
        public static readonly List<string> Lines = [];
        public Node? Friend;
        protected override void Awake() => Lines.Add("awake");
        protected override void OnEnable() => Lines.Add("enable");
        protected override void Start() => Lines.Add("start");
        protected override void OnDisable() => Lines.Add("disable");
        protected override void OnDestroy() => Lines.Add("destroy");
        public override void Update(float seconds) => Lines.Add("update");
        public override Steps Wants => Steps.Update;
        public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
        {
            if (Friend != null && copies.TryGetValue(Friend, out var twin)) Friend = twin;
        }
    }

    [Fact]
    public void Components_live_with_their_node()
    {
        Recorder.Lines.Clear();
        var node = new Node("a");
        node.SetActive(false);
        node.AddComponent<Recorder>();
        _stage.Update(1);
        Assert.Empty(Recorder.Lines);
        node.SetActive(true);
        _stage.Update(1);
        _stage.Update(1);
        node.SetActive(false);
        _stage.Update(1);
        node.Destroy();
        Assert.Equal("awake enable start update update disable destroy", string.Join(' ', Recorder.Lines));
        Assert.False(node);
        Assert.Empty(_stage.Roots);
    }

    sealed class Faulty : Component
    {
        public override Steps Wants => Steps.Update;
        public override void Update(float seconds) => throw new InvalidOperationException("faulty");
    }

    [Fact]
    public void What_fails_keeps_no_other_from_its_step()
    {
        Recorder.Lines.Clear();
        new Node("a").AddComponent<Faulty>();
        new Node("b").AddComponent<Recorder>();
        var last = 0f;
        _stage.Tweens.Start(0, 1, 1, (float _) => throw new InvalidOperationException("faulty"));
        _stage.Tweens.Start(0, 1, 1, (float value) => last = value);
        _stage.Update(1);
        _stage.Update(1);
        Assert.Equal("awake enable start update update", string.Join(' ', Recorder.Lines));
        Assert.Equal(1, last);
    }

    [Fact]
    public void Places_follow_parents_and_survive_a_change_of_parent()
    {
        var parent = new Node("p") { LocalPosition = new(10, 0, 0), LocalScale = new(2), LocalEulerAngles = new(0, 0, 90) };
        var child = new Node("c", parent) { LocalPosition = new(1, 0, 0) };
        Near(new(10, 2, 0), child.Position);
        parent.LocalPosition = Vector3.Zero;
        Near(new(0, 2, 0), child.Position);
        child.SetParent(null);
        Near(new(0, 2, 0), child.LocalPosition);
        Near(new(2), child.LocalScale);
        Near(new(0, 0, 90), child.LocalEulerAngles);
    }

    [Fact]
    public void A_copy_is_deep_and_refers_to_itself()
    {
        var root = new Node("root");
        var leaf = new Node("leaf", new Node("twig", root)) { LocalPosition = new(3, 4, 5) };
        root.AddComponent<Recorder>().Friend = leaf;
        var copy = root.Clone();
        Assert.Same(copy.Find("twig/leaf"), copy.GetComponent<Recorder>()!.Friend);
        Assert.NotSame(leaf, copy.FindDeep("leaf"));
        Assert.Equal(leaf.LocalPosition, copy.FindDeep("leaf")!.LocalPosition);
    }

    [Fact]
    public void A_scene_change_spares_what_is_kept()
    {
        var kept = new Node("kept");
        _stage.Keep(kept);
        var old = new Node("old");
        _stage.AddScene("main", () => _ = new Node("new"));
        var (going, gone) = (_stage.Tweens.Start(0f, 1, 9, _ => { }).On(kept, "x"), _stage.Tweens.Start(0f, 1, 9, _ => { }));
        var told = false;
        _stage.LoadScene("MAIN", () => told = true);
        _stage.LateUpdate(0);
        Assert.True(told && kept && !old);
        Assert.Equal(["kept", "new"], _stage.Roots.Select(r => r.Name));
        Assert.Equal((false, true), (going.Finished, gone.Finished));
    }

    static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{expected} expected, {actual} found");
}
