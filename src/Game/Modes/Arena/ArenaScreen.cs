using Game.Activity;
using Game.Instance;

namespace Game.Arena;

/// <summary>A challenge chapter: six stages to be won one after the other, and a chest for each.</summary>
public sealed class Release_ArenaMediator : ChapterMapMediator
{
    const float OfAChapter = 1f / StageProgress.StagesOfAChapter;

    Release_Label lbl_txt_tip = null!;
    Release_Sprite sp_redPoint_up = null!, sp_redPoint_down = null!;
    BCProgressBar pb_arena_value = null!;
    Release_Grid grid_reward_item = null!;

    readonly List<Release_ComponentArenaChapterItem> dicArenaChapterItem = [];
    readonly List<Release_ComponentBoxView> dicBoxItem = [];

    static Release_ArenaData Data => Release_ArenaData.Ins;

    protected override int Chapter { get => Data.curChapterId; set => Data.curChapterId = value; }
    protected override int Chapters => StageProgress.Chapters;

    protected override void Init()
    {
        base.Init();
        lbl_title_name.Text = Text(1092);
        Com<Release_Button>("btn_close").SetClickDelegate(ClickCloseBtn);
        foreach (var holder in go_chapterArray)
            if (holder.AddItem<Release_ComponentArenaChapterItem>() is { } node) dicArenaChapterItem.Add(node);
        for (var i = 0; i < StageProgress.StagesOfAChapter; i++)
        {
            if (grid_reward_item.AddItem<Release_ComponentBoxView>() is not { } box) continue;
            box.btn_box_icon.SetClickDelegate(box.BtnClickBoxByArena);
            box.btn_box_icon.SetPressDownDeleate(box.BtnPressDownBoxByArena);
            box.btn_box_icon.SetPressUpDeleate(box.BtnPressUpBoxByArena);
            dicBoxItem.Add(box);
        }
        grid_reward_item.Reposition();
    }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        Data.UpdateArenaDelegate += UpdateArena;
        Data.UpdateBoxProgressStateDelegate += UpdateBoxProgressState;
    }

    public override void UpdateWin()
    {
        Chapter = Data.ChapterToShow;
        RefreshUIByChapterID();
        base.UpdateWin();
    }

    protected override void Destory()
    {
        base.Destory();
        dicArenaChapterItem.Clear();
        dicBoxItem.Clear();
    }

    void ClickCloseBtn(Release_Button source)
    {
        Close(); // first: a window that makes way for the next one comes back after it
        if (!MediatorMgr.g_Ins.isBattleMediator) Screen<Release_InstanceMediator>()?.Open(); // else his fight goes on below
    }

    protected override void RefreshUIByChapterID()
    {
        ShowGround();
        Data.UpdateArena(Chapter);
        if (Row<Release_InstanceMainTaskConfigVo>(Release_ArenaData.FirstStageOf(Chapter)) is { } first)
            (lbl_chapter_name.Text, lbl_txt_tip.Text) = (Release_Language.AddLineBreak(first.chapter), Release_Language.AddLineBreak(first.information));
        Data.SendGetDupMainTaskInfoReq(Chapter);
        RefreshRedPointShow();
    }

    void UpdateArena(int chapter)
    {
        if (!Data.dicChapterArenaType.TryGetValue(chapter, out var stages)) return;
        foreach (var (node, stage) in dicArenaChapterItem.Zip(stages.Values)) node.RefreshUI(stage);
    }

    void UpdateBoxProgressState(int chapter)
    {
        RefreshRedPointShow();
        if (chapter != Chapter) return; // the player has turned on meanwhile
        pb_arena_value.SetValue(Data.boxNumHasProgress * OfAChapter);
        foreach (var (box, record) in dicBoxItem.Zip(Data.curChapterBoxStateList)) box.RefreshItem(record, EM_RewardTips.ArenaReward);
    }

    /// <summary>The arrows tell of chests in the chapters to which they lead, however many pages away.</summary>
    void RefreshRedPointShow()
    {
        sp_redPoint_up.SetActive(HasChests(chapter => chapter < Chapter || Chapter == 1 && chapter == Chapters));
        sp_redPoint_down.SetActive(HasChests(chapter => chapter > Chapter || Chapter == Chapters && chapter == 1));
    }

    static bool HasChests(Func<int, bool> there) => Data.dicShowRedPointState.Any(chapter => chapter.Value && there(chapter.Key));
}

/// <summary>A stage on the ground of its chapter.</summary>
public sealed class Release_ComponentArenaChapterItem : StageNode
{
    public BArenaVo? curArenaVo;

    public void RefreshUI(BArenaVo stage)
    {
        if (stage.configVo is not { } row) return;
        curArenaVo = stage;
        Show(stage.state, row.name, row.openlevel, row.fight, "icon_zz_0002_01", new(100, 152));
        sp_exp_remark.SetActive(stage.state != ArenaTaskProgressState.Pass);
        sp_exp_remark.SetSpriteColor(IsNext(stage.state) ? Color.White : s_grey);
    }

    protected override void BtnClick(Release_Button source)
    {
        if (curArenaVo is not { configVo: { } row } stage) return;
        Release_ArenaData.Ins.curClickArenaVo = stage;
        if (stage.state == ArenaTaskProgressState.NoPassNoOpenWithCur) MediatorMgr.g_Ins.OpenTipsMediator(Text(77, row.openlevel));
        else if (stage.state is ArenaTaskProgressState.NoPassOpenWithCur or ArenaTaskProgressState.Pass)
            Screen<Release_ArenaInfoMediator>()?.Open();
    }
}
