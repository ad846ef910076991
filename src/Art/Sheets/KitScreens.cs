using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>Three sample screens, 1280 by 720, that show how the kit is put together.</summary>
public static class KitScreens
{
    static readonly SKRect Stage = new(0, 0, 1280, 720);

    public static void Sheet(string folder)
    {
        Ink.Save(Path.Combine(folder, "kit-screen-bag.png"), 1280, 720, Bag);
        Ink.Save(Path.Combine(folder, "kit-screen-main.png"), 1280, 720, Home);
        Ink.Save(Path.Combine(folder, "kit-screen-login.png"), 1280, 720, Login);
    }

    // ---- bag --------------------------------------------------------------------------------------------------

    static void Bag(SKCanvas canvas)
    {
        Valley(canvas);
        Frames.Dim(canvas, Stage);
        Frames.Window(canvas, new SKRect(64, 40, 1216, 688), "背包");
        string[] tabs = ["全部", "装备", "材料", "宝石", "宝箱", "其他"];
        for (var i = 0; i < tabs.Length; i++) Frames.Tab(canvas, SKRect.Create(96, 144 + i * 64, 136, 52), tabs[i], i == 0);
        BagGrid(canvas, new SKPoint(256, 144));
        Label(canvas, "容量", SKRect.Create(256, 616, 48, 32), 20, Palette.InkSoft, SKTextAlign.Left);
        Frames.ProgressBar(canvas, SKRect.Create(312, 620, 200, 26), 28 / 60f, Frames.BarColour.Gold, "28/60");
        Frames.Button(canvas, SKRect.Create(new SKPoint(648, 612), Frames.SmallButton), "整理", Frames.ButtonKind.Secondary);
        Frames.Button(canvas, SKRect.Create(new SKPoint(776, 612), Frames.SmallButton), "扩充", Frames.ButtonKind.Secondary);
        ItemDetail(canvas, new SKRect(912, 144, 1184, 656));
    }

    static void BagGrid(SKCanvas canvas, SKPoint corner)
    {
        (string Icon, string Name, int Rarity, string Count)[] items =
        [
            ("halberd", "方天画戟", 6, ""), ("armour", "明光铠", 5, ""), ("helmet", "凤翅盔", 5, ""), ("horse", "赤兔", 6, ""),
            ("bow", "宝雕弓", 4, ""), ("cloak", "锦战袍", 4, ""), ("boots", "踏云靴", 3, ""), ("ring", "玉扳指", 4, ""),
            ("gem-round", "赤璋", 5, "8"), ("gem-square", "翡翠", 4, "12"), ("gem-drop", "青金", 4, "15"), ("gem-diamond", "紫晶", 3, "21"),
            ("gem-hexagon", "琥珀", 3, "36"), ("seal-fire", "火印", 5, "3"), ("seal-wood", "木印", 4, "6"), ("strategy", "兵书", 5, "2"),
            ("chest", "宝箱", 5, "4"), ("gift", "礼盒", 4, "1"), ("tally", "虎符", 6, "50"), ("wine", "杜康酒", 3, "99"),
            ("potion", "金创药", 3, "18"), ("hourglass", "加速令", 3, "40"), ("book", "孙子兵法", 4, "7"), ("key", "铜钥匙", 2, "9"),
            ("iron", "铁矿", 2, "320"), ("marble", "石料", 2, "245"), ("silk", "布匹", 1, "88"), ("peach", "寿桃", 2, "16"),
        ];
        for (var i = 0; i < 32; i++)
        {
            var tile = SKRect.Create(corner.X + i % 8 * 80, corner.Y + i / 8 * 112, 72, 72);
            if (i >= items.Length) { Frames.EmptySlot(canvas, tile); continue; }
            Frames.Item(canvas, tile, items[i].Rarity, items[i].Icon, items[i].Count);
            if (i == 0) Frames.Chosen(canvas, tile);
            Label(canvas, items[i].Name, SKRect.Create(tile.Left - 4, tile.Bottom + 4, 80, 24), 18, Palette.Ink, SKTextAlign.Center, TitleBold);
        }
    }

    static void ItemDetail(SKCanvas canvas, SKRect area)
    {
        Frames.Panel(canvas, area);
        Frames.Item(canvas, Square(area.MidX, area.Top + 80, 112), 6, "halberd");
        Label(canvas, "方天画戟", SKRect.Create(area.Left, area.Top + 144, area.Width, 40), 28, Palette.Dark(Palette.Rarity[6], 0.25f), SKTextAlign.Center, TitleBold);
        Frames.Divider(canvas, SKRect.Create(area.Left + 24, area.Top + 188, area.Width - 48, 12), Palette.Wood);
        (string Icon, string Name, string Value)[] lines = [("sword", "攻击", "+1280"), ("heart", "生命", "+3600"), ("lightning", "速度", "+45")];
        for (var i = 0; i < lines.Length; i++)
        {
            var row = SKRect.Create(area.Left + 24, area.Top + 216 + i * 40, area.Width - 48, 32);
            Icons.Draw(canvas, lines[i].Icon, SKRect.Create(row.Left, row.Top, 32, 32));
            Label(canvas, lines[i].Name, new SKRect(row.Left + 44, row.Top, row.Right, row.Bottom), 20, Palette.Ink, SKTextAlign.Left);
            Label(canvas, lines[i].Value, row, 20, SKColor.Parse("#2F6B3C"), SKTextAlign.Right, TextBold);
        }
        Paragraph(canvas, "吕布所用之兵，\n一出则万军辟易。", new SKRect(area.Left + 24, area.Top + 344, area.Right - 24, area.Bottom), 18, Palette.InkSoft, Ink.Title);
        Frames.Button(canvas, SKRect.Create(area.MidX - 92, area.Bottom - 80, 184, 56), "使用", Frames.ButtonKind.Primary);
    }

    // ---- main screen ------------------------------------------------------------------------------------------

    static void Home(SKCanvas canvas)
    {
        Valley(canvas);
        Buildings(canvas);
        Player(canvas);
        ResourceBar(canvas);
        Activities(canvas);
        TaskBox(canvas, SKRect.Create(16, 168, 304, 144));
        Chat(canvas, SKRect.Create(16, 584, 432, 120));
        MenuRow(canvas);
    }

    static void Buildings(SKCanvas canvas)
    {
        (string Icon, string Name, float X, float Foot, float Size)[] places =
        [
            ("academy", "书院", 470, 330, 104), ("palace", "皇宫", 664, 372, 176), ("tavern", "酒馆", 872, 356, 120), ("storehouse", "仓库", 1040, 392, 108),
            ("barracks", "兵营", 460, 500, 136), ("market", "集市", 688, 540, 124), ("forge", "铁匠铺", 900, 520, 124),
        ];
        foreach (var place in places)
        {
            using var ground = Ellipse(new SKRect(place.X - place.Size * 0.62f, place.Foot - place.Size * 0.16f, place.X + place.Size * 0.62f, place.Foot + place.Size * 0.1f));
            Glow(canvas, ground, 7, Palette.Ink.WithAlpha(120));
            Icons.Draw(canvas, place.Icon, SKRect.Create(place.X - place.Size / 2, place.Foot - place.Size, place.Size, place.Size));
            Frames.Plaque(canvas, SKRect.Create(place.X - 60, place.Foot + 2, 120, 38), place.Name, Palette.Lacquer);
        }
    }

    static void Player(SKCanvas canvas)
    {
        Frames.DarkPanel(canvas, SKRect.Create(56, 16, 288, 104));
        Frames.Avatar(canvas, SKRect.Create(16, 12, 112, 112), (c, r) => Icons.Draw(c, "generals", r), "86");
        Label(canvas, "赵子龙", SKRect.Create(144, 24, 80, 32), 24, Palette.GoldLight, SKTextAlign.Left, TitleBold);
        Frames.Plaque(canvas, SKRect.Create(226, 22, 96, 36), "VIP 9", Palette.Cinnabar);
        Icons.Draw(canvas, "battle", SKRect.Create(142, 60, 28, 28));
        Label(canvas, "1,286,400", SKRect.Create(176, 58, 144, 32), 22, SKColor.Parse("#FFD27A"), SKTextAlign.Left, TextBold);
        Frames.ProgressBar(canvas, SKRect.Create(144, 94, 176, 14), 0.62f, Frames.BarColour.Green);
    }

    static void ResourceBar(SKCanvas canvas)
    {
        (string Icon, string Amount, bool More)[] stock = [("gold", "12,860", true), ("silver", "356.2万", false), ("grain", "86.5万", false), ("iron", "42.1万", false), ("stamina", "98/120", true)];
        for (var i = 0; i < stock.Length; i++)
            Frames.ResourcePlate(canvas, SKRect.Create(360 + i * 184, 16, 168, 40), stock[i].Icon, stock[i].Amount, stock[i].More);
    }

    static void Activities(SKCanvas canvas)
    {
        (string Icon, string Name, int News)[] buttons = [("sign-in", "签到", 1), ("gift", "福利", 3), ("recharge", "首充", 0), ("lantern", "灯会", 0), ("rank", "排行", -1)];
        for (var i = 0; i < buttons.Length; i++)
        {
            var area = SKRect.Create(1200 - i * 88, 80, 64, 64);
            Frames.RoundButton(canvas, area, buttons[i].Icon, buttons[i].Name);
            if (buttons[i].News > 0) Frames.RedPoint(canvas, new SKPoint(area.Right - 6, area.Top + 8), 24, buttons[i].News);
        }
    }

    static void TaskBox(SKCanvas canvas, SKRect area)
    {
        Frames.DarkPanel(canvas, area);
        Icons.Draw(canvas, "tasks", SKRect.Create(area.Left + 14, area.Top + 12, 36, 36));
        Label(canvas, "主线 · 虎牢关之战", new SKRect(area.Left + 60, area.Top + 12, area.Right - 16, area.Top + 48), 20, Palette.GoldLight, SKTextAlign.Left, TitleBold);
        Label(canvas, "击败华雄三次", new SKRect(area.Left + 16, area.Top + 56, area.Right - 16, area.Top + 84), 18, Palette.Paper, SKTextAlign.Left);
        Label(canvas, "2/3", new SKRect(area.Left + 16, area.Top + 56, area.Right - 20, area.Top + 84), 18, SKColor.Parse("#9BD08A"), SKTextAlign.Right, TextBold);
        Icons.Draw(canvas, "exp", SKRect.Create(area.Left + 16, area.Top + 96, 32, 32));
        Label(canvas, "×20", SKRect.Create(area.Left + 54, area.Top + 96, 56, 32), 18, Palette.Paper, SKTextAlign.Left);
        Frames.Button(canvas, SKRect.Create(area.Right - 116, area.Bottom - 52, 100, 38), "前往", Frames.ButtonKind.Primary);
    }

    static void Chat(SKCanvas canvas, SKRect area)
    {
        Frames.DarkPanel(canvas, area);
        (string Channel, SKColor Colour, string Text)[] lines =
        [
            ("世界", SKColor.Parse("#F2B65A"), "黄忠：三缺一，速来虎牢关！"),
            ("国家", SKColor.Parse("#7FC48F"), "诸葛亮：今夜子时攻打樊城"),
            ("系统", SKColor.Parse("#F07F62"), "甘宁 获得 方天画戟"),
        ];
        for (var i = 0; i < lines.Length; i++)
        {
            var row = SKRect.Create(area.Left + 16, area.Top + 14 + i * 32, area.Width - 96, 28);
            Label(canvas, $"[{lines[i].Channel}]", row, 18, lines[i].Colour, SKTextAlign.Left);
            Label(canvas, lines[i].Text, new SKRect(row.Left + 56, row.Top, row.Right, row.Bottom), 18, Palette.Paper, SKTextAlign.Left);
        }
        Frames.RoundButton(canvas, SKRect.Create(area.Right - 72, area.Top + 32, 56, 56), "chat");
    }

    static void MenuRow(SKCanvas canvas)
    {
        (string Icon, string Name)[] buttons = [("generals", "武将"), ("team", "布阵"), ("bag", "背包"), ("alliance", "同盟"), ("mail", "邮件"), ("shop", "商店")];
        for (var i = 0; i < buttons.Length; i++) Frames.RoundButton(canvas, SKRect.Create(496 + i * 104, 616, 72, 72), buttons[i].Icon, buttons[i].Name);
        Frames.RedPoint(canvas, new SKPoint(496 + 4 * 104 + 66, 624), 24, 5);
        Frames.RoundButton(canvas, SKRect.Create(1144, 568, 112, 112), "battle", "出征");
    }

    // ---- login ------------------------------------------------------------------------------------------------

    static void Login(SKCanvas canvas)
    {
        Heights(canvas);
        BrushTitle.Draw(canvas, new SKRect(176, 64, 504, 664));
        var window = new SKRect(760, 72, 1192, 656);
        Frames.Window(canvas, window, "登录", closable: false);
        Frames.TextInput(canvas, SKRect.Create(800, 184, 352, 56), "changshan_zhao", "请输入账号", true, "user");
        Frames.TextInput(canvas, SKRect.Create(800, 256, 352, 56), "", "请输入密码", false, "lock");
        Frames.Row(canvas, SKRect.Create(800, 336, 352, 56), false);
        Icons.Draw(canvas, "city", SKRect.Create(812, 344, 40, 40));
        Label(canvas, "一区 · 桃园结义", SKRect.Create(864, 336, 200, 56), 20, Palette.Ink, SKTextAlign.Left);
        Label(canvas, "换区", SKRect.Create(1072, 336, 64, 56), 20, Palette.Cinnabar, SKTextAlign.Right, TextBold);
        Frames.Button(canvas, SKRect.Create(860, 424, 232, 68), "进入游戏", Frames.ButtonKind.Primary);
        Frames.CheckBox(canvas, SKRect.Create(808, 520, 28, 28), true);
        Label(canvas, "我已阅读并同意用户协议", SKRect.Create(848, 516, 304, 36), 18, Palette.Ink, SKTextAlign.Left);
        Label(canvas, "注册账号", SKRect.Create(808, 576, 120, 32), 18, Palette.InkSoft, SKTextAlign.Left);
        Label(canvas, "忘记密码", SKRect.Create(1024, 576, 120, 32), 18, Palette.InkSoft, SKTextAlign.Right);
    }

    // ---- ink landscapes ---------------------------------------------------------------------------------------

    /// <summary>A wide valley with a river, for a town to stand in.</summary>
    static void Valley(SKCanvas canvas)
    {
        using var sheet = Plain(Stage);
        Sky(canvas);
        Sun(canvas, new SKPoint(800, 128), 44);
        for (var range = 0; range < 3; range++) Range(canvas, new Hills(176 + range * 52, 170 - range * 36, 130 - range * 20, 0.08f + range * 0.16f, 17 + range));
        Meadow(canvas, 262);
        Fields(canvas);
        River(canvas);
        TownWall(canvas);
        for (var i = 0; i < 90; i++) Tree(canvas, i);
        Range(canvas, new Hills(760, 150, 210, 0.9f, 40));
        Fibres(canvas, sheet);
    }

    /// <summary>Steep peaks over mist and water.</summary>
    static void Heights(SKCanvas canvas)
    {
        using var sheet = Plain(Stage);
        Sky(canvas);
        Sun(canvas, new SKPoint(352, 264), 168);
        for (var range = 0; range < 4; range++) Range(canvas, new Hills(440 + range * 66, 270 - range * 46, 150 - range * 16, 0.1f + range * 0.22f, 5 + range));
        Water(canvas, 608);
        Fibres(canvas, sheet);
    }

    static void Sky(SKCanvas canvas)
    {
        using var sky = Plain(Stage);
        canvas.Fill(sky, SKColor.Parse("#C9BC97"), SKColor.Parse("#EFE0BC"), SKColor.Parse("#F0D7A6"), SKColor.Parse("#D8BE92"));
    }

    static void Sun(SKCanvas canvas, SKPoint centre, float radius)
    {
        using var disc = Build(b => b.AddCircle(centre.X, centre.Y, radius, SKPathDirection.Clockwise));
        Glow(canvas, disc, radius * 0.5f, SKColor.Parse("#FFB46A").WithAlpha(150));
        canvas.Fill(disc, SKColor.Parse("#DB6236"), SKColor.Parse("#F2B468"));
    }

    /// <summary>One range: where its foot lies, how high and how wide its peaks are, how near (0 far, 1 close).</summary>
    readonly record struct Hills(float Foot, float Height, float Width, float Near, int Seed)
    {
        public float Crest(float x)
        {
            var u = x / Width + Seed * 31;
            var peak = MathF.Pow(Noise(u, Seed), 1.6f) * 0.8f + Noise(u * 3.1f, Seed + 1) * 0.2f + Noise(u * 8, Seed + 2) * 0.07f + Noise(u * 22, Seed + 3) * 0.03f;
            return Foot - Height * peak;
        }
    }

    static float Noise(float x, int seed)
    {
        var cell = (int)MathF.Floor(x);
        var t = x - cell;
        t = t * t * (3 - 2 * t);
        return Chance(cell, seed) * (1 - t) + Chance(cell + 1, seed) * t;
    }

    static float Chance(int i, int seed)
    {
        var h = unchecked((uint)(i * 374761393 + seed * 668265263));
        h = unchecked((h ^ (h >> 13)) * 1274126177);
        return (h ^ (h >> 16)) / (float)uint.MaxValue;
    }

    /// <summary>Ink at the crest that thins into mist at the foot and hides what lies behind.</summary>
    static void Range(SKCanvas canvas, Hills hills)
    {
        var ink = Palette.Mix(SKColor.Parse("#A9B0A4"), SKColor.Parse("#26261F"), hills.Near);
        using var whole = Silhouette(hills, hills.Crest);
        Forest(canvas, hills, Palette.Dark(ink, 0.25f));
        Wash(canvas, whole, hills, ink, Palette.Mix(ink, Mist, 0.45f), Mist);
        canvas.Save();
        canvas.ClipPath(whole, antialias: true);
        for (var fold = 1; fold <= 3; fold++)
        {
            using var shoulder = Silhouette(hills, x => hills.Crest(x + fold * 11) + hills.Height * (0.1f + 0.2f * fold) * (0.4f + Noise(x / hills.Width * 1.7f, hills.Seed + fold * 13)));
            var shade = Palette.Dark(ink, 0.14f * fold);
            Wash(canvas, shoulder, hills, shade.WithAlpha(130), shade.WithAlpha(70), shade.WithAlpha(0));
        }
        canvas.Restore();
    }

    static readonly SKColor Mist = SKColor.Parse("#EAD9B2");

    static SKPath Silhouette(Hills hills, Func<float, float> crest) => Build(b =>
    {
        b.MoveTo(0, hills.Foot + 40);
        for (var x = 0f; x <= 1280; x += 4) b.LineTo(x, crest(x));
        b.LineTo(1280, hills.Foot + 40);
        b.Close();
    });

    static void Wash(SKCanvas canvas, SKPath shape, Hills hills, params SKColor[] colours)
    {
        using var fading = SKShader.CreateLinearGradient(new SKPoint(0, hills.Foot - hills.Height), new SKPoint(0, hills.Foot + 20), colours, [0, 0.5f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(shape, fading);
    }

    /// <summary>A fringe of small trees along parts of the crest.</summary>
    static void Forest(SKCanvas canvas, Hills hills, SKColor ink)
    {
        using var trunks = Build(b =>
        {
            for (var x = 0f; x < 1280; x += 2.5f + hills.Near * 2)
            {
                var growth = Noise(x / 70, hills.Seed + 9) - 0.42f;
                if (growth < 0) continue;
                var height = (4 + Chance((int)(x * 7), hills.Seed) * 16) * (0.5f + hills.Near) * Math.Min(1, growth * 5);
                b.AddPoly([new(x - height * 0.22f, hills.Crest(x) + 4), new(x, hills.Crest(x) - height), new(x + height * 0.22f, hills.Crest(x) + 4)], true);
            }
        });
        canvas.Fill(trunks, ink.WithAlpha(215));
    }

    static void Meadow(SKCanvas canvas, float horizon)
    {
        using var land = Plain(new SKRect(0, horizon, 1280, 720));
        using var earth = SKShader.CreateLinearGradient(new SKPoint(0, horizon), new SKPoint(0, 720),
            [SKColor.Parse("#DFCB9C").WithAlpha(0), SKColor.Parse("#CDB985"), SKColor.Parse("#A99A68"), SKColor.Parse("#7C7350")], [0, 0.16f, 0.6f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(land, earth);
    }

    /// <summary>Ploughed strips at the edge of the town, each with its own green or gold.</summary>
    static void Fields(SKCanvas canvas)
    {
        (float X, float Y, float Width, float Height, string Colour)[] strips =
        [
            (-20, 344, 150, 46, "#B7A655"), (140, 336, 130, 40, "#8E9A5C"), (-30, 404, 190, 62, "#8E9A5C"), (172, 390, 140, 54, "#C2A85A"),
            (-40, 482, 230, 76, "#BCA356"), (1140, 486, 170, 66, "#8E9A5C"), (1204, 340, 120, 42, "#B7A655"), (1188, 402, 130, 56, "#BCA356"),
        ];
        foreach (var strip in strips)
        {
            SKPoint At(float across, float down) => new(strip.X + across * strip.Width + down * strip.Height * 0.35f, strip.Y + down * strip.Height + across * 8);
            using var patch = Polygon(At(0, 0), At(1, 0), At(1, 1), At(0, 1));
            canvas.Fill(patch, SKColor.Parse(strip.Colour).WithAlpha(150), SKColor.Parse(strip.Colour).WithAlpha(210));
            using var furrows = Build(b => { for (var i = 1; i < 9; i++) { b.MoveTo(At(i / 9f, 0.04f)); b.LineTo(At(i / 9f, 0.96f)); } });
            using var strokes = Tapered(furrows, 3.2f);
            canvas.Fill(strokes, Palette.InkSoft.WithAlpha(80));
            canvas.Line(patch, Palette.InkSoft.WithAlpha(110), 1.6f);
        }
    }

    static void River(SKCanvas canvas)
    {
        using var bed = SKPath.ParseSvgPathData("M700 282C900 296 1110 318 1090 372C1060 446 590 420 580 490C570 560 1160 550 1280 640V720H960C920 650 350 610 350 492C350 400 880 392 880 340C876 316 780 300 700 282Z")!;
        Glow(canvas, bed, 6, SKColor.Parse("#8C8A62").WithAlpha(200));
        canvas.Fill(bed, SKColor.Parse("#E3DABB"), SKColor.Parse("#A9BAAB"), SKColor.Parse("#6F8C88"));
        canvas.Save();
        canvas.ClipPath(bed, antialias: true);
        Ripples(canvas, 300);
        canvas.Restore();
    }

    /// <summary>A long low wall with towers behind the houses.</summary>
    static void TownWall(SKCanvas canvas)
    {
        static float Top(float x) => 300 - 26 * MathF.Sin((x - 352) / 800 * MathF.PI);
        using var wall = Build(b =>
        {
            b.MoveTo(352, 336);
            for (var x = 352; x < 1152; x += 10)
            {
                var notch = x / 10 % 2 * 5;
                b.LineTo(x, Top(x) + notch);
                b.LineTo(x + 10, Top(x) + notch);
            }
            b.LineTo(1152, 336);
            b.Close();
        });
        canvas.Fill(wall, SKColor.Parse("#8F8A76"), SKColor.Parse("#B8AB84").WithAlpha(160));
        foreach (var x in new[] { 352f, 560, 790, 980, 1150 }) Icons.Draw(canvas, "tower", SKRect.Create(x - 26, Top(x) - 34, 52, 64));
    }

    /// <summary>One of many small trees, dabbed in flat strokes, in loose groups away from the houses.</summary>
    static void Tree(SKCanvas canvas, int number)
    {
        var (x, y) = new[] { (380f, 352f), (566, 356), (770, 398), (968, 330), (1170, 420), (580, 566), (800, 440), (1010, 480), (340, 450) }[number % 9];
        x += (Chance(number, 21) - 0.5f) * 120;
        y += number / 9 * 5 - 20;
        var size = 14 + y / 60 + Chance(number, 23) * 9;
        using var dabs = Build(b =>
        {
            for (var tier = 0; tier < 5; tier++)
            {
                var half = size * (0.56f - tier * 0.1f);
                var middle = x + (Chance(number * 5 + tier, 24) - 0.5f) * size * 0.3f;
                var height = y - size * (0.4f + tier * 0.27f);
                b.AddOval(new SKRect(middle - half, height - size * 0.17f, middle + half, height + size * 0.17f), SKPathDirection.Clockwise);
            }
        });
        using var trunk = Tapered(OpenLine(new(x, y - size), new(x + 1, y + size * 0.1f)), size * 0.12f);
        canvas.Fill(trunk, Palette.Ink);
        var green = Palette.Mix(SKColor.Parse("#6B7A58"), SKColor.Parse("#4A5A48"), Chance(number, 25));
        canvas.Line(dabs, Palette.Dark(green, 0.55f).WithAlpha(200), 1.6f);
        canvas.Fill(dabs, Palette.Light(green, 0.12f), Palette.Dark(green, 0.45f));
    }

    static void Ripples(SKCanvas canvas, float level)
    {
        using var lines = Build(b =>
        {
            for (var i = 0; i < 60; i++)
            {
                var y = level + 8 + Chance(i, 3) * (712 - level);
                var x = Chance(i, 4) * 1240;
                b.MoveTo(x, y);
                b.QuadTo(x + 30, y - 3, x + 40 + Chance(i, 5) * 80, y);
            }
        });
        using var strokes = Tapered(lines, 2.2f);
        canvas.Fill(strokes, Palette.InkSoft.WithAlpha(90));
    }

    static void Water(SKCanvas canvas, float level)
    {
        using var lake = Plain(new SKRect(0, level, 1280, 720));
        canvas.Fill(lake, Mist, SKColor.Parse("#B4BBA4"), SKColor.Parse("#7F9389"));
        Ripples(canvas, level);
    }
}
