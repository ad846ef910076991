namespace Game.Activity;

/// <summary>Something more than was to be expected: a gift beyond the three, a second one, or the best of the wheel.</summary>
public sealed class Release_ThreeVisitOtherRewardMediator : Release_BaseMediator
{
    /// <summary>Where other gains float by, so that they don't cover this one.</summary>
    internal const float Aside = -470;

    Release_Sprite sp_item_border = null!, sp_item_icon = null!, sp_threeVist_bg = null!, sp_peachSworn_bg = null!, sp_silver_bg = null!;
    Release_Label lbl_item_num = null!, lbl_tip = null!;

    /// <summary>What came while he was still looking at another.</summary>
    readonly Queue<(Release_ShowItemMessageVo? Gain, string Tip, ActivityType Kind)> later = [];

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_sure").SetClickDelegate(Close);
        foreach (var ground in (ReadOnlySpan<Release_Sprite>)[sp_threeVist_bg, sp_peachSworn_bg, sp_silver_bg])
            Release_EffectManager.g_Ins.PlayUiEffect("zhaomuchenggong_beijing", ground.Go, ground.GetWidget(), 0, false);
        Com<Release_Label>("lbl_get_tip").Text = Text(1024);
        Com<Release_Label>("lbl_sure").Text = Text(1025);
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        if (source == null) later.Clear(); // the game is over
        else if (later.TryDequeue(out var next)) OpenWithShowItemMessageVo(next.Gain, next.Tip, next.Kind);
    }

    public void OpenWithShowItemMessageVo(Release_ShowItemMessageVo? showItemMessageVo, string tip, ActivityType type)
    {
        if (IsOpen)
        {
            later.Enqueue((showItemMessageVo, tip, type));
            return;
        }
        Open();
        if (!IsOpen) return;
        SoundManager.g_Ins.sePlayer.PlaySE("ui_baoxiang");
        if (showItemMessageVo is { } gain && ItemLook.Of(gain.itemId) is { } look)
        {
            sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
            sp_item_icon.SetSpriteName(look.Icon);
            sp_item_border.Tells(gain.itemId);
            lbl_item_num.Text = "X" + gain.itemNum;
        }
        lbl_tip.Text = tip;
        if (type is not (ActivityType.ThreeVisitGrassHouse or ActivityType.PeachSworn or ActivityType.SliverTreasury)) return;
        sp_threeVist_bg.SetActive(type == ActivityType.ThreeVisitGrassHouse);
        sp_peachSworn_bg.SetActive(type == ActivityType.PeachSworn);
        sp_silver_bg.SetActive(type == ActivityType.SliverTreasury);
    }
}
