using Engine;
using Gallery;
using Xunit;

/// <summary>Screens with a layout of two panels that write down what happens to them.</summary>
public sealed class ScreenTests : IDisposable
{
    abstract class Sample : Release_BaseMediator
    {
        public readonly List<string> Did = [];
        public bool Empty;
        public Node Inner => mRelease_Panel!.go!.Find("inner")!;

        protected override void LoadWin()
        {
            var root = new Node(GetType().Name);
            root.AddComponent<Panel>();
            new Node("inner", root).AddComponent<Panel>().Depth = 2;
            LoadWinCompleteMask(root);
        }

        protected override void Init() => Did.Add("init");
        protected override void FirstOpen() => Did.Add("first");
        protected override void NotFirstOpen() => Did.Add("again");
        public override void UpdateWin()
        {
            Did.Add("update");
            if (Empty) Close();
        }

        protected override void AddListen() => Did.Add("listen");
        protected override void RemoveListen() => Did.Add("deaf");

        public string TakeDid()
        {
            var did = string.Join(' ', Did);
            Did.Clear();
            return did;
        }
    }

    sealed class First : Sample;
    sealed class Second : Sample;
    sealed class Third : Sample;

    readonly Hall _hall;
    readonly Troupe _troupe;
    readonly First _first = new();
    readonly Second _second = new();
    readonly Third _third = new();

    public ScreenTests()
    {
        Environment.CurrentDirectory = Checkout.Root;
        _troupe = new(_hall = new());
        foreach (var screen in (Sample[])[_first, _second, _third]) MediatorMgr.g_Ins.AddBaseMediator(screen);
    }

    public void Dispose()
    {
        _troupe.Dispose();
        _hall.Dispose();
    }

    [Fact]
    public void A_screen_is_set_up_once_a_layout_and_refreshed_at_every_opening()
    {
        _first.Open();
        Assert.Equal("init first update listen", _first.TakeDid());
        _first.Open();
        Assert.Equal("update", _first.TakeDid());
        _first.Close();
        _first.Open();
        Assert.Equal("deaf again update listen", _first.TakeDid());
        _first.DestoryWin();
        Assert.False(_first.IsOpen);
        _first.Open();
        Assert.Equal("init first update listen", _first.TakeDid());
    }

    [Fact]
    public void A_screen_that_finds_nothing_to_show_stays_closed_and_deaf()
    {
        _first.Empty = true;
        for (var i = 0; i < 2; i++)
        {
            _first.TakeDid();
            _first.Open();
            Assert.Equal((false, false), (_first.IsOpen, _first.TakeDid().EndsWith("listen")));
        }
    }

    [Fact]
    public void Who_opens_a_screen_is_called_back_once_unless_it_closes_silently()
    {
        var calls = 0;
        _first.Open(() => calls++);
        _first.Close();
        _first.Close();
        Assert.Equal(1, calls);
        _first.Open(() => calls++);
        _first.Close(pNoCloseBack: true);
        _first.Close();
        Assert.Equal(1, calls);

        _first.Open(() => _first.Open());
        _first.Close();
        Assert.EndsWith("deaf listen", _first.TakeDid()); // open again, it hears everything once
    }

    [Fact]
    public void A_recorded_screen_gives_way_to_the_next_one_and_comes_back_when_that_closes()
    {
        _first.Open(EM_WinRecord.RecordOpen);
        _second.Open(EM_WinRecord.RecordOpen);
        Assert.Equal((false, true), (_first.IsOpen, _second.IsOpen));
        _second.Close();
        Assert.Equal((true, false), (_first.IsOpen, _second.IsOpen));

        _second.Open(EM_WinRecord.RecordOpen);
        _third.Open();
        _third.Close(); // something to read above it
        Assert.Equal((false, true), (_first.IsOpen, _second.IsOpen));
        _second.Close(EM_WinRecord.RecordClose);
        _third.Open();
        _third.Close(); // with nothing recorded left, so does the closing of any other
        Assert.True(_first.IsOpen);
    }

    [Fact]
    public void A_recorded_screen_makes_way_for_what_it_would_cover()
    {
        _first.Open(EM_WinRecord.RecordOpen);
        _first.SetFix(133);
        _second.Open();
        _second.SetFix(16);
        _second.Close();
        _second.Open(); // part of the view below
        Assert.True(_first.IsOpen);
        _second.SetFix(65);
        _second.Close();
        _second.Open();
        Assert.Equal((false, true), (_first.IsOpen, _second.IsOpen));
        _second.Close();
        Assert.True(_first.IsOpen);
    }

    [Fact]
    public void A_screen_that_steps_aside_comes_back_with_the_way_that_led_to_it()
    {
        _second.Open(() => _first.Open());
        _third.Open(_second.StepAside());
        Assert.Equal((false, false), (_first.IsOpen, _second.IsOpen));
        _third.Close();
        Assert.Equal((false, true), (_first.IsOpen, _second.IsOpen));
        _second.Close();
        Assert.Equal((true, false), (_first.IsOpen, _second.IsOpen));
    }

    [Fact]
    public void A_window_that_is_needed_anywhere_lies_above_where_it_was_needed_and_below_questions()
    {
        foreach (var (screen, depth) in ((Sample, int)[])[(_first, 159), (_third, 211)])
        {
            screen.Open();
            screen.SetFix(depth);
        }
        _second.Open();
        MediatorMgr.g_Ins.Lift(_second);
        Assert.InRange(_second.depthOffset, 160, 210);
    }

    [Fact]
    public void A_restart_brings_no_screen_back()
    {
        _first.Open(EM_WinRecord.RecordOpen);
        _second.Open(EM_WinRecord.RecordOpen);
        MediatorMgr.g_Ins.ResetAllWin();
        Assert.Equal((eBaseMediatorState.NotLoad, eBaseMediatorState.NotLoad), (_first.state, _second.state));
    }

    [Fact]
    public void Only_one_screen_of_a_group_is_open()
    {
        foreach (var screen in (Sample[])[_first, _second]) WindowLayoutMgr.g_Ins.AddMediator(EMediatorExclusionGroup.bag, screen);
        _first.Open();
        _third.Open();
        _second.Open();
        Assert.Equal((false, true, true), (_first.IsOpen, _second.IsOpen, _third.IsOpen));
    }

    [Fact]
    public void All_panels_of_a_screen_lie_at_its_depth_however_often_that_changes()
    {
        _first.Open();
        foreach (var depth in (int[])[134, 16, 134, 134, 16])
        {
            _first.SetFix(depth);
            Assert.Equal((depth, depth + 2), (_first.mRelease_Panel!.uiPanel!.Depth, _first.Inner.GetComponent<Panel>()!.Depth));
        }
    }

    [Fact]
    public void Only_the_topmost_window_darkens_what_lies_behind()
    {
        Sample[] screens = [_first, _second, _third];
        string Dark() => string.Join(' ', screens.Where(s => s.IsOpen && s.maskView!.tx_mask.uiTexture.Tint.A > 0).Select(s => s.GetType().Name));
        _first.Open();
        _second.Open();
        Assert.Equal("Second", Dark());
        _third.Open();
        _second.Close();
        Assert.Equal("Third", Dark());
        _third.Close();
        Assert.Equal("First", Dark());
    }

    [Fact]
    public void Screens_without_a_depth_of_their_own_lie_in_the_order_of_their_opening()
    {
        foreach (var screen in (Sample[])[_first, _second, _third]) screen.Open();
        _first.Close();
        Assert.Equal((0, 10, 20), (_first.depthOffset, _second.depthOffset, _third.depthOffset));
        _first.Open();
        Assert.Equal((32, -3f), (_first.Inner.GetComponent<Panel>()!.Depth, _first.Position.Z));
    }
}
