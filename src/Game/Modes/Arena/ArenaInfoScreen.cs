using Game.Fight;
using Game.General;
using Game.Guide;

namespace Game.Arena;

/// <summary>Who waits in a stage of the challenge chapters, and the way into the fight.</summary>
public sealed class Release_ArenaInfoMediator : Release_BaseMediator
{
    Release_Label lbl_title_name = null!, lbl_sure_name = null!, lbl_btn_name = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Button btn_sure = null!;

    static BArenaVo? Stage => Release_ArenaData.Ins.curClickArenaVo;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        lbl_btn_name.Text = Text(1571);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_sure.SetClickDelegate(ClickBtnSure);
        Com<Release_Button>("btn_general").SetClickDelegate(ClickBtnGeneral);
    }

    public override void UpdateWin()
    {
        if (Stage is not { configVo: { } row } stage) return;
        var passed = stage.state == ArenaTaskProgressState.Pass;
        lbl_sure_name.Text = Text(passed ? 76 : 75);
        btn_sure.SetSpriteName(passed ? "ui_button_red_disabled" : "ui_button_red"); // a click still says so
        lbl_title_name.Text = row.name;
        spl_items.ShowWaves(row.brushIdList);
    }

    void ClickBtnSure(Release_Button source)
    {
        if (Stage is not { configVo: not null } stage) return;
        if (BattleMgr.g_Ins.ReturnTo(stage.id)) return;
        if (stage.state == ArenaTaskProgressState.Pass) MediatorMgr.g_Ins.OpenTipsMediator(74);
        else if (stage.state == ArenaTaskProgressState.NoPassOpenWithCur)
        {
            if (!Release_GuideMgr.Ins.isGuideComplete) Release_GeneralData.Ins.SendGeneralGoldSupplement();
            Release_BattleData.Ins.SendPlayerEnterScene(stage.id, 1);
        }
    }

    /// <summary>The team is changed, and the chapter comes back with the stage for which it was.</summary>
    void ClickBtnGeneral(Release_Button source)
    {
        var team = Screen<Release_GeneralTeamMediator>();
        team?.Close();
        Screen<Release_ArenaMediator>()?.Close();
        Close();
        team?.SetCurEFunctionType(true, () =>
        {
            Screen<Release_ArenaMediator>()?.Open();
            Open();
        });
    }
}

/// <summary>A wave of enemies: where they come from, who and how many.</summary>
public sealed class Release_ComponentArenaInfoItem : Release_BaseComponentView
{
    const int Most = 3;

    Release_Label lbl_camp_name = null!;
    (Release_Sprite Slot, Release_Sprite Icon, Release_Label Count)[] slots = [];

    public override void GetCom()
    {
        panel!.Fill(this);
        slots = [.. Enumerable.Range(1, Most).Select(n =>
            (panel.Com<Release_Sprite>("sp_monster" + n), panel.Com<Release_Sprite>($"sp_monster{n}_icon"), panel.Com<Release_Label>($"lbl_monster{n}_num")))];
    }

    public void RefreshUI(int wave)
    {
        if (Row<Release_InstanceBrushConfigVo>(wave) is not { } row) return;
        lbl_camp_name.Text = row.pointView;
        if (row.monsterList.Count is < 1 or > Most)
        {
            Log.Info("刷怪点数量不对:" + row.monsterList.Count);
            return;
        }
        for (var i = 0; i < Most; i++)
        {
            slots[i].Slot.SetActive(i < row.monsterList.Count);
            if (i >= row.monsterList.Count || Row<Release_MonsterConfigVo>(row.monsterList[i]) is not { } monster) continue;
            slots[i].Icon.SetSpriteName(monster.icon);
            slots[i].Count.Text = row.numberList.ElementAtOrDefault(i).ToString();
            GameUtil.AddButtonEventComponet(slots[i].Icon.Go).ClickCallback = () => MediatorMgr.g_Ins.OpenTipsMediator(monster.name);
        }
    }
}

public static class WaveLists
{
    /// <summary>Lists the waves in the order in which they come.</summary>
    public static void ShowWaves(this Release_ScrollPanel list, List<int> waves)
    {
        list.ClearItem();
        foreach (var wave in waves) list.AddItem<Release_ComponentArenaInfoItem>()?.RefreshUI(wave);
        list.Reposition(true, false);
    }
}
