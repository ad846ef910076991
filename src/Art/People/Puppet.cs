using SkiaSharp;

namespace Art;

public enum PuppetKind { Spearman, Swordsman, Archer, Crossbowman, LightCavalry, HeavyCavalry, Ram, Catapult, Elephant, Strategist, Lady, General, Champion }

/// <summary>One piece of leather in its place: what to draw, and where. The transform leads from the piece's own space to unit space.</summary>
public readonly record struct PlacedPart(int Piece, SKMatrix Transform);

/// <summary>
/// Jointed shadow puppets. In unit space a foot soldier is 1 high and stands on y = 0, y grows downwards, x = 0 is the middle of the figure.
/// States: Idle, Run, Death, Attack01 to Attack06, Skill01 to Skill04, Stun, Repulse, Hit. Any other name strikes like Attack01.
/// </summary>
public static class Puppet
{
    /// <summary>Draws one puppet directly, piece by piece.</summary>
    public static void Draw(SKCanvas canvas, PuppetKind kind, string state, float timeSeconds, SKColor colourOfCamp, bool facingRight)
    {
        Span<PlacedPart> parts = stackalloc PlacedPart[MaxParts];
        foreach (var part in parts[..Pose(kind, state, timeSeconds, facingRight, parts)])
        {
            canvas.Save();
            canvas.Concat(part.Transform);
            PuppetParts.Pieces[part.Piece].Paint(canvas, new PuppetDye(colourOfCamp));
            canvas.Restore();
        }
    }

    /// <summary>More parts than any puppet has.</summary>
    public const int MaxParts = 64;

    /// <summary>Lists the pieces of a puppet in the order in which they are drawn; returns their number.</summary>
    public static int Pose(PuppetKind kind, string state, float timeSeconds, bool facingRight, Span<PlacedPart> parts) =>
        Rig.Of(kind).Place(state, timeSeconds, facingRight, parts);

    /// <summary>How long a state lasts. Idle, Run and Stun go round; the others stop at their last picture.</summary>
    public static float Seconds(PuppetKind kind, string state) => Motion.Length(state, Rig.Of(kind).Gait);

    /// <summary>Writes people-puppets.png: every kind in the three camp colours, large and small, and strips of movement.</summary>
    public static void Sheet(string folder)
    {
        Ink.Save(Path.Combine(folder, "people-puppets.png"), 1600, 1200, canvas =>
        {
            canvas.Clear(Palette.Paper);
            Parade(canvas);
            Strips(canvas, [PuppetKind.Swordsman, PuppetKind.Spearman, PuppetKind.LightCavalry], 3, 1040, 533, 76, 46);
        });
        Ink.Save(Path.Combine(folder, "people-puppets-moves.png"), 1600, 1200, canvas =>
        {
            canvas.Clear(Palette.Paper);
            Strips(canvas, [PuppetKind.Spearman, PuppetKind.Archer, PuppetKind.General], 1, 124, 1600, 131, 88);
        });
        Ink.Save(Path.Combine(folder, "people-puppets-skills.png"), 1600, 1200, canvas =>
        {
            canvas.Clear(Palette.Paper);
            Strips(canvas, [PuppetKind.Spearman, PuppetKind.Swordsman, PuppetKind.General], 1, 100, 1600, 98, 54, "Skill01", "Skill02", "Skill03", "Skill04");
        });
    }

    static void Parade(SKCanvas canvas)
    {
        (PuppetKind Kind, float X, float Y, float Step, float SmallX, float SmallY)[] places =
        [
            (PuppetKind.Spearman, 60, 345, 78, 75, 105), (PuppetKind.Swordsman, 310, 345, 78, 320, 105),
            (PuppetKind.Archer, 565, 345, 74, 570, 105), (PuppetKind.Crossbowman, 800, 345, 78, 810, 105),
            (PuppetKind.Elephant, 1140, 345, 160, 1130, 962), (PuppetKind.LightCavalry, 110, 625, 150, 50, 962),
            (PuppetKind.HeavyCavalry, 620, 625, 150, 245, 962), (PuppetKind.General, 1160, 625, 150, 440, 962),
            (PuppetKind.Ram, 140, 845, 135, 660, 962), (PuppetKind.Catapult, 690, 845, 140, 890, 962), (PuppetKind.Strategist, 1235, 845, 122, 1410, 962),
        ];
        foreach (var (kind, x, y, step, smallX, smallY) in places)
            for (var camp = 3; camp >= 1; camp--)
            {
                Show(canvas, kind, "Idle", 1.2f, camp, x + (camp - 1) * step, y, 160);
                Show(canvas, kind, "Idle", 1.2f, camp, smallX + (camp - 1) * MathF.Max(42, step * 0.36f), smallY, 64);
            }
    }

    /// <summary>Rows of eight moments of each state, for each kind.</summary>
    static void Strips(SKCanvas canvas, PuppetKind[] kinds, int columns, float top, float width, float height, float size, params string[] states)
    {
        if (states.Length == 0) states = ["Run", "Attack01", "Death"];
        for (var i = 0; i < kinds.Length * states.Length * 8; i++)
        {
            var (block, row, frame) = (i / (states.Length * 8), i / 8 % states.Length, i % 8);
            var time = frame * Seconds(kinds[block], states[row]) / (states[row] == "Run" ? 8 : 7);
            var x = block % columns * width + (frame + 0.45f) * width / 8;
            Show(canvas, kinds[block], states[row], time, 1 + block % 3, x, top + (block / columns * states.Length + row) * height, size);
        }
    }

    static void Show(SKCanvas canvas, PuppetKind kind, string state, float time, int camp, float x, float y, float size)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        Draw(canvas, kind, state, time, Palette.Camp[camp], true);
        canvas.Restore();
    }
}
