using System.Numerics;
using Game.Arena;
using Game.Assistant;

namespace Game.ThreeKindomsWar;

/// <summary>A chapter of a war line: six stages, and the tallies that a fight costs.</summary>
public sealed class Release_ThreeKindomsLevelMediator : ChapterMapMediator
{
    Release_Label lbl_tip = null!, lbl_tiger_number = null!, lbl_tiger_consumeNum = null!, lbl_tiger_title = null!;

    readonly List<Release_ComponentThreeKindomsWarChapterItem> dicArenaChapterItem = [];

    static Release_ThreeKindomsWarData Data => Release_ThreeKindomsWarData.Ins;
    static BSelectThreeKindomsWarVo Selection => Data.curSelectThreeKindomsWarVo;

    public Release_ThreeKindomsLevelMediator() =>
        Hear((EventID.E_UPDATE_ITEM, _ => RefreshTallies()), (EventID.E_UPDATE_THREE_KINDOMS_WAR_NUM, _ => RefreshTallies()));

    protected override int Chapter { get => Selection.curChapterId; set => Selection.curChapterId = value; }
    protected override int Chapters => Line?.number ?? 0;
    protected override int Ground => Line?.groundList.ElementAtOrDefault(Chapter - 1) is > 0 and var own ? own : Chapter;

    static Release_InstanceWarTypeConfigVo? Line => Row<Release_InstanceWarTypeConfigVo>(Selection.curSelectWarId);

    protected override void Init()
    {
        base.Init();
        (lbl_title_name.Text, lbl_tiger_title.Text) = (Text(1129), Text(1128));
        Com<Release_Sprite>("sp_tiger").Tells(Release_Const.ITEM_TIGER);
        lbl_tiger_consumeNum.Text = Release_ThreeKindomsWarData.CostOfAFight.ToString();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        foreach (var holder in go_chapterArray)
            if (holder.AddItem<Release_ComponentThreeKindomsWarChapterItem>() is { } node) dicArenaChapterItem.Add(node);
    }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        Data.UpdateThreeKindomsWarDelegate += UpdateThreeKindomsWar;
    }

    public override void UpdateWin()
    {
        if (Chapter == 0) Selection.UpdateInfo(Math.Max(1, Selection.curSelectWarId));
        RefreshUIByChapterID();
        RefreshTallies();
        base.UpdateWin();
    }

    protected override void Destory()
    {
        base.Destory();
        dicArenaChapterItem.Clear();
    }

    protected override void RefreshUIByChapterID()
    {
        ShowGround();
        Data.UpdateThreeKindomsWar(Selection.curSelectWarId, Chapter);
        if (Release_ThreeKindomsWarData.Row(Release_ThreeKindomsWarData.FirstStageOf(Selection.curSelectWarId, Chapter)) is { } first)
            (lbl_chapter_name.Text, lbl_tip.Text) = (Release_Language.AddLineBreak(first.chapter), first.information);
    }

    void UpdateThreeKindomsWar(int line, int chapter)
    {
        if (!Data.dicThreekindomsWarVo.TryGetValue((line, chapter), out var stages)) return;
        foreach (var (node, stage) in dicArenaChapterItem.Zip(stages.Values)) node.RefreshUI(stage);
    }

    /// <summary>Bought ones may be more than grow back; the list of battle modes doesn't count them either.</summary>
    void RefreshTallies()
    {
        var most = Release_ThreeKindomsWarData.MostTallies;
        lbl_tiger_number.Text = $"{Math.Min(Data.Tallies, most)}/{most}";
    }

    public Vector2 GoChapter1Pos => Guidance.GetGoPos(go_chapterArray[0].Go);
}

/// <summary>A stage of the campaign on the ground of its chapter.</summary>
public sealed class Release_ComponentThreeKindomsWarChapterItem : StageNode
{
    public Release_ThreeKindomsWarVo? curThreeKindomsWarVo;

    public void RefreshUI(Release_ThreeKindomsWarVo stage)
    {
        if (stage.configVo is not { } row) return;
        curThreeKindomsWarVo = stage;
        Show(stage.state, row.name, row.openlevel, row.fight, "icon_zz_0002_03", new(172, 132));
        sp_exp_remark.SetActive(false);
    }

    protected override void BtnClick(Release_Button source)
    {
        if (curThreeKindomsWarVo is not { configVo: { } row } stage) return;
        Release_ThreeKindomsWarData.Ins.curSelectThreeKindomsWarVo.curThreeKindomsWarVo = stage;
        if (stage.state == ArenaTaskProgressState.NoPassNoOpenWithCur) MediatorMgr.g_Ins.OpenTipsMediator(Text(77, row.openlevel));
        else if (stage.state is ArenaTaskProgressState.NoPassOpenWithCur or ArenaTaskProgressState.Pass)
            Screen<Release_ThreeKindomsLevelInfoMediator>()?.Open();
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickPYZZS);
    }
}
