using SkiaSharp;
using static Art.KitTools;

namespace Art;

public static partial class Frames
{
    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "kit-frames.png"), 1600, 1200, canvas =>
    {
        canvas.Clear(SKColor.Parse("#6B6A5C"));
        ShowWindow(canvas, SKRect.Create(32, 40, 752, 560));
        ShowOnScene(canvas);
        ShowRarities(canvas);
    });

    static void ShowWindow(SKCanvas canvas, SKRect area)
    {
        Window(canvas, area, "界面总览");
        var x = area.Left + 40;
        var y = area.Top + 96;
        Tab(canvas, SKRect.Create(x, y, 136, 52), "武将", true);
        Tab(canvas, SKRect.Create(x, y + 64, 136, 52), "装备", false);
        Tab(canvas, SKRect.Create(x, y + 128, 136, 52), "宝石", false);
        Row(canvas, SKRect.Create(x + 160, y, 240, 52), true);
        Label(canvas, "虎牢关 · 已选", SKRect.Create(x + 184, y, 200, 52), 20, Palette.Ink, SKTextAlign.Left);
        Row(canvas, SKRect.Create(x + 160, y + 60, 240, 52), false);
        Label(canvas, "汜水关", SKRect.Create(x + 184, y + 60, 200, 52), 20, Palette.Ink, SKTextAlign.Left);
        TextInput(canvas, SKRect.Create(x + 160, y + 128, 240, 52), "", "请输入名字", false, "search");
        Panel(canvas, SKRect.Create(x + 424, y, 240, 180));
        Label(canvas, "内嵌面板", SKRect.Create(x + 424, y + 24, 240, 32), 22, Palette.Ink, SKTextAlign.Center, TitleBold);
        Divider(canvas, SKRect.Create(x + 448, y + 64, 192, 12), Palette.Wood);
        CheckBox(canvas, SKRect.Create(x + 456, y + 96, 36, 36), true);
        CheckBox(canvas, SKRect.Create(x + 504, y + 96, 36, 36), false);
        Radio(canvas, SKRect.Create(x + 560, y + 96, 36, 36), true);
        Radio(canvas, SKRect.Create(x + 608, y + 96, 36, 36), false);
        ScrollBar(canvas, SKRect.Create(x + 672, y, 10, 180), 0.2f, 0.4f);
        var kinds = new[] { (ButtonKind.Primary, "出征"), (ButtonKind.Secondary, "撤退"), (ButtonKind.Disabled, "未开启") };
        foreach (var (kind, text) in kinds)
        {
            var row = y + 204 + (int)kind * 76;
            Button(canvas, SKRect.Create(new SKPoint(x, row + 14), SmallButton), text, kind);
            Button(canvas, SKRect.Create(new SKPoint(x + 128, row + 8), MediumButton), text, kind);
            Button(canvas, SKRect.Create(new SKPoint(x + 296, row), LargeButton), text, kind);
        }
        foreach (var colour in Enum.GetValues<BarColour>())
            ProgressBar(canvas, SKRect.Create(x + 552, y + 212 + (int)colour * 48, 128, 26), 0.3f + (int)colour * 0.18f, colour, $"{30 + (int)colour * 18}%");
    }

    static void ShowOnScene(SKCanvas canvas)
    {
        ResourcePlate(canvas, SKRect.Create(824, 40, 208, 44), "gold", "128,600", true);
        ResourcePlate(canvas, SKRect.Create(1056, 40, 184, 44), "grain", "86.5万");
        RoundButton(canvas, SKRect.Create(840, 112, 80, 80), "generals", "武将");
        RoundButton(canvas, SKRect.Create(952, 112, 80, 80), "bag", "背包");
        RedPoint(canvas, new SKPoint(1024, 122), 26, 8);
        RoundButton(canvas, SKRect.Create(1064, 112, 80, 80), "mail", "邮件");
        RedPoint(canvas, new SKPoint(1136, 122), 18);
        Avatar(canvas, SKRect.Create(1192, 104, 112, 112), (c, r) => Icons.Draw(c, "generals", r), "86");
        Plaque(canvas, SKRect.Create(1336, 112, 224, 64), "虎牢关", Palette.Cinnabar);
        Tooltip(canvas, SKRect.Create(840, 256, 304, 88), new SKPoint(900, 236));
        Paragraph(canvas, "粮草每小时增加一千二百，满仓后停止。", SKRect.Create(864, 270, 260, 60), 18, Palette.Paper);
        SpeechBubble(canvas, SKRect.Create(1176, 248, 384, 88), new SKPoint(1220, 372));
        Paragraph(canvas, "主公，敌军已至城下！末将愿率三千精兵，出城与他决一死战。", SKRect.Create(1200, 262, 340, 60), 20, Palette.Ink, Ink.Title);
        DarkPanel(canvas, SKRect.Create(840, 376, 304, 112));
        Label(canvas, "场景上的暗色面板", SKRect.Create(840, 376, 304, 112), 20, Palette.Paper);
        foreach (var (kind, text, i) in new[] { (RibbonKind.New, "新", 0), (RibbonKind.SoldOut, "售罄", 1), (RibbonKind.Claimed, "已领取", 2) })
        {
            var tile = SKRect.Create(1192 + i * 128, 392, 96, 96);
            Item(canvas, tile, 3 + i, i == 0 ? "gift" : i == 1 ? "jade" : "chest", "5");
            Ribbon(canvas, tile, text, kind);
        }
        var dimmed = SKRect.Create(840, 512, 720, 72);
        Dim(canvas, dimmed);
        Label(canvas, "弹窗后的遮罩", dimmed, 20, Palette.PaperDark);
    }

    static void ShowRarities(SKCanvas canvas)
    {
        string[] icons = ["boots", "bow", "armour", "halberd", "seal-fire", "tally"];
        string[] names = ["廖化", "糜竺", "徐盛", "张郃", "陆逊", "吕布"];
        for (var rarity = 1; rarity <= 6; rarity++)
        {
            var x = 32 + (rarity - 1) * 256;
            Item(canvas, SKRect.Create(x, 640, 128, 128), rarity, icons[rarity - 1], "×12");
            Item(canvas, SKRect.Create(x + 144, 640, 64, 64), rarity, icons[rarity - 1], "12");
            Item(canvas, SKRect.Create(x + 144, 720, 48, 48), rarity, icons[rarity - 1]);
            General(canvas, SKRect.Create(x, 800, 208, 288), rarity, rarity % 4, names[rarity - 1],
                (c, r) => Icons.Draw(c, "generals", Square(r.MidX, r.MidY + r.Height * 0.06f, r.Width * 0.84f)));
        }
        ShowWidths(canvas, 1112);
    }

    /// <summary>The same pieces short and long: the corners stay as they are.</summary>
    static void ShowWidths(SKCanvas canvas, float y)
    {
        EmptySlot(canvas, SKRect.Create(32, y, 64, 64));
        Item(canvas, SKRect.Create(120, y, 64, 64), 3, "jade");
        Chosen(canvas, SKRect.Create(120, y, 64, 64));
        for (var camp = 0; camp < 4; camp++) CampSeal(canvas, SKRect.Create(208 + camp * 48, y + 12, 40, 40), camp);
        var x = 416f;
        foreach (var width in new[] { 120, 200, 320 })
        {
            Button(canvas, SKRect.Create(x, y + 6, width, 52), "确定", ButtonKind.Primary);
            x += width + 16;
        }
        foreach (var width in new[] { 128, 296 })
        {
            Plaque(canvas, SKRect.Create(x, y + 4, width, 56), "长安", Palette.Lacquer);
            x += width + 16;
        }
    }
}

public static partial class Icons
{
    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "kit-icons.png"), 1600, 1200, canvas =>
    {
        canvas.Clear(SKColor.Parse("#4A3B32"));
        var names = Names.ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            var cell = SKRect.Create(16 + i % 16 * 98, 12 + i / 16 * 112, 98, 112);
            Draw(canvas, names[i], SKRect.Create(cell.Left + 11, cell.Top, 76, 76));
            Label(canvas, names[i], new SKRect(cell.Left + 2, cell.Top + 82, cell.Right - 2, cell.Bottom - 8), 15, Palette.PaperDark);
        }
        ShowUses(canvas, 1040);
    });

    static void ShowUses(SKCanvas canvas, float top)
    {
        string[] some = ["gold", "grain", "sword", "armour", "seal-water", "tally", "palace", "generals"];
        for (var i = 0; i < some.Length; i++)
        {
            Frames.Item(canvas, SKRect.Create(16 + i * 80, top, 72, 72), 1 + i % 6, some[i], "12");
            Draw(canvas, some[i], SKRect.Create(16 + i * 80, top + 88, 40, 40));
            Draw(canvas, some[i], SKRect.Create(64 + i * 80, top + 96, 24, 24));
            Draw(canvas, some[i], SKRect.Create(688 + i * 56, top + 12, 48, 48), Palette.Jade);
            Draw(canvas, some[i], SKRect.Create(688 + i * 56, top + 80, 48, 48), Palette.PaperDark);
        }
        string[] unknown = ["虎符碎片", "令旗", "神兵图谱", "粽子"];
        for (var i = 0; i < unknown.Length; i++) Draw(canvas, "?", SKRect.Create(1168 + i * 104, top + 12, 96, 96), null, unknown[i]);
    }
}
