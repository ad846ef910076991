using System.Numerics;
using Art;
using Engine;
using SkiaSharp;

namespace Client;

/// <summary>Brings the painters of what moves into the engine; all other pictures come ready from the content.</summary>
public static class Painters
{
    public static void Install()
    {
        EffectArt.Current ??= new EffectPainter();
        PuppetArt.Current ??= new PuppetPainter();
        ModelArt.Current ??= new FlagPainter();
    }

    /// <summary>Has what windows and effects are made of at hand, so that the first ones aren't late.</summary>
    public static void Prepare()
    {
        const int pages = 3; // what most windows show comes first
        Task.Run(static () => Effects.Prepare(""));
        var kit = Sprite.Book.Find("ui_window").Atlas;
        for (var page = 0; page < Math.Min(pages, kit.Pages); page++) kit.Page(page).Load();
    }

    sealed class EffectPainter : EffectArt
    {
        readonly Lazy<LazyImage> _motes = new(static () => new(Motes.Sheet, "the motes") { Shrinks = true });
        readonly List<PlacedMote> _placed = [];
        readonly Dictionary<(string, Vector2), Edges> _reaches = [];

        public override bool Knows(string name) => EffectBook.Knows(name);
        public override float? Length(string name) => EffectBook.Find(name) is { Endless: false } effect ? effect.Duration : null;
        public override void Draw(Canvas canvas, string name, float time, SKRect area, int seed, float direction) =>
            Effects.Draw(canvas.Skia, name, time, area, seed, direction, canvas.Find(_motes.Value));
        public override bool Turns(string name) => EffectBook.Find(name).Turns;

        /// <summary>Looks at many moments, as chance has a hand in most effects.</summary>
        public override Edges Reach(string name, Vector2 size)
        {
            const int moments = 90;
            if (_reaches.TryGetValue((name, size), out var reach)) return reach;
            var all = EffectBook.Find(name);
            var effect = all.Loose;
            var area = new SKRect(0, 0, size.X, size.Y);
            var seen = area;
            if (!all.OnlyMotes && MathF.Max(48, MathF.Max(size.X, size.Y) * 0.8f) is var words) seen.Inflate(words, words);
            _placed.Clear();
            for (var i = 0; i < moments; i++) Effects.List(effect, effect.Duration * (effect.Endless ? 3 : 1) * (i + 0.5f) / moments, area, i, 0, _placed);
            foreach (var mote in _placed) seen.Union(Around(mote));
            return _reaches[(name, size)] = new(Slack(-seen.Left), Slack(-seen.Top), Slack(seen.Right - size.X), Slack(seen.Bottom - size.Y));

            static float Slack(float reach) => MathF.Ceiling(reach * 1.1f);
        }

        static SKRect Around(PlacedMote mote) => mote.Turn.ToMatrix().MapRect(SKRect.Create(mote.Area.Width, mote.Area.Height));

        public override Edges? Whereabouts(string name, Vector2 size, float time, int seed)
        {
            if (EffectBook.Find(name) is not { Roams: true } effect) return null;
            _placed.Clear();
            Effects.List(effect, time, new SKRect(0, 0, size.X, size.Y), seed, 0, _placed);
            if (_placed.Count == 0) return new(-size.X, 0, 0, 0); // nowhere
            var seen = Around(_placed[0]);
            foreach (var mote in _placed) seen.Union(Around(mote));
            return new(1 - seen.Left, 1 - seen.Top, seen.Right + 1 - size.X, seen.Bottom + 1 - size.Y);
        }

        public override LazyImage? List(string name, float time, SKRect area, int seed, float direction, List<BatchPart> parts)
        {
            if (EffectBook.Find(name) is not { OnlyMotes: true } effect) return null;
            _placed.Clear();
            Effects.List(effect, time, area, seed, direction, _placed);
            foreach (var (piece, turn, colour) in _placed)
                parts.Add(new(piece, new Matrix3x2(turn.SCos, turn.SSin, -turn.SSin, turn.SCos, turn.TX, turn.TY), colour));
            return _motes.Value;
        }
    }

    sealed class PuppetPainter : PuppetArt
    {
        static PuppetAtlas Atlas => PuppetAtlas.Standard;

        public override LazyImage Image { get; } =
            new("the puppets", static () => File.ReadAllBytes(Path.Combine(Folders.Packaged, "AllRes/ab/prefabs/model/puppets.webp"))) { Shrinks = true };

        public override int Find(string model) => (int)(Enum.TryParse<PuppetKind>(model, true, out var kind) ? kind : PuppetKind.Swordsman);

        public override (float Seconds, bool Loops) Length(int kind, string state) =>
            (Art.Puppet.Seconds((PuppetKind)kind, state), state is "Idle" or "Run" or "Stun");

        public override int Pose(int kind, string state, float time, int dye, bool facingRight, Span<BatchPart> parts)
        {
            Span<PlacedPart> placed = stackalloc PlacedPart[Art.Puppet.MaxParts];
            var count = Art.Puppet.Pose((PuppetKind)kind, state, time, facingRight, placed);
            for (var i = 0; i < count; i++)
            {
                var m = Atlas.Place(placed[i]);
                parts[i] = new(Atlas.Cell(placed[i].Piece, dye), new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX, m.TransY), SKColors.White);
            }
            return count;
        }
    }

    /// <summary>
    /// Flags by names such as "position_bh_self": the first parts give the character, the last one whose it is. Workers sew them.
    /// </summary>
    sealed class FlagPainter : ModelArt
    {
        static readonly (string Mark, string Sign)[] s_signs =
        [
            ("bh", "虎"), ("baihu", "虎"), ("ql", "龙"), ("qinglong", "龙"), ("zq", "雀"), ("zhuque", "雀"), ("xw", "武"), ("xuanwu", "武"),
            ("military", "功"), ("manzu", "蛮"), ("qiangzu", "羌"), ("shanyue", "越"), ("wei", "魏"), ("shu", "蜀"), ("wu", "吴"), ("foe", "敌"),
        ];

        readonly Dictionary<string, Task<CampFlag>> _flags = [];
        readonly Dictionary<string, FilmStrip> _films = [];

        static CampFlag Sew(string name)
        {
            var colour = UnitFlags.ClothOf(name) ?? Palette.Rarity[5];
            var sign = s_signs.FirstOrDefault(s => name.Contains(s.Mark)).Sign ?? "汉";
            return new(colour, sign, StateOf(name) is { } state ? (CampFlag.Finery)(state - 1) : CampFlag.Finery.Camp);
        }

        /// <summary>The national flag gets richer from state to state: "position_01" to "position_08".</summary>
        static int? StateOf(string name) => name.Split('_') is ["position", ['0', var state], ..] && state is >= '1' and <= '8' ? state - '0' : null;

        public override bool Draw(SKCanvas canvas, string name, float height, float turn, float time)
        {
            if (!_flags.TryGetValue(name, out var flag)) _flags[name] = flag = Task.Run(() => Sew(name));
            if (!flag.IsCompleted) return false;
            const float tall = 7.4f; // the flag's own units
            flag.Result.Paint(canvas, Battleground.ViewAt(default, height / tall), tall, turn, time, false);
            return true;
        }

        public override FilmStrip Film(string name)
        {
            if (!_films.TryGetValue(name, out var film)) _films[name] = film = UnitFlags.Find(name) is >= 0 and var little ? Little(little) : Great(name);
            return film;
        }

        /// <summary>Over a unit's head; its pictures lie beside the puppets'.</summary>
        static FilmStrip Little(int flag) =>
            new(PuppetArt.Current!.Image, [.. PuppetAtlas.Standard.Flag(flag)], new(UnitFlags.Foot.X, UnitFlags.Foot.Y), UnitFlags.Height, 1);

        /// <summary>On the ground; there are few, each with an image of its own.</summary>
        static FilmStrip Great(string name)
        {
            const int wide = 150, high = 170, frames = 10;
            const float tall = 7.4f, left = 18, foot = 162;
            var places = Enumerable.Range(0, frames).Select(static i => SKRect.Create(i * wide, 0, wide, high));
            return new(new LazyImage(name, Paint), [.. places], new(left, foot), 150, 1);

            SKImage Paint()
            {
                using var flag = Sew(name);
                using var surface = SKSurface.Create(new SKImageInfo(wide * frames, high));
                for (var i = 0; i < frames; i++)
                    flag.Paint(surface.Canvas, Battleground.ViewAt(new(i * wide + left, foot), 25), tall, 0.35f, i / (float)frames, false);
                return surface.Snapshot();
            }
        }
    }
}
