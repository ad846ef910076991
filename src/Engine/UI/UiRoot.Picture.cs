using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>How a widget looks in the picture that is kept.</summary>
record struct Shown(Matrix3x2 Place, float Fade, int Looks, int PanelLooks, Rect Area, int Order, long Frame);

public sealed partial class UiRoot
{
    readonly Damage _damage = new(), _damageBelow = new();
    readonly Covered _covered = new();
    readonly List<Widget> _drawn = [];
    SKSurface? _picture, _below, _behind;
    Canvas? _canvas, _canvasBelow;
    Widget? _veil;
    Action<Canvas>? _world;
    bool _still, _stale;
    GraphicsDevice? _device;
    long _drawnAt = -1, _drawnTree = -1, _frame;
    Panel? _pulled;
    int _direct, _calm, _above;
    float _scale;
    bool _incomplete, _lacks; // the second one of what isn't kept
    readonly List<SKRect> _renewed = []; // places of the kept picture that changed since it was shown last
    (Canvas? Canvas, long Frame) _shown; // where it was shown last with nothing else

    /// <summary>False while pictures that were drawn last are still on their way.</summary>
    public bool Complete => !_incomplete;

    /// <summary>The same for all that is seen, also what moves and is drawn anew each time.</summary>
    public bool Whole => Complete && !_lacks;

    /// <summary>
    /// Draws the interface over what is there already. Its picture is kept, and only the places where something changed are drawn anew.
    /// Restless panels, and a ground while it is pulled about, are drawn below it each time.
    /// </summary>
    /// <param name="canvas">In units of the interface, from its upper left corner.</param>
    /// <param name="alone">Nothing was drawn there yet, which is quicker.</param>
    /// <param name="world">Draws what moves behind the interface, if anything does. Under a veil it rests, too, as it was when the veil came.</param>
    public void Draw(Canvas canvas, bool alone = false, Action<Canvas>? world = null)
    {
        Prepare(canvas);
        _world = world;
        _renewed.Clear();
        if (FrameClock.Current.Hurry) DropLeaving(); // the next picture may be seconds away, and half a window would stand there until then
        if (_drawnAt != Node.Stage.Changes || _incomplete)
        {
            FindDamage();
            _drawnAt = Node.Stage.Changes;
            Repair();
        }
        var restless = !_still && _direct > 0 && _panels[_direct - 1].End > 0;
        alone &= !restless && (_still || world == null);
        var pure = alone && _leaving.Count == 0;
        if (canvas.Kept && !(pure && _shown == (canvas, canvas.Frame - 1))) canvas.Renew();
        _shown = pure ? (canvas, canvas.Frame) : default;
        if (!_still) DrawBehind(canvas);
        DrawKept(canvas, alone);
        DrawLeaving(canvas);
    }

    /// <summary>Draws what isn't kept: the world and the panels that never rest.</summary>
    void DrawBehind(Canvas canvas)
    {
        _world?.Invoke(canvas);
        canvas.PushMatrix(Matrix3x2.CreateTranslation(_width / 2f, _height / 2f));
        DrawPart(canvas, Area, 0, Begin(_direct));
        canvas.Pop();
        _lacks = canvas.Incomplete;
        if (_lacks) Node.Stage.Touch();
    }

    /// <summary>Lays the kept picture over what is there, where there is something in it.</summary>
    void DrawKept(Canvas canvas, bool alone)
    {
        if (canvas.Kept)
        {
            foreach (var part in _renewed)
            {
                canvas.Renew(part);
                canvas.DrawSurface(_picture!, new SKRect(0, 0, _width, _height), _scale, true);
                canvas.Pop();
            }
            return;
        }
        if (alone)
        {
            canvas.DrawSurface(_picture!, new SKRect(0, 0, _width, _height), _scale, true);
            return;
        }
        foreach (var part in _covered.Parts)
        {
            canvas.PushClip(part);
            canvas.DrawSurface(_picture!, new SKRect(0, 0, _width, _height), _scale, false);
            canvas.Pop();
        }
    }

    /// <summary>Called every few seconds: pictures that nobody sees leave the graphics card, the kept ones stay.</summary>
    public void Tidy()
    {
        foreach (var widget in _widgets)
            if (widget is Image { Part: { } part } && !widget.Shown.Area.IsEmpty) part.Image.Keep();
        if (_veil == null) DropBelow();
        if (!_still) _device?.LetGo(); // the world isn't drawn, but goes on at any moment
    }

    void Prepare(Canvas canvas)
    {
        var scale = MathF.Sqrt(MathF.Abs(canvas.Matrix.GetDeterminant()));
        if (_picture != null && _scale == scale && _device == canvas.Device) return;
        _picture?.Dispose();
        DropBelow();
        (_scale, _device) = (scale, canvas.Device);
        _picture = CreatePicture();
        _canvas = new Canvas(_picture, _device);
        (_drawnAt, _pulled) = (-1, null);
        _damage.Add(Area);
    }

    void DropBelow()
    {
        _below?.Dispose();
        _behind?.Dispose();
        (_below, _canvasBelow, _behind, _veil, _still, _stale) = (null, null, null, null, false, false);
    }

    /// <summary>
    /// Finds the topmost veil. What it darkens rests and is kept as a picture of its own, so that what moves above needn't draw it again.
    /// </summary>
    void FindVeil(List<Panel> panels, List<Widget> widgets, int first, in Matrix4x4 into)
    {
        var veil = widgets.FindLastIndex(static w => w.Veils && w.Alpha * w.Tint.A > 0);
        if (veil < first) veil = -1;
        foreach (var panel in panels) panel.Rests = panel.End <= veil;
        _above = veil < 0 ? first : veil + 1;
        var now = veil < 0 ? null : widgets[veil];
        var still = _world != null && now != null && Cover(now, into).Contains(Area);
        if (now == _veil && still == _still) return;
        if (still || _still) _damage.Add(Area);
        (_veil, _still, _stale) = (now, still, still);
        if (now == null) return;
        _below ??= CreatePicture();
        _canvasBelow ??= new Canvas(_below, _device!);
        _damageBelow.Add(Area);
    }

    SKSurface CreatePicture() => _device!.CreateSurface((int)MathF.Ceiling(_width * _scale), (int)MathF.Ceiling(_height * _scale));

    /// <summary>Keeps what lies behind as it looks now.</summary>
    void HoldStill()
    {
        _canvasBelow!.BeginPart(Matrix3x2.CreateScale(_scale), new SKRect(0, 0, _width, _height));
        DrawBehind(_canvasBelow);
        _canvasBelow.EndPart();
        _stale = _canvasBelow.Incomplete;
        _behind ??= CreatePicture();
        _below!.Draw(_behind.Canvas, 0, 0, s_copy);
        _damage.Add(Area);
        _damageBelow.Add(Area);
    }

    static readonly SKPaint s_copy = new() { BlendMode = SKBlendMode.Src };

    /// <summary>The place in the order at which a panel's widgets begin.</summary>
    int Begin(int panel) => panel < _panels.Count ? _panels[panel].First : _widgets.Count;

    /// <summary>Compares every widget with what the picture shows of it.</summary>
    void FindDamage()
    {
        var (panels, widgets) = Order();
        Matrix4x4.Invert(Node.World, out var into);
        if (_cameraSize != 1) into *= Matrix4x4.CreateScale(1 / _cameraSize);
        foreach (var panel in panels) if (panel.Above == null) SettleBelow(panels, panel, into);
        _frame++;
        var order = 0;
        var direct = Math.Max(_resting, _pulled == null ? 0 : panels.IndexOf(_pulled) + 1);
        var treeChanged = _drawnTree != Node.Stage.TreeChanges || direct != _direct;
        _stale |= _still && direct != _direct;
        _direct = direct;
        FindVeil(panels, widgets, Begin(direct), into);
        for (var i = 0; i < widgets.Count; i++)
        {
            var widget = widgets[i];
            ref var shown = ref widget.Shown;
            var place = Canvas.Place(widget.Node.World * into);
            var fade = Fade(widget.Above) * widget.Layer!.Strength;
            if (widget.Layer.Rank < direct)
            {
                if (shown.Frame == _frame - 1) Spoil(shown.Area, i); // it was at rest until now
                var now = Cover(widget, into);
                if (Moved(shown.Place, place)) widget.Layer.Pulled += Seen(now);
                shown = new(place, fade, 0, 0, now, i, -1);
                continue;
            }
            // A widget that was drawn after one that now comes later has changed places with it.
            var moved = treeChanged && shown.Frame == _frame - 1 && shown.Order < order;
            if (shown.Frame == _frame - 1) order = Math.Max(order, shown.Order);
            var same = shown.Place == place && shown.Fade == fade && shown.Looks == widget.Looks && shown.PanelLooks == widget.Layer.Looks;
            if (same && !moved && shown.Frame == _frame - 1)
            {
                shown.Frame = _frame;
                shown.Order = i;
                continue;
            }
            if (shown.Frame == _frame - 1) Spoil(shown.Area, i);
            var area = fade * widget.Alpha <= 0 ? default : Cover(widget, into);
            Spoil(area, i);
            if (Moved(shown.Place, place)) widget.Layer.Pulled += Seen(area);
            shown = new(place, fade, widget.Looks, widget.Layer.Looks, area, i, _frame);
        }
        if (treeChanged)
        {
            _drawnTree = Node.Stage.TreeChanges;
            foreach (var widget in _drawn) if (widget.Shown.Frame != _frame) Spoil(widget.Shown.Area, 0);
            _drawn.Clear();
            if (direct < panels.Count) _drawn.AddRange(CollectionsMarshal.AsSpan(widgets)[panels[direct].First..]);
        }
        FindPulled(panels);
        if (_damage.Count > 0) _covered.Find(_drawn, Area);

        void Spoil(Rect area, int order)
        {
            _damage.Add(area);
            if (_veil != null && (order < _above || treeChanged)) _damageBelow.Add(area); // it may have lain below until now
        }
    }

    /// <summary>What has only just appeared was nowhere before.</summary>
    static bool Moved(in Matrix3x2 from, in Matrix3x2 to) => from != to && from != default;

    float Seen(Rect area) => area.Intersect(Area) is { IsEmpty: false } seen ? seen.Width * seen.Height : 0;

    /// <summary>
    /// Finds the topmost panel whose widgets moved all over the picture. It counts as pulled until it has rested for a while. In one that nobody
    /// has seen yet they are only taking their places.
    /// </summary>
    void FindPulled(List<Panel> panels)
    {
        const float most = 0.9f;
        const int calm = 8;
        Panel? pulled = null;
        foreach (var panel in panels)
        {
            if (panel.Pulled > _width * _height * most && (panel.SeenAt != 0 || !_watched)) pulled = panel;
            panel.Pulled = 0;
        }
        if (pulled != null) (_pulled, _calm) = (pulled, 0);
        else if (_pulled != null && ++_calm == calm) _pulled = null;
    }

    /// <summary>Where a widget can be seen; one that is only a size shows nothing.</summary>
    static Rect Cover(Widget widget, in Matrix4x4 into) => widget.GetType() == typeof(Widget) ? default
        : widget.LocalRect.Inflate(widget.Reach).Transform(widget.Node.World * into).Intersect(widget.Layer!.Region);

    // Panels are listed by depth, so one above in the tree may come later in the list.
    static void SettleBelow(List<Panel> panels, Panel panel, in Matrix4x4 into)
    {
        panel.Settle(into, Everything);
        foreach (var other in panels) if (other.Above == panel) SettleBelow(panels, other, into);
    }

    static readonly Rect Everything = new(-1e6f, -1e6f, 2e6f, 2e6f);

    static float Fade(Widget? above) => above == null ? 1 : above.Alpha * Fade(above.Above);

    void Repair()
    {
        _incomplete = false;
        if (_stale) HoldStill();
        if (_veil != null) Repair(_canvasBelow!, _damageBelow, Begin(_direct), _above, _still ? _behind : null);
        Repair(_canvas!, _damage, _above, _widgets.Count, _veil == null ? null : _below);
        if (_incomplete) Node.Stage.Touch();
    }

    void Repair(Canvas canvas, Damage damage, int from, int to, SKSurface? ground = null)
    {
        var toCanvas = Matrix3x2.CreateTranslation(_width / 2f, _height / 2f) * Matrix3x2.CreateScale(_scale);
        var count = damage.Count;
        for (var i = 0; i < count; i++)
        {
            // Whole pixels, so that neighbouring repairs leave no seam.
            var r = damage[i].Intersect(Area);
            if (r.IsEmpty) continue;
            var part = new SKRect(MathF.Floor((r.X + _width / 2f) * _scale), MathF.Floor((_height / 2f - r.Top) * _scale),
                MathF.Ceiling((r.Right + _width / 2f) * _scale), MathF.Ceiling((_height / 2f - r.Y) * _scale));
            var area = new Rect(part.Left / _scale - _width / 2f, _height / 2f - part.Bottom / _scale, part.Width / _scale, part.Height / _scale);
            canvas.BeginPart(toCanvas, new SKRect(area.X, -area.Top, area.Right, -area.Y));
            if (ground != null) canvas.DrawSurface(ground, new SKRect(-_width / 2f, -_height / 2f, _width / 2f, _height / 2f), _scale, true);
            DrawPart(canvas, area, from, to);
            canvas.EndPart();
            if (damage == _damage) _renewed.Add(SKRect.Inflate(new(part.Left / _scale, part.Top / _scale, part.Right / _scale, part.Bottom / _scale), 1, 1));
            if (!canvas.Incomplete) continue;
            _incomplete = true;
            _damage.Keep(area);
            if (damage != _damage) damage.Keep(area);
        }
        damage.Next();
    }

    /// <summary>The topmost widget that hides all of an area, where there is one between two places in the order, or else the first.</summary>
    int Ground(Rect area, int from, int to)
    {
        const float rounding = -0.01f;
        area = area.Intersect(Area).Inflate(rounding);
        for (var i = to - 1; i > from; i--)
        {
            var widget = _widgets[i];
            ref readonly var shown = ref widget.Shown;
            if (shown.Area.Contains(area) && shown.Fade >= 1 && shown.Place is { M12: 0, M21: 0 } && widget.Hides && !Softened(widget.Layer!)) return i;
        }
        return from;
    }

    static bool Softened(Panel panel) => panel.SoftClips || !panel.Free && panel.Above is { } above && Softened(above);

    /// <summary>Draws the widgets between two places in the order.</summary>
    void DrawPart(Canvas canvas, Rect area, int from, int to)
    {
        from = Ground(area, from, to);
        foreach (var panel in _panels)
        {
            if (panel.Strength <= 0 || panel.End <= from || panel.First >= to || !panel.Region.Overlaps(area)) continue;
            var clips = 0;
            var begun = false;
            for (var i = Math.Max(panel.First, from); i < Math.Min(panel.End, to); i++)
            {
                var widget = _widgets[i];
                if (!widget.Shown.Area.Overlaps(area)) continue;
                if (!begun) (begun, clips) = (true, PushClips(canvas, panel));
                canvas.PushMatrix(widget.Shown.Place);
                canvas.PushAlpha(widget.Shown.Fade);
                var r = widget.LocalRect;
                widget.Draw(canvas, new SKRect(r.X, -r.Top, r.Right, -r.Y));
                canvas.Pop();
                canvas.Pop();
            }
            while (clips-- > 0) canvas.Pop();
        }
    }

    /// <summary>Cuts to the regions of a panel and those above it, and tells how many cuts that took.</summary>
    static int PushClips(Canvas canvas, Panel panel)
    {
        var clips = 0;
        if (panel.Region != Everything)
        {
            canvas.PushClip(ToCanvas(panel.Region));
            clips++;
        }
        for (var each = panel; each != null; each = each.Free ? null : each.Above)
        {
            if (!each.SoftClips) continue;
            canvas.PushClip(ToCanvas(each.Region), each.ClipSoftness);
            clips++;
        }
        return clips;

        static SKRect ToCanvas(Rect r) => new(r.X, -r.Top, r.Right, -r.Y);
    }

    protected override void OnDestroy()
    {
        DropLeaving();
        _picture?.Dispose();
        _picture = null;
        DropBelow();
    }

    /// <summary>The places to draw anew: few rectangles, so those that lie together are joined.</summary>
    sealed class Damage
    {
        const int Most = 32;
        List<Rect> _now = new(Most + 1), _later = [];

        public int Count => _now.Count;
        public Rect this[int index] => _now[index];

        public void Add(Rect r)
        {
            if (r.IsEmpty) return;
            for (var i = 0; i < _now.Count; i++)
            {
                var both = _now[i].Union(r);
                if (Size(both) > (Size(_now[i]) + Size(r)) * 1.3f) continue;
                _now.RemoveAt(i);
                Add(both);
                return;
            }
            _now.Add(r);
            if (_now.Count <= Most) return;
            var (best, cost) = (0, float.MaxValue);
            for (var i = 0; i < _now.Count - 1; i++)
                if (Size(_now[i].Union(r)) - Size(_now[i]) is var more && more < cost) (best, cost) = (i, more);
            _now.RemoveAt(_now.Count - 1);
            var joined = _now[best].Union(r);
            _now.RemoveAt(best);
            Add(joined);
        }

        static float Size(in Rect r) => r.Width * r.Height;

        /// <summary>Asks for the same place again in the next picture.</summary>
        public void Keep(Rect r) => _later.Add(r);

        public void Next()
        {
            (_now, _later) = (_later, _now);
            _later.Clear();
        }
    }

    /// <summary>The parts of the picture in which there is anything, without overlaps.</summary>
    sealed class Covered
    {
        const int Cell = 40;
        bool[] _cells = [];

        public List<SKRect> Parts { get; } = [];

        public void Find(List<Widget> widgets, Rect whole)
        {
            var (columns, rows) = ((int)MathF.Ceiling(whole.Width / Cell), (int)MathF.Ceiling(whole.Height / Cell));
            if (_cells.Length != columns * rows) _cells = new bool[columns * rows];
            Array.Clear(_cells);
            foreach (var widget in widgets)
            {
                var area = widget.Shown.Area.Intersect(whole);
                if (area.IsEmpty) continue;
                int left = (int)((area.X - whole.X) / Cell), right = Math.Min(columns - 1, (int)((area.Right - whole.X) / Cell));
                int top = (int)((whole.Top - area.Top) / Cell), bottom = Math.Min(rows - 1, (int)((whole.Top - area.Y) / Cell));
                for (var y = top; y <= bottom; y++) _cells.AsSpan(y * columns + left, right - left + 1).Fill(true);
            }
            Parts.Clear();
            for (var y = 0; y < rows; y++)
                for (var x = 0; x < columns; x++)
                {
                    if (!_cells[y * columns + x]) continue;
                    var from = x;
                    while (x < columns && _cells[y * columns + x]) x++;
                    var part = new SKRect(from * Cell, y * Cell, Math.Min(x * Cell, whole.Width), Math.Min((y + 1) * Cell, whole.Height));
                    Add(part);
                }
        }

        /// <summary>Parts of the same width grow downwards.</summary>
        void Add(SKRect part)
        {
            for (var i = 0; i < Parts.Count; i++)
            {
                var above = Parts[i];
                if (above.Left != part.Left || above.Right != part.Right || above.Bottom != part.Top) continue;
                Parts[i] = above with { Bottom = part.Bottom };
                return;
            }
            Parts.Add(part);
        }
    }
}
