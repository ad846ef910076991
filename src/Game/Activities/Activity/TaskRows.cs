using Game.Arena;
using Game.Gem;
using Game.World;

namespace Game.Activity;

/// <summary>Where a task is done, by what it counts: the numbers of the kinds of activities.</summary>
public static class TaskPlaces
{
    const int RefinedFlags = 142;

    static CurConfigManager Levels => CurConfigManager.g_Ins;

    /// <summary>None for what comes with time, or for a place among others: nowhere leads to that.</summary>
    static int? LevelOf(int code) => code switch
    {
        1 or 2 or 17 or 26 or 29 or 32 or 33 or 51 or 52 or 55 or 73 or 74 or 75 or 76 => 0,
        18 => Levels.StrategicsOpenPlayerLevel,
        19 or 20 => Levels.EquipOpenPlayerLevel,
        21 => Levels.GeneralOpenPlayerLevel,
        22 => Levels.GemOpenPlayerLevel,
        27 or 54 => Levels.ExpeditionOpenPlayerLevel,
        30 or 31 or 72 => Levels.InstanceOpenPlayerLevel,
        61 => Levels.FlagOpenPlayerLevel,
        62 => (int)Levels.GetCurConfigValue(RefinedFlags),
        63 or 64 => Levels.WenYinOpenPlayerLevel,
        65 => MediatorMgr.g_Ins.IsSystemOpen("Release_GrainPrintShopMediator", false) ? 0 : int.MaxValue,
        _ => null,
    };

    /// <summary>The text of the button that leads there, or the level that it waits for, and whether it does yet.</summary>
    public static (string Text, bool Open) ButtonFor(int code) =>
        LevelOf(code) is not { } level ? (Text(18), false)
        : Role is { } role && role.level >= level ? (Text(17), true)
        : (level == int.MaxValue ? Text(17) : Text(78, level), false);

    public static void Go(int code)
    {
        if (LevelOf(code) is not { } level) Log.Info("没有累计充值的这种跳转类型");
        else if (Release_RoleData.Ins.curLevel >= level) Open(code);
        else if (code is 31 or 72) MediatorMgr.g_Ins.OpenTipsMediator(Text(14, level));
        else MediatorMgr.g_Ins.OpenTipsMediator(13);
    }

    static void Open(int code)
    {
        switch (code)
        {
            case 17 or 52: General.Release_RecruitMediator.GoToTavern(); break;
            case 18: MediatorMgr.g_Ins.OpenScreen("Release_StrategicsMediator"); break;
            case 19 or 20: Equip.Release_EquipMediator.OpenAt(code == 20 ? Equip.EFunctionType.Create : Equip.EFunctionType.Reinforce); break;
            case 21: Screen<General.Release_GeneralTeamMediator>()?.SetCurEFunctionType(false, null); break;
            case 22: MediatorMgr.g_Ins.OpenScreen("Release_GemMediator"); break;
            case 26 or 33 or 51 or 55: OnMap(OpenSieges); break;
            case 27 or 54: MediatorMgr.g_Ins.OpenScreen("Release_ExpeditionMediator"); break;
            case 29: MediatorMgr.g_Ins.OpenBuilding(); break;
            case 30: MediatorMgr.g_Ins.OpenScreen("Release_InstanceMediator"); break;
            case 31 or 72: MediatorMgr.g_Ins.OpenScreen("Release_ArenaMediator"); break;
            case 32 or 64: MediatorMgr.g_Ins.OpenScreen("Release_SacrificeMediator"); break;
            case 61 or 62:
                MediatorMgr.g_Ins.OpenScreen("Release_FlagMediator");
                Flag.Release_FlagMediator.TurnToRaise();
                break;
            case 63:
                MediatorMgr.g_Ins.OpenScreen("Release_GrainPrintingMediator");
                GrainPrinting.Release_GrainPrintingMediator.TurnToRaise();
                break;
            case 65: MediatorMgr.g_Ins.OpenScreen("Release_GrainPrintShopMediator"); break;
            default: MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator"); break;
        }
    }

    /// <summary>The towns to attack. Each leads to its place on the map.</summary>
    internal static void OpenSieges() => Screen<Release_AtkTaskMediator>()?.OpenUIByState(AtkState.atkState);

    /// <summary>From the city the map has to come first.</summary>
    internal static void OnMap(Action act)
    {
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_BuildingMediator"))
        {
            MediatorMgr.g_Ins.OpenWorld();
            BTimerMgr.Ins.AddTimer(_ => act(), 0.02f);
        }
        else if (MediatorMgr.g_Ins.IsScreenOpen("Release_WorldMapMediator")) act();
    }
}

/// <summary>A task in a list: what it asks for, what it gives, how far it has come, and the button that claims it or leads to it.</summary>
public abstract class TaskRow : Release_BaseComponentView
{
    const float RewardScale = 0.8f, BelowProgress = -12;

    protected Release_Button btn_task_state = null!;
    protected Release_Label lbl_btn_name = null!, lbl_progress = null!, lbl_tip = null!, lbl_count = null!;
    Release_ScrollPanel spl_coin_items = null!;
    Release_Sprite sp_gold_icon = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(BtnClickGetReward);
    }

    protected abstract void BtnClickGetReward(Release_Button source);

    /// <summary>Without a progress above it the button stands in the middle of the row.</summary>
    protected void CountsUp(bool counts)
    {
        lbl_progress.SetActive(counts);
        btn_task_state.Position = btn_task_state.Position with { Y = counts ? BelowProgress : 0 };
    }

    /// <summary>The text that a task's template makes of its parameters: a number or a stage, a choice, and whatever else.</summary>
    internal static string Describe(Release_ActivityDescribeConfigVo row, ActivityType type, string requirement, string? choice, string? other)
    {
        const int Stage = 3160, Gem = 3100;
        var stage = type is ActivityType.Arena or ActivityType.NewServerGo || row.id == Stage
            ? Row<Release_InstanceMainTaskConfigVo>(GameUtil.IntParse(requirement)) : null;
        var text = row.list_desChinese.Replace("%s1", stage != null ? stage.chapterChinese + "-" + stage.nameChinese : requirement);
        if (!string.IsNullOrEmpty(other)) text = text.Replace("%s3", other);
        if (string.IsNullOrEmpty(choice)) return text.Replace("\\n", "");
        if (row.id is 3050 or 3060 or 3080 or 3090 or 3170 or 3180 or 3402 or 3404 or 3405)
        {
            if (row.list_txtChinese.Split(';').ElementAtOrDefault(GameUtil.IntParse(choice) - 1) is { Length: > 0 } name) text = text.Replace("%s2", name);
        }
        else if (row.id == Gem)
            text = text.Replace("%s2", Row<Release_GemConfigVo>(GameUtil.IntParse(choice))?.nameChinese ?? "%s2");
        else if (type is >= ActivityType.LevelRank and <= ActivityType.KillEnemyRank or ActivityType.CentralPlainsPower && requirement == choice)
            text = text.Replace("~[fbc500]%s2[-]", ""); // a single place, not from one to another
        else text = text.Replace("%s2", choice);
        return text.Replace("\\n", "");
    }

    /// <summary>The gold's icon takes the place that the text leaves for it.</summary>
    protected void Show(string text, IEnumerable<(int, int)> rewards)
    {
        var gold = text.Contains("%i");
        sp_gold_icon.SetActive(gold);
        if (gold)
        {
            lbl_tip.Text = text[..text.IndexOf("%i", StringComparison.Ordinal)];
            var end = lbl_tip.Go.LocalPosition.X + lbl_tip.Go.GetComponent<Engine.Label>()!.PrintedSize.X;
            sp_gold_icon.Go.LocalPosition = sp_gold_icon.Go.LocalPosition with { X = end + 20 };
        }
        lbl_tip.Text = text.Replace("%i", "        ");
        lbl_count.SetActive(false);
        spl_coin_items.ShowRewards(rewards, RewardScale);
    }

    /// <summary>Claimed, to be claimed, or on its way.</summary>
    protected void ShowState(Release_TaskMessageVo task, int code)
    {
        (lbl_btn_name.Text, var open) = task.receiveProgress == 1 ? (Text(15), false) : task.progress == 1 ? (Text(16), true) : TaskPlaces.ButtonFor(code);
        btn_task_state.SetSpriteName(task.progress == 1 ? "ui_button_red" : "ui_button_jade");
        btn_task_state.SetEnable(open);
    }

    protected void ShowProgress(int achieved, int target, bool isStage)
    {
        if (isStage) target %= 10;
        lbl_progress.Text = $"{Math.Min(achieved, target)}/{target}";
    }
}

/// <summary>Something for sale, so many times.</summary>
public abstract class OfferRow : Release_BaseComponentView
{
    const string SoldOut = "dd3030";

    /// <summary>What the player is told when he is short of a currency.</summary>
    static readonly Dictionary<int, int> s_shortOf = new()
    {
        [1000001] = 54, [1000002] = 55, [1000003] = 58, [1000004] = 59, [1000005] = 60, [1000006] = 56, [1000008] = 57,
    };

    protected Release_Button btn_task_state = null!;
    Release_Label lbl_btn_name = null!, lbl_name = null!, lbl_num = null!, lbl_progress = null!;
    Release_Sprite sp_icon = null!;
    Release_GameObject go_item_pos = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(_ => Buy());
        lbl_btn_name.Text = Text(30);
    }

    protected abstract void Buy();

    protected void Show(Release_TaskMessageVo task, IEnumerable<(int Id, int Count)> goods, int discount)
    {
        if (PriceOf(task) is var (currency, count))
        {
            lbl_num.Text = count.ToString();
            sp_icon.SetSpriteName(currency.icon);
        }
        go_item_pos.ClearItem();
        foreach (var (id, number) in goods)
        {
            var icon = go_item_pos.AddItem<Release_ComponentItemView>();
            icon?.ShowItem(id, number, 0.82f);
            icon?.RefreshDiscount(GameUtil.ConvertNumToDisCount(discount));
            lbl_name.Text = ItemLook.Of(id)?.Name ?? "";
        }
        ShowLeft(task);
    }

    protected void ShowLeft(Release_TaskMessageVo task)
    {
        var limit = (int)task.progress;
        btn_task_state.SetEnable(task.receiveProgress != 1);
        lbl_progress.Text = (task.achieve < limit ? $"{limit - task.achieve}" : Release_Const.GetColorString("0", SoldOut)) + "/" + limit;
    }

    /// <summary>Asks whether to spend so much on something.</summary>
    internal static string Question(string price, string goods) => Release_Const.White(Text(62)) + Release_Const.Yellow(price)
        + Release_Const.White(Text(30)) + Release_Const.Yellow(goods) + Release_Const.White("?");

    /// <summary>The currency and how much of it, null where the task names no price.</summary>
    protected static (Release_ItemConfigVo Currency, int Count)? PriceOf(Release_TaskMessageVo task)
    {
        if (task.otherData.Split(';') is not [var item, var count]) return null;
        return Row<Release_ItemConfigVo>(GameUtil.IntParse(item)) is { } currency ? (currency, GameUtil.IntParse(count)) : null;
    }

    /// <summary>Tells what is lacking. What isn't held at all counts as none.</summary>
    protected static bool CanPay(Release_ItemConfigVo currency, int count)
    {
        if (Release_ItemManager.g_Ins.GetItemNum(currency.id) >= count) return true;
        if (s_shortOf.TryGetValue(currency.id, out var text)) MediatorMgr.g_Ins.OpenTipsMediator(text);
        else MediatorMgr.g_Ins.OpenTipsMediator(Text(61, currency.nameChinese));
        return false;
    }
}
