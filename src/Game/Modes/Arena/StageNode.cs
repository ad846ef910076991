using System.Numerics;

namespace Game.Arena;

/// <summary>A stage on the map of its chapter, in the challenge chapters and in the campaign.</summary>
public abstract class StageNode : Release_BaseComponentView
{
    const int NeedsLevel = 77, NeedsEarlier = 5212;

    protected static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    protected Release_Button btn_icon = null!;
    protected Release_Sprite sp_exp_remark = null!;
    Release_Sprite sp_curChapter_remark = null!;
    Release_GameObject go_Sprite_battle = null!;
    Release_Label lbl_battle_num = null!, lbl_chapter_name = null!, lbl_open_level = null!;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_icon.SetClickDelegate(BtnClick);
        (lbl_chapter_name.uiLabel.Touchable, lbl_chapter_name.uiLabel.TouchesAt) = (true, btn_icon.Go);
    }

    protected abstract void BtnClick(Release_Button source);

    protected static bool IsNext(ArenaTaskProgressState state) =>
        state is ArenaTaskProgressState.NoPassNoOpenWithCur or ArenaTaskProgressState.NoPassOpenWithCur;

    protected void Show(ArenaTaskProgressState state, string name, int openLevel, int fight, string picture, Vector2 size)
    {
        lbl_chapter_name.Text = name;
        btn_icon.SetSpriteName(picture);
        btn_icon.Size = size;
        var next = IsNext(state);
        sp_curChapter_remark.SetActive(next);
        btn_icon.SetEnable(next || state == ArenaTaskProgressState.Pass);
        btn_icon.uiButton.Refusal = () =>
            MediatorMgr.g_Ins.OpenTipsMediator(state == ArenaTaskProgressState.NoPassNoOpen ? Text(NeedsLevel, openLevel) : Text(NeedsEarlier));
        lbl_open_level.Text = Text(78, openLevel);
        lbl_open_level.SetActive(state is ArenaTaskProgressState.NoPassNoOpen or ArenaTaskProgressState.NoPassNoOpenWithCur);
        go_Sprite_battle.SetActive(next);
        lbl_battle_num.Text = fight.ToString();
    }
}
