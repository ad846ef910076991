using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>Contact sheets: each effect as a strip of moments where the game shows it, and a battle full of them.</summary>
public static class EffectSheets
{
    const int Width = 1600, Height = 1200, Columns = 4, Moments = 6;
    static readonly SKColor Lacquer = SKColor.Parse("#2A1613"), Map = SKColor.Parse("#CDBF98"), Grass = SKColor.Parse("#8B9A68");

    /// <summary>What stands in the middle of a strip, by the chapter of the effect.</summary>
    static readonly Dictionary<string, string> Subjects = new()
    {
        ["buttons"] = "generals", ["towns"] = "city", ["buildings"] = "market", ["roles"] = "generals",
        ["equipment"] = "sword", ["flags"] = "flag", ["feasts"] = "gift",
        ["standards"] = "flag",
    };
    static readonly string[] InBattle = ["ground", "missiles", "states", "standards"];
    static readonly string[] OnLabels =
        ["zhanli", "zhanli_01_da", "guozhanxuetiao", "chengqiangdiaoxue", "renwuwancheng_01", "cuowutishi", "denglujiemian", "lianxuchongzhi"];

    public static void Sheet(string folder)
    {
        var interfaces = EffectBook.Chapters.Where(c => !InBattle.Contains(c.Title)).SelectMany(Entries).ToArray();
        var half = (interfaces.Length + 1) / 2;
        Save(Path.Combine(folder, "effects-ui-1.png"), Height, canvas => DrawStrips(canvas, interfaces[..half]));
        Save(Path.Combine(folder, "effects-ui-2.png"), Height, canvas => DrawStrips(canvas, interfaces[half..]));
        Save(Path.Combine(folder, "effects-world.png"), Height, canvas =>
            DrawStrips(canvas, [.. EffectBook.Chapters.Where(c => InBattle.Contains(c.Title)).SelectMany(Entries)]));
        Save(Path.Combine(folder, "effects-battle.png"), 900, DrawBattle);
    }

    /// <summary>Saves a picture with fewer shades, which keeps the file small.</summary>
    static void Save(string file, int height, Action<SKCanvas> paint) => Ink.Save(file, Width, height, canvas =>
    {
        using var fewer = SKColorFilter.CreateTable([.. Enumerable.Range(0, 256).Select(i => (byte)Math.Min(255, (i + 3) / 7 * 7))]);
        using var layer = new SKPaint { ColorFilter = fewer };
        canvas.SaveLayer(layer);
        paint(canvas);
        canvas.Restore();
    });

    // ---- strips -----------------------------------------------------------------------------------------------

    static IEnumerable<(string Chapter, string Name)> Entries(Chapter chapter) => chapter.Effects.Keys.Select(name => (chapter.Title, name));

    static void DrawStrips(SKCanvas canvas, (string Chapter, string Name)[] entries)
    {
        canvas.Clear(Lacquer);
        var rows = (entries.Length + Columns - 1) / Columns;
        float width = Width / (float)Columns, height = Height / (float)rows;
        for (var i = 0; i < entries.Length; i++)
            DrawStrip(canvas, SKRect.Create(i / rows * width, i % rows * height, width - 4, height - 2), entries[i].Chapter, entries[i].Name);
    }

    static void DrawStrip(SKCanvas canvas, SKRect strip, string chapter, string name)
    {
        var effect = EffectBook.Find(name);
        var width = strip.Width / Moments;
        var ground = InBattle.Contains(chapter) ? Grass : chapter is "towns" or "buildings" ? Map : Lacquer;
        for (var i = 0; i < Moments; i++)
        {
            var cell = SKRect.Create(strip.Left + i * width, strip.Top, width, strip.Height);
            var area = AreaIn(cell, chapter, name);
            canvas.Save();
            canvas.ClipRect(cell);
            canvas.Clear(ground);
            DrawSubject(canvas, chapter, name, area);
            Effects.Draw(canvas, effect, effect.Endless ? 0.35f + effect.Duration * i / Moments : effect.Duration * (i + 0.4f) / Moments, area, 5);
            canvas.Restore();
        }
        var label = SKRect.Create(strip.Left + 3, strip.Bottom - 10, strip.Width, 10);
        Label(canvas, name, label, 8.5f, ground == Lacquer ? Palette.PaperDark : Palette.Ink, SKTextAlign.Left);
    }

    static SKRect AreaIn(SKRect cell, string chapter, string name)
    {
        if (OnLabels.Contains(name)) return SKRect.Create(cell.Left + cell.Width * 0.08f, cell.MidY, cell.Width * 0.84f, 11);
        if (chapter == "banners") return Inset(cell, 1, (cell.Height - cell.Width * 0.58f) / 2);
        return Square(cell.MidX, cell.MidY + 3, cell.Height * 0.46f);
    }

    static void DrawSubject(SKCanvas canvas, string chapter, string name, SKRect area)
    {
        if (OnLabels.Contains(name))
        {
            using var bar = Rounded(area, 4);
            canvas.Fill(bar, Palette.Wood);
        }
        else if (chapter is "ground" or "states") DrawUnit(canvas, PuppetKind.Spearman, "Idle", 1, true, area);
        else if (Subjects.TryGetValue(chapter, out var icon)) Icons.Draw(canvas, icon, area);
    }

    static void DrawUnit(SKCanvas canvas, PuppetKind kind, string state, int camp, bool right, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(area.Height);
        Puppet.Draw(canvas, kind, state, 0.4f, Palette.Camp[camp], right);
        canvas.Restore();
    }

    // ---- a battle ---------------------------------------------------------------------------------------------

    readonly record struct Fighter(float X, float Y, PuppetKind Kind, string State, int Camp, string Effect, float Time);

    static readonly Fighter[] Fighters =
    [
        new(150, 520, PuppetKind.Spearman, "Run", 1, "chongfeng", 1), new(280, 590, PuppetKind.LightCavalry, "Run", 1, "chongfeng", 1.4f),
        new(440, 520, PuppetKind.Swordsman, "Attack01", 1, "daoguang", 0.12f), new(530, 520, PuppetKind.Swordsman, "Idle", 3, "diaoxue", 0.14f),
        new(700, 600, PuppetKind.Archer, "Idle", 3, "shandian", 0.45f), new(860, 500, PuppetKind.Spearman, "Idle", 3, "luoshi", 0.65f),
        new(1010, 580, PuppetKind.Crossbowman, "Idle", 3, "mingzhong_huo", 0.24f), new(1170, 510, PuppetKind.Archer, "Idle", 3, "buff_hudun", 1),
        new(1310, 590, PuppetKind.General, "Idle", 3, "buff_gongji", 1), new(1470, 520, PuppetKind.Strategist, "Idle", 3, "zhiliao", 0.7f),
        new(130, 790, PuppetKind.General, "Idle", 1, "buff_bati", 1.1f), new(300, 810, PuppetKind.Spearman, "Idle", 1, "zhaohuan", 0.85f),
        new(450, 760, PuppetKind.Swordsman, "Stun", 1, "buff_xuanyun", 1), new(590, 830, PuppetKind.Archer, "Idle", 1, "buff_zhongdu", 1),
        new(760, 780, PuppetKind.Ram, "Run", 1, "zhuangchengche_wudi", 1), new(950, 810, PuppetKind.Spearman, "Idle", 1, "buff_huifu", 1),
        new(1110, 770, PuppetKind.Swordsman, "Idle", 1, "fangwei", 1), new(1290, 830, PuppetKind.HeavyCavalry, "Run", 1, "fx_jixing_01", 1),
        new(1460, 800, PuppetKind.Spearman, "Idle", 1, "jianyu", 0.9f),
    ];
    static readonly (string Name, float X, float Y, float Size, float Time, float Direction)[] Elsewhere =
    [
        ("chengqiang_fire01", 190, 240, 90, 1, 0), ("chengqiang_fire02", 470, 240, 100, 1, 0), ("chengqiang_fire03", 1140, 230, 110, 1, 0),
        ("chengqiang_luoshi", 980, 260, 90, 0.45f, 0), ("chengqiang_baozha", 1400, 240, 110, 0.2f, 0),
        ("huojian", 740, 400, 60, 1, -2.7f), ("huofu", 860, 380, 60, 1, 0.4f), ("feijian", 370, 400, 60, 1, 0.2f), ("huoshi", 620, 360, 70, 1, -0.9f), ("feishi", 250, 370, 60, 1, 0.3f),
    ];

    static void DrawBattle(SKCanvas canvas)
    {
        Battleground.PaintGround(canvas, SKRect.Create(Width, 900), FieldGround.Grass);
        Battleground.PaintWall(canvas, Battleground.ViewAt(new SKPoint(Width / 2f, 330), 32), 56, WallState.Cracked, 3);
        foreach (var unit in Fighters)
        {
            var area = SKRect.Create(unit.X - 39, unit.Y - 78, 78, 78);
            DrawUnit(canvas, unit.Kind, unit.State, unit.Camp, unit.Camp == 1, area);
            Effects.Draw(canvas, unit.Effect, unit.Time, area, (int)unit.X, unit.Camp == 1 ? 0 : MathF.PI);
        }
        foreach (var (name, x, y, size, time, direction) in Elsewhere) Effects.Draw(canvas, name, time, Square(x, y, size), (int)x, direction);
    }
}
