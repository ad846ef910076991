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

    sealed class EffectPainter : EffectArt
    {
        public override bool Knows(string name) => EffectBook.Knows(name);
        public override float? Length(string name) => EffectBook.Find(name) is { Endless: false } effect ? effect.Duration : null;
        public override void Prepare(string name) => Effects.Prepare(name);
        public override void Draw(SKCanvas canvas, string name, float time, SKRect area, int seed, float direction) => Effects.Draw(canvas, name, time, area, seed, direction);
    }

    sealed class PuppetPainter : PuppetArt
    {
        const float Pixels = 128; // of a foot soldier's height

        readonly Lazy<(PuppetAtlas Atlas, LazyImage Image)> _atlas = new(static () =>
        {
            var atlas = new PuppetAtlas(Palette.Camp, Pixels);
            return (atlas, new LazyImage(atlas.Image, "puppets"));
        });

        public override LazyImage Image => _atlas.Value.Image;

        public override int Find(string model) => (int)(Enum.TryParse<PuppetKind>(model, true, out var kind) ? kind : PuppetKind.Swordsman);

        public override (float Seconds, bool Loops) Length(int kind, string state) => (Art.Puppet.Seconds((PuppetKind)kind, state), state is "Idle" or "Run" or "Stun");

        public override int Pose(int kind, string state, float time, int dye, bool facingRight, Span<BatchPart> parts)
        {
            Span<PlacedPart> placed = stackalloc PlacedPart[Art.Puppet.MaxParts];
            var count = Art.Puppet.Pose((PuppetKind)kind, state, time, facingRight, placed);
            for (var i = 0; i < count; i++)
            {
                var m = _atlas.Value.Atlas.Place(placed[i]);
                parts[i] = new(_atlas.Value.Atlas.Cell(placed[i].Piece, dye), new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX, m.TransY), SKColors.White);
            }
            return count;
        }
    }

    /// <summary>Flags by names such as "player_02_self": whose it is gives the colour.</summary>
    sealed class FlagPainter : ModelArt
    {
        static readonly SKPoint Origin = default;
        readonly Dictionary<int, CampFlag> _flags = [];

        public override void Draw(SKCanvas canvas, string name, float height, float turn, float time)
        {
            var camp = name.EndsWith("self") ? 2 : name.EndsWith("friend") ? 1 : name.EndsWith("enemy") ? 3 : 0;
            if (!_flags.TryGetValue(camp, out var flag)) _flags[camp] = flag = new CampFlag(camp, "军");
            const float tall = 7.4f; // the flag's own units
            flag.Paint(canvas, Battleground.ViewAt(Origin, height / tall), tall, turn, time);
        }
    }
}
