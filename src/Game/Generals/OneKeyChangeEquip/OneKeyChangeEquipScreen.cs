using Game.Gem;

namespace Game.General;

/// <summary>Who makes room beside who comes, and what of the one's equipment the other can take.</summary>
public sealed class Release_OneKeyChangeEquipMediator : Release_BaseMediator
{
    Release_GameObject go_gem_apart = null!;
    Release_Label lbl_cost = null!;
    Release_Grid grid_general = null!;
    Release_ComponentOneKeyChangeEquip? oldGeneral, newGeneral;

    /// <summary>It may be one of the two who has gone.</summary>
    public Release_OneKeyChangeEquipMediator() => Hear((EventID.E_ROBBED_GENERAL, _ => Close()));

    static Release_OneKeyChangeEquipData Transfer => Release_OneKeyChangeEquipData.g_Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_d_title", 3071), ("lbl_d_tips", 3073), ("lbl_d_apart", 3072), ("lbl_d_onekey", 3071));
        oldGeneral ??= grid_general.AddItem<Release_ComponentOneKeyChangeEquip>();
        newGeneral ??= grid_general.AddItem<Release_ComponentOneKeyChangeEquip>();
        grid_general.Reposition();
        Com<Release_Button>("btn_onekey_changeequip").SetClickDelegate(_ => Replace(Transfer.SendOneKeyChangeEquip));
        Com<Release_Button>("btn_close").SetClickDelegate(_ => Replace(() =>
        {
            if (Transfer.generalVo_new is { } general) Screen<Release_GeneralTeamMediator>()?.JoinTeam(general.type);
        }));
    }

    void Replace(Action change)
    {
        Transfer.showTips = false;
        change();
        Close();
    }

    public override void UpdateWin()
    {
        oldGeneral?.RefreshGeneralInfo(Transfer.generalVo_old, false);
        newGeneral?.RefreshGeneralInfo(Transfer.generalVo_new, true);
        var gem = GemOf(Transfer.generalVo_old);
        go_gem_apart.SetActive(gem != null && Transfer.generalVo_new?.messageVo != null && GemOf(Transfer.generalVo_new) == null);
        lbl_cost.Text = $"{gem?.cost}";
    }

    internal static Release_GemConfigVo? GemOf(Release_GeneralVo? general) =>
        general?.messageVo is { } record ? Row<Release_GemConfigVo>(record.gemId) : null;

    protected override void Destory() => (oldGeneral, newGeneral) = (null, null);
}
