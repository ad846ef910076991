using SkiaSharp;

namespace Art;

/// <summary>The little flags over the heads of units, waving. Whose a unit is gives the cloth, its owner's rank or its people the character.</summary>
public static class UnitFlags
{
    public const int Frames = 10, Size = 76;
    const float Tall = 5; // hardly more than the cloth

    /// <summary>The cloth of the player's own flags, his friends' and his enemies'.</summary>
    static readonly SKColor Own = SKColor.Parse("#C98A1E"), Friendly = SKColor.Parse("#2F7D6B"), Hostile = SKColor.Parse("#A82A22");

    static readonly (string Name, SKColor Cloth, string Text)[] s_all =
    [
        .. from rank in new[] { (1, "卒"), (2, "尉"), (3, "将"), (4, "帅") }
           from side in new[] { ("self", Own), ("friend", Friendly), ("enemy", Hostile) }
           select ($"player_0{rank.Item1}_{side.Item1}", side.Item2, rank.Item2),
        ("monster_friend", Friendly, "友"), ("monster_enemy", Hostile, "敌"),
        ("monster_manzu", SKColor.Parse("#6B4320"), "蛮"),
        ("monster_qiangzu", SKColor.Parse("#5B3A6E"), "羌"), ("monster_shanyue", SKColor.Parse("#2E4F57"), "越"),
    ];

    public static int Count => s_all.Length;

    /// <summary>Which of the flags bears a name; -1 when none does.</summary>
    public static int Find(string name) => Array.FindIndex(s_all, f => f.Name == name);

    /// <summary>The cloth of whom the last part of any flag's name tells: "self", "friend", "enemy" or a people.</summary>
    public static SKColor? ClothOf(string name) =>
        s_all.Where(f => f.Name.EndsWith('_' + name.Split('_')[^1])).Select(f => (SKColor?)f.Cloth).FirstOrDefault();

    /// <summary>Where the pole stands in a picture, and how high the flag is there.</summary>
    public static readonly SKPoint Foot = new(Size * 0.13f, Size * 0.97f);
    public const float Height = Size * 0.92f;

    /// <summary>Paints all frames of a flag into cells of an image.</summary>
    public static void Paint(SKCanvas canvas, int index, ReadOnlySpan<SKRect> cells)
    {
        using var flag = new CampFlag(s_all[index].Cloth, s_all[index].Text);
        for (var i = 0; i < cells.Length; i++)
        {
            canvas.Save();
            canvas.ClipRect(cells[i]);
            var view = Battleground.ViewAt(cells[i].Location + Foot, Height / ((Tall + 1) * MathF.Cos(Battleground.Pitch)));
            flag.Paint(canvas, view, Tall, 0.35f, i / (float)cells.Length, false);
            canvas.Restore();
        }
    }
}
