using System.Numerics;
using Game.Gem;
using Game.Handbook;

namespace Game.General;

/// <summary>A card lies face down, shows what it holds, gives it away, and is done.</summary>
public enum ERecruitViewState { start, appear, acquire, complete }

/// <summary>One of the ten cards. Goods rise from it and leave it empty; a general stays until he is won or sent away.</summary>
public sealed class Release_ComponentRecruitView : Release_BaseComponentView
{
    const float APPEAR_TIME = 1, ACQUIRE_TIME = 2, SayTime = 1;
    const string Frame = "border_ty_0008_0";

    /// <summary>Goods of which cards show more of a kind than of a thing.</summary>
    static readonly Dictionary<int, (int Name, string Picture)> s_kinds = new()
    {
        [1000003] = (453, "pic_dj_0001_01"), [1000006] = (454, "pic_dj_0001_02"), [1010101] = (455, "pic_dj_0001_03"), [1030101] = (456, "pic_dj_0001_04"),
        [1040201] = (457, "pic_dj_0001_04"), [1040202] = (457, "pic_dj_0001_04"), [1040203] = (457, "pic_dj_0001_04"),
    };

    public Release_Button btn_turn = null!, btn_advanced_recruit = null!, btn_general_close = null!;
    public Release_Checkbox cb_recruit = null!;
    Release_GameObject go_item = null!, go_general = null!, go_general_loyal = null!, go_general_owner = null!;
    Release_Sprite sp_item_border = null!, sp_item_image = null!, sp_acquire = null!, sp_acquire_icon = null!;
    Release_Sprite sp_general_bg = null!, sp_general_border = null!, sp_general_army_type = null!, sp_general_say = null!, sp_camp = null!;
    Release_Texture sp_general_image = null!;
    Release_Label label_advanced_recruit = null!, lbl_item_name = null!, lbl_acquire = null!;
    Release_Label lbl_general_name = null!, lbl_general_say = null!, lbl_general_owner_name = null!;
    BCProgressBar pb_general_progress = null!;

    public Release_RecruitItemInfoMessageVo? recruitItemInfo;
    public ERecruitViewState eRecruitViewState { get; private set; } = ERecruitViewState.complete;
    float timer, generalSayTimer;

    public ERecruitItemType Kind => (ERecruitItemType)(recruitItemInfo?.itemType ?? 0);
    public bool HoldsGeneral => Kind == ERecruitItemType.general;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        label_advanced_recruit.Text = Text(618);
    }

    // ---- its face ---------------------------------------------------------------------------------------------

    public void Show(Release_RecruitItemInfoMessageVo? card, ERecruitViewState state)
    {
        recruitItemInfo = card;
        UpdateInfo(state);
    }

    public void UpdateInfo(ERecruitViewState state)
    {
        (eRecruitViewState, timer) = (state, 0);
        sp_general_say.SetActive(false);
        go_general_owner.SetActive(false);
        btn_turn.SetActive(!HoldsGeneral);
        HideFace();
        switch (Kind)
        {
            case ERecruitItemType.item: DrawItem(); break;
            case ERecruitItemType.gem: DrawGem(); break;
            case ERecruitItemType.general: DrawRecruit(); break;
            case ERecruitItemType.generalLoyal: DrawLoyal(); break;
        }
        StateUpdate(0);
    }

    void HideFace()
    {
        btn_general_close.SetActive(true);
        go_general_loyal.SetActive(false);
        go_general.SetActive(false);
        pb_general_progress.SetActive(false);
        go_item.SetActive(false);
        sp_acquire.SetActive(false);
    }

    void DrawItem()
    {
        if (Row<Release_ItemConfigVo>(recruitItemInfo!.itemId) is not { } row) return;
        var (name, picture) = s_kinds.TryGetValue(row.id, out var kind) ? (Text(kind.Name), kind.Picture) : (row.nameChinese, row.icon);
        DrawGoods(row.quality, name, picture, row.nameChinese, row.icon);
    }

    void DrawGem()
    {
        if (Row<Release_GemConfigVo>(recruitItemInfo!.itemId) is { } row)
            DrawGoods((int)row.eGemRare, Text(452), "pic_dj_0001_06", row.nameChinese, row.gemicon);
    }

    void DrawGoods(int rarity, string name, string picture, string gain, string icon)
    {
        sp_item_border.SetSpriteName(Frame + rarity);
        lbl_item_name.Text = name;
        sp_item_image.SetSpriteName(picture);
        lbl_acquire.Text = $"{gain} +{recruitItemInfo!.itemNum}";
        sp_acquire_icon.SetSpriteName(icon);
    }

    void DrawRecruit()
    {
        if (Row<Release_LeaderConfigVo>(recruitItemInfo!.itemId) is { } row) DrawGeneral(row, row.nameChinese);
        if (Release_RecruitData.Ins.GetRecruitGeneralInfo(recruitItemInfo.itemId) is not { } record) return;
        pb_general_progress.SetValue(record.Progress);
        if (string.IsNullOrEmpty(record.ownerName)) return;
        go_general_owner.SetActive(true);
        if (record.ownerCamp is >= 1 and <= 3) sp_camp.SetSpriteName("word_ty_0001_0" + record.ownerCamp);
        lbl_general_owner_name.Text = record.ownerName;
    }

    void DrawLoyal()
    {
        if (Row<Release_LeaderConfigVo>(recruitItemInfo!.general?.leaderId ?? 0) is not { } row) return;
        DrawGeneral(row, Text(450) + row.nameChinese);
        lbl_acquire.Text = Text(451) + recruitItemInfo.itemNum;
        sp_acquire_icon.SetSpriteName("pic_dj_0005_01");
    }

    void DrawGeneral(Release_LeaderConfigVo row, string name)
    {
        sp_general_image.ShowPortrait(row);
        sp_general_bg.SetSpriteName(Frame + (int)row.eGeneralRare);
        sp_general_border.SetSpriteColor(Release_Const.GetBorderColor(row.eGeneralRare));
        sp_general_army_type.SetSpriteName(row.armyIcon);
        lbl_general_name.Text = name;
    }

    public void UnloadPortrait() => sp_general_image.ShowPortrait(null);

    // ---- how it goes on ---------------------------------------------------------------------------------------

    public void StateUpdate(float seconds)
    {
        if (recruitItemInfo == null) return;
        if (eRecruitViewState == ERecruitViewState.appear) Appear(seconds);
        if (eRecruitViewState == ERecruitViewState.acquire) Acquire(seconds);
        if (eRecruitViewState == ERecruitViewState.complete) Complete();
    }

    void Appear(float seconds)
    {
        timer += seconds;
        switch (Kind)
        {
            case ERecruitItemType.empty: eRecruitViewState = ERecruitViewState.complete; break;
            case ERecruitItemType.item or ERecruitItemType.gem: ShowFor(go_item, null); break;
            case ERecruitItemType.generalLoyal: ShowFor(go_general, go_general_loyal); break;
            case ERecruitItemType.general when recruitItemInfo!.general == null: eRecruitViewState = ERecruitViewState.complete; break;
            case ERecruitItemType.general: // he has joined already
                Show(null, ERecruitViewState.complete);
                Screen<Release_RecruitMediator>()?.Refresh();
                break;
        }
    }

    /// <summary>Shows a face for a second; then the gain begins to rise.</summary>
    void ShowFor(Release_GameObject face, Release_GameObject? mark)
    {
        var over = timer > APPEAR_TIME;
        face.SetActive(!over);
        mark?.SetActive(!over);
        if (mark != null) btn_general_close.SetActive(over);
        if (over) (eRecruitViewState, timer) = (ERecruitViewState.acquire, 0);
    }

    void Acquire(float seconds)
    {
        timer += seconds;
        sp_acquire.Go.LocalPosition = new(0, timer * 25 - 25, 0);
        sp_acquire.uiSprite.Alpha = 1 - timer / ACQUIRE_TIME;
        sp_acquire.SetActive(true);
        if (timer > ACQUIRE_TIME) eRecruitViewState = ERecruitViewState.complete;
    }

    void Complete()
    {
        timer = 0;
        if (HoldsGeneral)
        {
            go_general.SetActive(true);
            pb_general_progress.SetActive(true);
            return;
        }
        HideFace();
        recruitItemInfo = null;
    }

    // ---- his answer -------------------------------------------------------------------------------------------

    public void GeneralSay(int critMultiple)
    {
        var line = critMultiple switch { 1 => 0, 2 => 1, 5 => 2, 10 => 3, _ => -1 };
        if (line < 0) Log.Error("GeneralSay Error : critMultiple = " + critMultiple);
        generalSayTimer = SayTime;
        lbl_general_say.Text = CurConfigManager.g_Ins.GiftRecruitGeneralSayList.ElementAtOrDefault(Math.Max(line, 0)) ?? "";
        sp_general_say.SetActive(true);
    }

    /// <summary>True once he has just fallen silent.</summary>
    public bool GeneralSayUpdate(float seconds)
    {
        if (generalSayTimer > 0)
        {
            generalSayTimer -= seconds;
            return false;
        }
        if (!sp_general_say.GetActive()) return false;
        sp_general_say.SetActive(false);
        return true;
    }

    public void ShowCoinEffect() => Release_EffectManager.g_Ins.PlayUiEffect("zhaomuguocheng", sp_general_image.Go, sp_general_image.GetWidget(), 0.5f, true);
}

/// <summary>The ten cards in their order, and the texts that go with them.</summary>
public sealed class BRecruitManager : Singleton<BRecruitManager>
{
    const int CardsInRow = 5;

    public readonly List<Release_ComponentRecruitView> recruitViewList = [];
    public Vector2 tipPos;

    static Release_RecruitMediator? Tavern => Screen<Release_RecruitMediator>();
    static int RoleLevel => Role?.level ?? 0;
    static ERecruitType Tab(bool isTavernActive) => isTavernActive ? ERecruitType.tavern : ERecruitType.banquet;

    // ---- all cards --------------------------------------------------------------------------------------------

    public void SetComplete()
    {
        foreach (var view in recruitViewList) view.UpdateInfo(ERecruitViewState.complete);
    }

    public void UnLoadViewTexture()
    {
        foreach (var view in recruitViewList) view.UnloadPortrait();
    }

    public void StateUpdate(float seconds)
    {
        foreach (var view in recruitViewList) view.StateUpdate(seconds);
    }

    /// <summary>The state in which the cards are together.</summary>
    public ERecruitViewState StateUpdate(ERecruitViewState state) =>
        recruitViewList.Find(static view => view.eRecruitViewState is ERecruitViewState.appear or ERecruitViewState.acquire)?.eRecruitViewState
        ?? (recruitViewList.TrueForAll(static view => view.eRecruitViewState == ERecruitViewState.complete) ? ERecruitViewState.complete : state);

    public void GeneralSayUpdate(float seconds)
    {
        foreach (var view in recruitViewList) if (view.GeneralSayUpdate(seconds)) Tavern?.SetGiftRecruit(false);
    }

    public Release_ComponentRecruitView? GetNextStartView() => recruitViewList.Find(static view => view.eRecruitViewState == ERecruitViewState.start);

    public void ShowRecruitInfo(List<Release_RecruitItemInfoMessageVo> cards)
    {
        foreach (var card in cards)
            recruitViewList.ElementAtOrDefault(card.index)?.Show(card, card.isNew ? ERecruitViewState.start : ERecruitViewState.appear);
    }

    // ---- generals who are courted -----------------------------------------------------------------------------

    void Place(Release_RecruitGeneralInfoMessageVo record, bool isTavernActive)
    {
        var card = record.CardOn(Tab(isTavernActive));
        var held = new Release_RecruitItemInfoMessageVo(card, (int)ERecruitItemType.general, record.leaderId, 1, null);
        recruitViewList.ElementAtOrDefault(card)?.Show(held, ERecruitViewState.complete);
    }

    public void RefreshRecruitView(bool isTavernActive)
    {
        if (!Building.Release_BuildingData.Ins.IsPubBuilt()) return;
        foreach (var view in recruitViewList) view.Show(null, ERecruitViewState.complete);
        foreach (var record in Release_RecruitData.Ins.GetRecruitGeneralInfoList()) Place(record, isTavernActive);
    }

    public void UpdateRecruitGeneralInfo(int leaderId, bool isTavernActive)
    {
        if (Release_RecruitData.Ins.GetRecruitGeneralInfo(leaderId) is { } record) Place(record, isTavernActive);
    }

    public void DeleteRecruitGeneralInfo(int leaderId) =>
        recruitViewList.Find(view => view.HoldsGeneral && view.recruitItemInfo!.itemId == leaderId)?.Show(null, ERecruitViewState.complete);

    public void FindFirstGeneral()
    {
        var first = recruitViewList.Find(static view => view.HoldsGeneral);
        foreach (var view in recruitViewList) if (view != first) view.cb_recruit.IsChecked = false;
        if (first != null) first.cb_recruit.IsChecked = true;
    }

    /// <summary>A famous general can be invited to the first card that is free.</summary>
    public void RefreshAdvancedRecruit(bool isTavernActive)
    {
        if (RoleLevel < CurConfigManager.g_Ins.OrangeGeneralOpenLevel) return;
        var free = recruitViewList.Find(static view => !view.HoldsGeneral);
        foreach (var view in recruitViewList) view.btn_advanced_recruit.SetActive(isTavernActive && view == free);
    }

    public List<int> GetRecruitingGeneralTypeList() =>
        [.. recruitViewList.Where(static view => view.HoldsGeneral).Select(static view => view.recruitItemInfo!.itemId / 100).Distinct()];

    // ---- buttons ----------------------------------------------------------------------------------------------

    public void AdvancedRecruitBtnClick(Release_Button source)
    {
        if (recruitViewList.FindIndex(view => view.btn_advanced_recruit == source) is >= 0 and var card)
            Screen<Release_RecruitAdvancedMediator>()?.Show(card);
    }

    public void RenownBtnClick(Release_Button source)
    {
        if (Tavern is { } tavern) tavern.IsFirstOpen = true;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_RECRUIT_RENOWN_RED);
        Screen<Release_RecruitRenownMediator>()?.ShowRenown();
    }

    public void HandbookBtnClick(Release_Button source) => Screen<Release_HandbookMediator>()?.Open();

    // ---- texts ------------------------------------------------------------------------------------------------

    /// <summary>How much more he has been paid, in whole hundreds, over his card.</summary>
    public void ShowInvestAddTips(Release_ComponentRecruitView? card, Release_RecruitGeneralInfoMessageVo? record, int position, float sliderValue)
    {
        if (card == null || record == null) return;
        var amount = record.costCoin - (int)(record.needCoin * sliderValue);
        tipPos = new(position % CardsInRow * 165 - 420, position < CardsInRow ? 59 : -208);
        MediatorMgr.g_Ins.OpenTipsMediator(Text(281, $"{amount / 100}00"), tipPos);
    }

    public string ShowBanquetTimes()
    {
        if (Release_RecruitData.Ins.BanquetsLeft is not { } left) return "";
        return Release_Const.GetColorString($"{left}", left >= 1 ? Release_Const.greenTextColor : Release_Const.redTextColor)
            + Release_Const.GetColorString($"/{Release_RecruitData.BanquetsADay}", "bebeb7");
    }

    /// <summary>How generals are won, and which kind comes next.</summary>
    public string GetOpenGeneralTips()
    {
        var (constants, explain) = (CurConfigManager.g_Ins, CurConfigManager.g_Ins.RecruitExplain);
        if (RoleLevel >= constants.RedGeneralOpenLevel) return explain.Split(';')[0];
        var (next, color, name) = RoleLevel >= constants.OrangeGeneralOpenLevel ? (ERare.hong, "dd3030", 276)
            : RoleLevel >= constants.PurpleGeneralOpenLevel ? (ERare.cheng, "fdc500", 277)
            : RoleLevel >= constants.BlueGeneralOpenLevel ? (ERare.zi, "BC00F2FF", 278)
            : RoleLevel < constants.GreenGeneralOpenLevel ? (ERare.lv, "2af00f", 280) : (ERare.lan, "5EA2FFFF", 279);
        return string.Format(explain, constants.GeneralOpenLevel(next), Release_Const.GetColorString(Text(name), color)).Replace(';', '\n');
    }
}
