using Game.Equip;

namespace Game.General;

/// <summary>The suit that a general's equipment makes, beside the next one.</summary>
public abstract class EquipSuitMediator : Release_BaseMediator
{
    const int Both = 580, One = 360;

    Release_Sprite sp_border = null!;
    Release_GameObject go_next_suit = null!;
    Release_Label lbl_current_suit_atk = null!, lbl_current_suit_def = null!, lbl_current_suit_hp = null!, lbl_explain = null!;
    Release_Label lbl_next_suit_atk = null!, lbl_next_suit_def = null!, lbl_next_suit_hp = null!;

    /// <summary>The first row of this kind; each is followed by the next.</summary>
    protected abstract int First { get; }
    protected abstract int AllReached { get; }
    protected abstract Release_Label CurrentTitle { get; }
    protected abstract Release_Label NextTitle { get; }
    protected abstract void ShowTitle(Release_Label title, Release_EquipSuitConfigVo? suit);

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        sp_border = Com<Release_Sprite>("sp_border");
        go_next_suit = Com<Release_GameObject>("go_next_suit");
        lbl_explain = Com<Release_Label>("lbl_explain");
        (lbl_current_suit_atk, lbl_current_suit_def, lbl_current_suit_hp) = Stats("current");
        (lbl_next_suit_atk, lbl_next_suit_def, lbl_next_suit_hp) = Stats("next");
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    (Release_Label, Release_Label, Release_Label) Stats(string which) =>
        (Com<Release_Label>($"lbl_{which}_suit_atk"), Com<Release_Label>($"lbl_{which}_suit_def"), Com<Release_Label>($"lbl_{which}_suit_hp"));

    public void Show(Release_EquipSuitConfigVo? current)
    {
        Open();
        if (!isInit) return;
        ShowTitle(CurrentTitle, current);
        (lbl_current_suit_atk.Text, lbl_current_suit_def.Text, lbl_current_suit_hp.Text) =
            ($"{current?.atk ?? 0}", $"{current?.def ?? 0}", $"{current?.hp ?? 0}");
        var next = Row<Release_EquipSuitConfigVo>(current == null ? First : current.id + 1);
        sp_border.Size = new(sp_border.Size.X, next == null ? One : Both);
        go_next_suit.SetActive(next != null);
        lbl_explain.Text = next?.desc ?? Text(AllReached);
        if (next == null) return;
        ShowTitle(NextTitle, next);
        (lbl_next_suit_atk.Text, lbl_next_suit_def.Text, lbl_next_suit_hp.Text) = ($"{next.atk}", $"{next.def}", $"{next.hp}");
    }
}

public sealed class Release_GeneralEquipSuitQualityMediator : EquipSuitMediator
{
    Release_Label lbl_current_suit_quality = null!, lbl_next_suit_quality = null!;

    protected override int First => 1001;
    protected override int AllReached => 505;
    protected override Release_Label CurrentTitle => lbl_current_suit_quality;
    protected override Release_Label NextTitle => lbl_next_suit_quality;

    protected override void ShowTitle(Release_Label title, Release_EquipSuitConfigVo? suit)
    {
        var rare = suit?.eRare ?? ERare.bai;
        title.Text = suit == null ? Text(154) : Release_Language.GetERareDesc(rare) + Text(504);
        title.SetColor(Release_Const.GetRareColor(rare));
    }
}

public sealed class Release_GeneralEquipSuitReinforceMediator : EquipSuitMediator
{
    Release_Label lbl_current_suit_reinforce = null!, lbl_next_suit_reinforce = null!;

    protected override int First => 2001;
    protected override int AllReached => 785;
    protected override Release_Label CurrentTitle => lbl_current_suit_reinforce;
    protected override Release_Label NextTitle => lbl_next_suit_reinforce;

    protected override void ShowTitle(Release_Label title, Release_EquipSuitConfigVo? suit) => title.Text = $"{suit?.level ?? 0}";
}
