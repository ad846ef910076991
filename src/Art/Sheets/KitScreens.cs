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
        InkScene.Valley(canvas);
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
        Label(canvas, "方天画戟", SKRect.Create(area.Left, area.Top + 144, area.Width, 40), 28,
            Palette.Dark(Palette.Rarity[6], 0.25f), SKTextAlign.Center, TitleBold);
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
        InkScene.Valley(canvas);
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
            using var ground = Ellipse(new SKRect(place.X - place.Size * 0.62f, place.Foot - place.Size * 0.16f,
                place.X + place.Size * 0.62f, place.Foot + place.Size * 0.1f));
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
        (string Icon, string Amount, bool More)[] stock =
            [("gold", "12,860", true), ("silver", "356.2万", false), ("grain", "86.5万", false), ("iron", "42.1万", false), ("stamina", "98/120", true)];
        for (var i = 0; i < stock.Length; i++)
            Frames.ResourcePlate(canvas, SKRect.Create(360 + i * 184, 16, 168, 40), stock[i].Icon, stock[i].Amount, stock[i].More);
    }

    static void Activities(SKCanvas canvas)
    {
        (string Icon, string Name, int News)[] buttons =
            [("sign-in", "签到", 1), ("gift", "福利", 3), ("recharge", "首充", 0), ("lantern", "灯会", 0), ("rank", "排行", -1)];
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
        Label(canvas, "主线 · 虎牢关之战", new SKRect(area.Left + 60, area.Top + 12, area.Right - 16, area.Top + 48), 20,
            Palette.GoldLight, SKTextAlign.Left, TitleBold);
        Label(canvas, "击败华雄三次", new SKRect(area.Left + 16, area.Top + 56, area.Right - 16, area.Top + 84), 18, Palette.Paper, SKTextAlign.Left);
        Label(canvas, "2/3", new SKRect(area.Left + 16, area.Top + 56, area.Right - 20, area.Top + 84), 18,
            SKColor.Parse("#9BD08A"), SKTextAlign.Right, TextBold);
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
        InkScene.Heights(canvas);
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
}
