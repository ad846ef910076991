using System.Numerics;
using Game.Arena;
using Game.Assistant;
using Game.General;
using Game.Instance;

namespace Game.ThreeKindomsWar;

/// <summary>The way into the campaign: its war lines, how far the player has come on each, and what it tells of.</summary>
public sealed class Release_ThreeKindomsWarMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_ComponentThreeKindomsWarItem> dicThreeKindomsWarItem = [];

    Release_Label lbl_tip = null!, lbl_btn = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Button btn_enter = null!;
    Release_Sprite sp_war_bg = null!;
    Release_GameObject go_general_supply = null!;
    Release_ComponentGeneralSupplyView? generalSupplyView;

    static BSelectThreeKindomsWarVo Selection => Release_ThreeKindomsWarData.Ins.curSelectThreeKindomsWarVo;

    public Release_ThreeKindomsWarMediator() => Hear((EventID.E_UPDATE_ROLE_LEVEL, _ => RefreshLines()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        lbl_btn.Text = Text(228);
        Com<Release_Button>("btn_close").SetClickDelegate(BtnClickClose);
        btn_enter.SetClickDelegate(BtnClickEnter);
        generalSupplyView = go_general_supply.AddItem<Release_ComponentGeneralSupplyView>();
        spl_items.ClearItem();
        foreach (var line in Release_ConfigManager.g_Ins.GetList<Release_InstanceWarTypeConfigVo>() ?? [])
        {
            if (spl_items.AddItem<Release_ComponentThreeKindomsWarItem>() is not { } item) continue;
            dicThreeKindomsWarItem[line.id] = item;
            item.RefreshItem(line);
            item.btn_tag.SetClickDelegate(_ => RefreshBySelectID(line.id));
        }
        spl_items.Reposition(true, false);
    }

    protected override void FirstOpen()
    {
        Release_ThreeKindomsWarData.Ins.UpdateThreeKindomsWarProgressDelegate += line => dicThreeKindomsWarItem.GetValueOrDefault(line)?.RefreshProgressUI();
        BTimerMgr.Ins.AddTimerRepeat(_ => { if (IsOpen) generalSupplyView?.UpdateData(); }, 1);
    }

    protected override void RemoveListen()
    {
        base.RemoveListen();
        generalSupplyView?.CloseView();
    }

    public override void UpdateWin()
    {
        RefreshLines();
        RefreshBySelectID(Math.Max(1, Selection.curSelectWarId));
        generalSupplyView?.OpenView();
    }

    protected override void Destory()
    {
        dicThreeKindomsWarItem.Clear();
        generalSupplyView = null;
    }

    void RefreshLines()
    {
        foreach (var item in dicThreeKindomsWarItem.Values) item.Refresh();
    }

    void RefreshBySelectID(int id)
    {
        foreach (var (line, item) in dicThreeKindomsWarItem) item.sp_select_icon.SetActive(line == id);
        Selection.UpdateInfo(id);
        btn_enter.SetEnable(dicThreeKindomsWarItem.GetValueOrDefault(id)?.IsLineOpen == true);
        if (dicThreeKindomsWarItem.GetValueOrDefault(id)?.row is not { } row) return;
        sp_war_bg.SetSpriteName(row.pic);
        lbl_tip.Text = Release_Language.AddLineBreak(row.descInstance);
    }

    void BtnClickClose(Release_Button source)
    {
        Close();
        Screen<Release_InstanceMediator>()?.Open();
    }

    void BtnClickEnter(Release_Button source)
    {
        Close();
        Screen<Release_ThreeKindomsLevelMediator>()?.Open(Open);
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickThreeWarEnter);
    }

    public Vector2 BtnEnterPos => Guidance.GetGoPos(btn_enter.Go);
}

/// <summary>A war line: its stages won, or the level from which it opens.</summary>
public sealed class Release_ComponentThreeKindomsWarItem : Release_BaseComponentView
{
    static readonly Color s_gold = Release_Const.yellowTextColor, s_grey = new(0.5f, 0.5f, 0.5f);

    public Release_Button btn_tag = null!;
    public Release_Sprite sp_select_icon = null!;
    Release_Sprite sp_tag = null!;
    Release_Label lbl_name = null!, lbl_progress = null!, lbl_open_level = null!;

    public Release_InstanceWarTypeConfigVo? row;

    public bool IsLineOpen => Role?.level >= row?.openlevel;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_tag.StateColor(false);
        lbl_open_level.SetColor(s_gold);
    }

    public void RefreshItem(Release_InstanceWarTypeConfigVo line)
    {
        row = line;
        sp_tag.SetSpriteName(line.icon);
        lbl_name.Text = line.name;
        lbl_open_level.Text = Text(78, line.openlevel);
        Refresh();
    }

    public void Refresh()
    {
        RefreshProgressUI();
        lbl_open_level.SetActive(!IsLineOpen);
        sp_tag.SetSpriteColor(IsLineOpen ? Color.White : s_grey);
        lbl_progress.SetColor(IsLineOpen ? s_gold : s_grey);
    }

    public void RefreshProgressUI()
    {
        if (row is not { } line) return;
        var total = line.number * StageProgress.StagesOfAChapter;
        lbl_progress.Text = $"{Math.Min(Release_ThreeKindomsWarData.Ins.ProgressOf(line.id), total)}/{total}";
    }
}
