using Game.Assistant;
using Game.Guide;
using Game.World;

namespace Game.General;

/// <summary>Troops on their way to a general: how far they are, and the offer to have them here at once.</summary>
public sealed class Release_ComponentGeneralSupplyView : Release_BaseComponentView
{
    const int Offer = 3, FirstTimeFree = 608, NoGrain = 609, MayHurry = 610;
    const int FirstSupply = 8000; // the walkthrough about it

    Release_Button btn_general_supply = null!;
    Release_Sprite sp_general_supply = null!, sp_free = null!;
    BCProgressBar pb_general_supply = null!;
    Release_Label lbl_general_supply = null!;
    Release_GameObject go_general_supply_effect_start = null!, go_general_supply_effect_stop = null!;
    readonly Listeners listeners;

    /// <summary>What is left of the time in which they hurry for nothing.</summary>
    public int interalLeftTime { get; private set; }
    public Action? generalSupplyStartDelegate, generalSupplyCompleteDelegate;

    public Release_ComponentGeneralSupplyView() =>
        listeners = new((EventID.E_GENERAL_SUPPLY_START, _ => UpdateGeneralSupply()), (EventID.E_GENERAL_SUPPLY_END, _ => GeneralSupplyComplete()));

    static Release_GeneralData Generals => Release_GeneralData.Ins;

    /// <summary>The end of the free time, reckoned from the role's first day.</summary>
    public static int FreeSecondsLeft => Role is { } role && CurConfigManager.g_Ins.FreeSupplySeconds is > 0 and var seconds
        ? Release_WorldData.Ins.GetDeltaTime(role.freeSupplementStartTime.AddSeconds(seconds)) : 0;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        sp_free.SetActive(false);
        btn_general_supply.SetClickDelegate(GeneralSupplyBtnClick);
        btn_general_supply.SetClickSound(BSoundConst.ui_btn_click_function);
        Release_EffectManager.g_Ins.PlayUiEffect("bubing", go_general_supply_effect_start.Go, lbl_general_supply.GetWidget(), 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("bubing_01", go_general_supply_effect_stop.Go, lbl_general_supply.GetWidget(), 0, true);
    }

    public void OpenView()
    {
        UpdateGeneralSupply();
        listeners.Listen(true);
    }

    public void CloseView() => listeners.Listen(false);

    public void UpdateGeneralSupply()
    {
        var general = Generals.supplyMessageVo is { } supply ? Generals.GetGeneral(supply.generalType) : null;
        SetActive(general != null);
        if (general?.configVo is not { } row) return;
        sp_general_supply.SetSpriteName(row.Head());
        UpdateData();
        generalSupplyStartDelegate?.Invoke();
    }

    /// <summary>Once a second, while the screen around it is open.</summary>
    public override void UpdateData()
    {
        if (!Generals.isSupplying) return;
        if (Generals.supplyMessageVo is { curLeftTime: > 0 } supply)
        {
            var waits = supply.curLeftTime <= supply.leftTimeLimit;
            go_general_supply_effect_start.SetActive(!waits);
            go_general_supply_effect_stop.SetActive(waits);
            var share = (supply.needTime - supply.curLeftTime) / supply.needTime;
            pb_general_supply.SetValue(share);
            lbl_general_supply.Text = $"{(int)(share * 100)}%{(waits ? Text(MayHurry) : "")}";
        }
        interalLeftTime = FreeSecondsLeft;
        sp_free.SetActive(interalLeftTime > 0);
    }

    void GeneralSupplyComplete()
    {
        SetActive(false);
        Screen<Release_SupplyTipMediator>()?.Close();
        if (generalSupplyCompleteDelegate == null) return;
        generalSupplyCompleteDelegate();
        if (Release_AssistantMgr.g_Ins.curEventID == FirstSupply) Release_AssistantMgr.g_Ins.EndAssistant();
    }

    void GeneralSupplyBtnClick(Release_Button source)
    {
        if (Release_GuideMgr.Ins.isGuideComplete && interalLeftTime >= 1) Screen<Release_SupplyTipMediator>()?.Open();
        else if (Generals.supplyMessageVo is { useGold: true } supply) Ask(Price(supply));
        else MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Text(NoGrain), null);
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickFastBuBing);
    }

    static int Price(Release_GeneralSupplyMessageVo supply) =>
        (int)MathF.Ceiling(supply.AllLeft / CurConfigManager.g_Ins.GeneralSupplyOneGoldSeconds);

    void Ask(int price)
    {
        var offer = Row<Release_TipsConfigVo>(Offer)?.textChinese.Replace("%s", price.ToString());
        if (!Release_GuideMgr.Ins.isGuideComplete) offer += Text(FirstTimeFree);
        MediatorMgr.g_Ins.AskWhile(static () => Generals.isSupplying, () =>
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => EnoughCallBack(price), Release_Const.ITEM_GOLD, price, true, offer ?? ""));
    }

    /// <summary>More troops may have set out while he was asked.</summary>
    void EnoughCallBack(int agreed)
    {
        if (Generals.supplyMessageVo is { } supply && Price(supply) is var price && price > agreed) Ask(price);
        else Generals.SendGeneralGoldSupplement();
    }
}
