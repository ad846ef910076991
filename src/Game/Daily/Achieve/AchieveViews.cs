using Game.World;

namespace Game.Achieve;

/// <summary>A type of achievements: the tier that is next, and folded out all of them.</summary>
public sealed class Release_ComponentAchieveView : Release_BaseComponentView
{
    Release_Label lbl_name = null!, lbl_num = null!, lbl_describe = null!, lbl_progress = null!;
    Release_ScrollPanel spl_rewards = null!;
    Release_Button btn_getrewards = null!, btn_go = null!;
    Release_GameObject go_got_rewards = null!, go_list = null!;
    Release_Grid grid_list = null!;
    Release_Sprite sp_bg = null!;

    public Release_Button btn_item = null!;
    public Release_AchieveConfigVo? configVo;

    static Release_AchieveData Data => Release_AchieveData.Ins;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_getrewards.SetClickDelegate(_ => { if (configVo is { } row) Data.SendReceiveAchieveReq(Release_AchieveData.Tiers, row.type); });
        btn_go.SetClickDelegate(_ => { if (configVo is { } row) AchievePlaces.Go(row.type); });
        HideDetails();
    }

    public void RefreshItem(Release_AchieveConfigVo row)
    {
        configVo = row;
        var (state, progress) = (Data.StateOf(row), Release_AchieveData.ProgressOf(row, Data.GetTaskMsgByType(row.type)));
        (lbl_name.Text, lbl_num.Text, lbl_describe.Text) = (row.name, row.point.ToString(), row.describ);
        lbl_progress.Text = AchieveColours.Progress(state, Release_AchieveData.GetNumStr(progress), Release_AchieveData.GetNumStr(row.m_require));
        spl_rewards.ShowRewards(row.rewardsList.Select(static r => (r.id, r.num)), 0.7f);
        btn_getrewards.SetActive(state == RewardsGetType.Can);
        btn_go.SetActive(state == RewardsGetType.Not && row.type != Release_AchieveData.Collection);
        go_got_rewards.SetActive(state == RewardsGetType.Got);
        if (go_list.GetActive()) ShowDetails();
    }

    public void ShowDetails()
    {
        if (configVo is not { } current) return;
        go_list.SetActive(true);
        grid_list.ClearItem();
        var rows = Data.allAchieveConfigVo.FindAll(row => row.type == current.type);
        if (current.type == Release_AchieveData.Collection) rows = [rows[0]];
        foreach (var row in rows) grid_list.AddItem<Release_ComponentAchieveDetail>()?.RefreshView(row);
        grid_list.Reposition();
        sp_bg.GetWidget()!.Height = (int)(rows.Count * grid_list.uiGrid.CellHeight);
    }

    public void HideDetails() => go_list.SetActive(false);
}

static class AchieveColours
{
    const string Claimable = "2af00f";

    public static string Progress(RewardsGetType state, string reached, string needed) =>
        Release_Const.GetColorString(reached, Reached(state)) + Release_Const.GetColorString("/" + needed, Needed(state));

    static string Reached(RewardsGetType state) => state switch
    {
        RewardsGetType.Can => Claimable,
        RewardsGetType.Got => Release_Const.whiteTextColorStr,
        _ => Release_Const.yellowTextColorStr,
    };

    static string Needed(RewardsGetType state) => state == RewardsGetType.Can ? Claimable : Release_Const.whiteTextColorStr;
}

/// <summary>A tier in the folded-out list; of a collection, what belongs to it.</summary>
public sealed class Release_ComponentAchieveDetail : Release_BaseComponentView
{
    Release_Label lbl_name = null!, lbl_progress = null!, lbl_state = null!;
    Release_Label lbl_1 = null!, lbl_2 = null!, lbl_3 = null!, lbl_4 = null!, lbl_5 = null!, lbl_6 = null!;
    Release_ScrollPanel spl_rewards = null!;
    Release_GameObject go_normal = null!, go_wwdz = null!;

    public override void GetCom() => panel!.Fill(this);

    public void RefreshView(Release_AchieveConfigVo row)
    {
        var task = Release_AchieveData.Ins.GetTaskMsgByType(row.type);
        var collection = row.type == Release_AchieveData.Collection;
        go_normal.SetActive(!collection);
        go_wwdz.SetActive(collection);
        if (collection)
        {
            var (members, reached) = (Cells.Ints(row.require.Split(';')[0], '|'), Cells.Ints(task?.otherData ?? ""));
            Release_Label[] labels = [lbl_1, lbl_2, lbl_3, lbl_4, lbl_5, lbl_6];
            for (var i = 0; i < labels.Length; i++)
            {
                labels[i].SetActive(i < members.Count);
                if (i >= members.Count) continue;
                labels[i].Text = Row<Release_AchieveConfigVo>(members[i])?.name ?? "";
                labels[i].SetColor(reached.Contains(members[i]) ? Release_Const.greenTextColor : Color.White);
            }
            return;
        }
        var progress = Release_AchieveData.ProgressOf(row, task);
        var done = progress >= row.m_require;
        (lbl_name.Text, lbl_state.Text) = (row.name, Text(done ? 524 : 18));
        lbl_progress.Text = Release_AchieveData.GetNumStr(progress) + "/" + Release_AchieveData.GetNumStr(row.m_require);
        var colour = done ? Release_Const.greenTextColor : Color.White;
        foreach (var label in (ReadOnlySpan<Release_Label>)[lbl_name, lbl_progress, lbl_state]) label.SetColor(colour);
        spl_rewards.ShowRewards(row.rewardsList.Select(static r => (r.id, r.num)), 0.55f);
    }
}

/// <summary>What a sum of points brings.</summary>
public sealed class Release_ComponentAchievePoint : Release_BaseComponentView
{
    Release_Sprite sp_icon = null!;
    Release_Label lbl_name = null!, lbl_describe = null!, lbl_progress = null!, lbl_tip = null!;
    Release_ScrollPanel spl_rewards = null!;
    Release_Button btn_getrewards = null!;
    Release_GameObject go_gotReward = null!;
    Release_AchievePointConfigVo? configVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_getrewards.SetClickDelegate(_ => { if (configVo is { } row) Release_AchieveData.Ins.SendReceiveAchieveReq(Release_AchieveData.Points, row.id); });
    }

    public void RefreshView(Release_AchievePointConfigVo row)
    {
        configVo = row;
        var state = Release_AchieveData.Ins.StateOf(row);
        var points = Release_AchieveData.Ins.curAchivePointTasks.Find(task => task.taskId == row.id)?.progress ?? 0;
        sp_icon.SetSpriteName(row.icon);
        (lbl_name.Text, lbl_describe.Text) = (row.title, Text(628) + row.require);
        lbl_progress.Text = AchieveColours.Progress(state, $"{points}", $"{row.require}");
        spl_rewards.ShowRewards(row.rewardsList.Select(static r => (r.id, r.num)), 0.7f);
        btn_getrewards.SetActive(state != RewardsGetType.Got);
        btn_getrewards.SetEnable(state == RewardsGetType.Can);
        lbl_tip.Text = Text(state == RewardsGetType.Can ? 16 : 18);
        go_gotReward.SetActive(state == RewardsGetType.Got);
    }
}

/// <summary>Where each type of achievements makes progress.</summary>
static class AchievePlaces
{
    static CurConfigManager Levels => CurConfigManager.g_Ins;

    static void Open(string screen) => MediatorMgr.g_Ins.OpenScreen(screen);
    static void OpenIfAllowed(string screen) { if (MediatorMgr.g_Ins.IsSystemOpen(screen, true)) Open(screen); }

    static void OnWorld(Action then)
    {
        MediatorMgr.g_Ins.OpenWorld();
        then();
    }

    static bool Reached(int level, int text, params object[] values)
    {
        if (Login.Release_RoleData.Ins.curLevel >= level) return true;
        MediatorMgr.g_Ins.OpenTipsMediator(Text(text, values));
        return false;
    }

    static void War(AtkState side) => OnWorld(() => Screen<Release_AtkTaskMediator>()?.OpenUIByState(side));

    public static void Go(int type)
    {
        Screen<Release_AchieveMediator>()?.Close();
        switch (type)
        {
            case 1 or 2:
                Open("Release_InstanceMediator");
                Open("Release_ArenaMediator");
                break;
            case 3 or 4: OpenGenerals(); break;
            case 57: if (Reached(Levels.GeneralOpenPlayerLevel, 68, Levels.GeneralOpenPlayerLevel)) OpenGenerals(); break;
            case 5 or 6 or 7 or 8:
                if (MediatorMgr.g_Ins.IsSystemOpen("Release_EquipMediator", true)) Equip.Release_EquipMediator.OpenAt(type switch
                {
                    5 => Equip.EFunctionType.Create,
                    6 => Equip.EFunctionType.StarUp,
                    _ => Equip.EFunctionType.Reinforce,
                });
                break;
            case 9 or 10: OpenIfAllowed("Release_GemMediator"); break;
            case 11 or 12: OpenIfAllowed("Release_StrategicsMediator"); break;
            case 13 or 14 or 43: OpenIfAllowed("Release_SacrificeMediator"); break;
            case 16: Open("Release_InstanceMediator"); break;
            case 17 or 18 or 30 or 46: War(AtkState.atkState); break; // a lord rises by his sieges, and stands in his city already
            case 19: War(AtkState.defState); break;
            case 20: OnWorld(static () => Open("Release_AliianceMediator")); break;
            case 21 or 22 or 23: if (Reached(Levels.ExpeditionOpenPlayerLevel, 726)) OnWorld(OpenExpedition); break;
            case 24 or 25:
                if (MediatorMgr.g_Ins.IsSystemOpen("Release_GuardMediator", false)) OnWorld(static () => Open("Release_GuardMediator"));
                else MediatorMgr.g_Ins.OpenTipsMediator(Text(727));
                break;
            case 26 or 27: Screen<Military.Release_MilitaryExploitsMediator>()?.BtnClickMilitary(null); break;
            case 28 or 29: OpenIfAllowed("Release_FiefBuildingMediator"); break;
            case >= 31 and <= 41: MediatorMgr.g_Ins.OpenBuilding(); break;
            case 42 or 44 or 45: General.Release_RecruitMediator.GoToTavern(); break;
            case 47 or 48:
                OpenIfAllowed("Release_FlagMediator");
                Flag.Release_FlagMediator.TurnToRaise();
                break;
            case >= 49 and <= 54:
                if (MediatorMgr.g_Ins.IsSystemOpen("Release_FiefBuildingMediator", false)) OnWorld(static () => Open("Release_CountryWarMediator"));
                else MediatorMgr.g_Ins.OpenTipsMediator(Text(729));
                break;
            case 55 or 56: if (MediatorMgr.g_Ins.IsSystemOpen("Release_ConquerMediator", true)) OnWorld(static () => Open("Release_ConquerMediator")); break;
            case 58 or 59 or 60: OnWorld(static () => Open("Release_LimitPlayMediator")); break;
            case >= 61 and <= 65 and var goal:
                if (!Reached(Levels.WenYinOpenPlayerLevel, 3120, Levels.WenYinOpenPlayerLevel)) break;
                Open("Release_GrainPrintingMediator");
                if (goal == 62) GrainPrinting.Release_GrainPrintingMediator.TurnToRaise();
                break;
            case 66 or 67: if (Reached(Levels.v_TreasureOpenPlayerLevel, 3121, Levels.v_TreasureOpenPlayerLevel)) Open("Release_GrainPrintShopMediator"); break;
        }
    }

    /// <summary>The list, also when the team was looked at last: a touch there asks who is to take a general's place.</summary>
    static void OpenGenerals() => Screen<General.Release_GeneralTeamMediator>()?.SetCurEFunctionType(false, null);

    /// <summary>An expedition that has come back waits to be received.</summary>
    static void OpenExpedition() => Open(Expedition.Release_ExpeditionData.Ins.curExpedInfoMessageVo?.state is 2 or 4
        ? "Release_ExpeditionAcceptMediator" : "Release_ExpeditionMediator");
}
