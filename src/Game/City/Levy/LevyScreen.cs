using System.Numerics;
using Game.Assistant;

namespace Game.Levy;

/// <summary>One kind of levy: what it brings, what it costs, how often it can still be raised today.</summary>
public sealed class Release_ComponetSacrificeView : Release_BaseComponentView
{
    static readonly Color s_none = Color.FromBytes(202, 22, 22), s_left = Color.FromBytes(85, 185, 120);
    static readonly Color s_common = Color.FromBytes(150, 190, 255), s_advanced = Color.FromBytes(215, 150, 255); // as the stones in the bag

    public Release_Button btn_Bg = null!;
    public Release_Label lbl_title_name = null!, lbl_cost_num = null!, lbl_free_Cost = null!, lbl_left_time = null!, label_tip = null!;
    public Release_Sprite go_cost_Icon = null!, sp_kind = null!;
    public Release_GameObject go_all_get = null!, go_left_time = null!;
    public BSacrificeVo? sacrificeVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        label_tip.Text = Text(1502);
    }

    bool Stones => sacrificeVo?.typeId is (int)SacrificeItemType.stone_coin or (int)SacrificeItemType.stone_gold;
    int Tokens => Stones ? 0 : Release_ItemData.g_Ins.GetItemCount(Release_SacrificeData.Token + sacrificeVo!.typeId);

    public void RefreshUI(int kind)
    {
        sacrificeVo = Release_SacrificeData.Ins.GetSacrificeVoByType(kind);
        if (sacrificeVo is not { configVo: { } row, messageVo: { } record }) return;
        lbl_title_name.Text = row.name;
        label_tip.SetActive(!Stones);
        sp_kind.SetSpriteName("pic_cs_0002_0" + Math.Min(kind, 3));
        sp_kind.SetSpriteColor(kind switch { (int)SacrificeItemType.stone_coin => s_common, (int)SacrificeItemType.stone_gold => s_advanced, _ => Color.White });
        go_cost_Icon.SetSpriteName(kind == (int)SacrificeItemType.stone_coin ? "icon_ty_0001_01" : "icon_ty_0004_01");
        var left = row.limit - record.leftCount;
        go_left_time.SetActive(row.limit != -1);
        go_all_get.SetActive(row.limit != -1 && left == 0 && Tokens == 0);
        lbl_left_time.Color = left == 0 ? s_none : s_left;
        lbl_left_time.Text = left.ToString();
        lbl_free_Cost.SetActive(Tokens > 0);
        lbl_free_Cost.Text = Text(1618) + $"（{Tokens}）";
        go_cost_Icon.SetActive(Tokens == 0);
        var price = Release_SacrificeData.GetCosume(sacrificeVo);
        var held = kind == (int)SacrificeItemType.stone_coin ? Role?.coin : Role?.gold;
        lbl_cost_num.Text = held < price ? Release_Const.GetColorString($"{price}", Release_Const.redTextColorStr) : $"{price}";
    }

    public void BtnClickBg()
    {
        if (sacrificeVo is not { configVo: { } row, messageVo: { } record } levy) return;
        var price = Release_SacrificeData.GetCosume(levy);
        if (Tokens > 0)
        {
            Raise();
            Guidance.CheckAssistantStep(levy.typeId == (int)SacrificeItemType.SliverType ? AssistantStepTypes.LevySilver : AssistantStepTypes.LevyFood);
        }
        else if (row.limit != -1 && record.leftCount >= row.limit) return;
        else if (levy.typeId == (int)SacrificeItemType.stone_coin) MediatorMgr.g_Ins.CheckConsumeItemIsEnough(Raise, Release_Const.ITEM_COIN, price);
        else MediatorMgr.g_Ins.AskWhile(() => Release_SacrificeData.GetCosume(levy) == price, () =>
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(Raise, Release_Const.ITEM_GOLD, price, true,
                Row<Release_TipsConfigVo>(301)?.textChinese.Replace("%s", price.ToString()) ?? "", Text(1116)));

        void Raise() => Release_SacrificeData.Ins.SendStartSacrifice(levy.typeId, 1);
    }
}

public sealed class Release_SacrificeMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_ComponetSacrificeView> dicSacrificeView = [];

    Release_Button btn_close = null!, btn_help = null!;
    Release_ScrollPanel spl_items = null!;

    /// <summary>The screen that sent the player here for want of something, to which he returns, and the button that he had pressed there.</summary>
    (CloseSacOpenMediatorType mediatorType, Release_Button? source) sender;

    public Release_SacrificeMediator() => Hear((EventID.E_UPDATE_ITEM, _ => RefreshItemView()), (EventID.E_UPDATE_ROLE, _ => RefreshItemView()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_help.SetClickDelegate(HelpBtnClick);
        CreateSacrificeItems();
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
    }

    void CreateSacrificeItems()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_TreasureConfigVo>() ?? [])
        {
            if (spl_items.AddItem<Release_ComponetSacrificeView>() is not { } card) continue;
            card.btn_Bg.SetClickDelegate(_ => card.BtnClickBg());
            dicSacrificeView.Add(row.id, card);
        }
        spl_items.SetOffsetPos(default);
        spl_items.SetPivot(Pivot.Center);
    }

    static void HelpBtnClick(Release_Button source)
    {
        if (Row<Release_HelpConfigVo>(109) is { } help)
            MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.sacrifice, null, Text(1), help.title);
    }

    protected override void FirstOpen()
    {
        Release_SacrificeData.Ins.UpdateSacrificeDelegate += _ => RefreshItemView();
        Release_SacrificeData.Ins.TipStart = GetSacrificeTipStartPos;
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += Release_SacrificeData.Ins.SendGetSacrifices;
        Release_SacrificeData.Ins.SendGetSacrifices();
    }

    public void Open(CloseSacOpenMediatorType screen, Release_Button? button)
    {
        Open();
        sender = (screen, button);
    }

    public override void UpdateWin() => RefreshItemView();

    void RefreshItemView()
    {
        if (!IsOpen) return;
        foreach (var (kind, card) in dicSacrificeView)
        {
            card.RefreshUI(kind);
            card.SetActive(card.sacrificeVo?.configVo is { } row && (Role?.level ?? 0) >= row.openlevel);
        }
        spl_items.Reposition(false, false);
    }

    public Vector2 GetSacrificeTipStartPos(int kind) => IsOpen && dicSacrificeView.GetValueOrDefault(kind)?.go is { } card
        ? UiRootMgr.g_Ins.GetTrasnsPosByUiRoot(card.Position) : new(0, -200);

    /// <summary>Where a walkthrough points at a card.</summary>
    public Vector2 GetTwoLevyPos(int kind) => dicSacrificeView.GetValueOrDefault(kind)?.go is { } card ? Guidance.GetGoPos(card) : default;

    public override void Close(Release_Button? button)
    {
        var wasOpen = IsOpen;
        base.Close(button);
        if (wasOpen) OpenMediatorWhenClose();
    }

    void OpenMediatorWhenClose()
    {
        var (back, button) = sender;
        sender = default;
        switch (back)
        {
            case CloseSacOpenMediatorType.RecruitMedaitor: MediatorMgr.g_Ins.OpenScreen("Release_RecruitMediator"); break;
            case CloseSacOpenMediatorType.StrengthArmyFlag: MediatorMgr.g_Ins.OpenScreen("Release_FlagMediator"); break;
            case CloseSacOpenMediatorType.BGuardMediator when Screen<General.Release_GuardMediator>() is { } posts:
                posts.Open();
                if (button != null) posts.GuardBtnClick(button);
                break;
        }
    }

    protected override void Destory()
    {
        dicSacrificeView.Clear();
        sender = default;
    }
}
