using System.Numerics;
using Game.Assistant;
using Game.BattleFlag;
using Game.World;

namespace Game.Fight;

/// <summary>The flags that can be planted here: one for everybody's experience, and each player's own for merit.</summary>
public sealed partial class Release_BattleMediator
{
    const int ExpLevel = 127, MilitaryLevel = 128, WeakTowns = 2704, WeakExplained = 2711, MoreExperience = 5201, MoreMerit = 5202;

    Release_GameObject go_flag = null!;
    Release_Button btn_exp = null!, btn_mil = null!, btn_weak = null!;
    Release_Label lbl_exp_num = null!, lbl_exp_txt = null!, lbl_exp_money_num = null!, lbl_mil_num = null!, lbl_mil_txt = null!, lbl_mil_money_num = null!;
    Release_Sprite sp_exp_money_icon = null!, sp_mil_money_icon = null!;

    static Release_BattleFlagData Flags => Release_BattleFlagData.g_Ins!;

    /// <summary>Where walkthroughs point.</summary>
    public Vector2 BtnExpPos => Guidance.GetGoPos(btn_exp.Go);
    public Vector2 BtnMilPos => Guidance.GetGoPos(btn_mil.Go);

    void InitFlags()
    {
        btn_exp.SetClickDelegate(BtnClickExp);
        btn_mil.SetClickDelegate(BtnClickMil);
        btn_weak.SetClickDelegate(BtnClickWeak);
        Release_EffectManager.g_Ins.PlayUiEffect("ruoguoanniu", btn_weak.Go, btn_weak.GetWidget(), 0, true);
        Wave(lbl_mil_num, btn_mil);
        Wave(lbl_exp_num, btn_exp);

        static void Wave(Release_Label number, Release_Button button)
        {
            if (Release_EffectManager.g_Ins.AddUiEffect("jungongqi", number.Go, button.GetWidget(), false, 0) is { } flag) flag.LocalPosition = new(0, -6, 0);
        }
    }

    // ---- what a button shows ----------------------------------------------------------------------------------

    /// <summary>Also at midnight, when flags are as cheap as the first of a day again.</summary>
    void RefreshFlags()
    {
        RefreshExpFlag(Battle.curSceneId);
        RefreshMilitalyFlag(Battle.curSceneId);
    }

    public void RefreshExpFlag(int sceneid)
    {
        if (!isInit) return;
        CheckOpenLevel();
        if (sceneid == Battle.curSceneId)
            ShowFlag(Flags.GetExpFlag(sceneid)?.exp, Release_Const.ITEM_EXP_FLAG, lbl_exp_num, lbl_exp_txt, sp_exp_money_icon, lbl_exp_money_num);
    }

    public void RefreshMilitalyFlag(int sceneid)
    {
        if (!isInit) return;
        CheckOpenMilitalyFalgLevel();
        if (sceneid != Battle.curSceneId || Role is not { } role) return;
        var gathered = Flags.GetMilitiaryFlag(sceneid, role.roleid)?.militiary;
        ShowFlag(gathered, Release_Const.ITEM_MILITALY_FLAG, lbl_mil_num, lbl_mil_txt, sp_mil_money_icon, lbl_mil_money_num);
    }

    /// <summary>What the planted flag has gathered and its time; or that the player has one; or its price.</summary>
    void ShowFlag(int? gathered, int item, Release_Label num, Release_Label txt, Release_Sprite money, Release_Label price)
    {
        var owned = Release_ItemData.g_Ins.GetItemCount(item) > 0;
        num.SetActive(gathered != null);
        txt.SetActive(gathered != null || owned);
        money.SetActive(gathered == null && !owned);
        if (gathered is { } amount)
        {
            num.Text = amount == 0 ? "" : amount.ToString();
            txt.SetColor(Release_Const.whiteTextColor);
        }
        else if (owned)
        {
            txt.Text = Text(347);
            txt.SetColor(Release_Const.greenTextColor);
        }
        else price.Text = RefreshFlagUI(item).ToString();
    }

    void RefreshExpCountDownTime()
    {
        if (Flags.GetExpFlag(Battle.curSceneId) is { } flag) lbl_exp_txt.Text = Clock(flag.endTime);
    }

    void RefreshMilitalyFlagCountDownTime()
    {
        if (Role is { } role && Flags.GetMilitiaryFlag(Battle.curSceneId, role.roleid) is { } flag)
            lbl_mil_txt.Text = Clock(flag.endTime);
    }

    // ---- planting ---------------------------------------------------------------------------------------------

    public void BtnClickExp(Release_Button source)
    {
        Data.IsLightingState = false;
        if (Flags.GetExpFlag(Battle.curSceneId) == null) Plant(Release_Const.ITEM_EXP_FLAG, 330, ExpFlagEnoughCallBack);
        else MediatorMgr.g_Ins.OpenTipsMediator(MoreExperience);
        Guidance.CheckAssistantStep(AssistantStepTypes.ExperienceFlag);
    }

    public void BtnClickMil(Release_Button source)
    {
        if (Role is { } role && Flags.GetMilitiaryFlag(Battle.curSceneId, role.roleid) != null) MediatorMgr.g_Ins.OpenTipsMediator(MoreMerit);
        else if (Role != null)
        {
            Data.IsLightingState = false;
            Plant(Release_Const.ITEM_MILITALY_FLAG, 329, UseMilitaryFlagEnoughCallBack);
        }
        Guidance.CheckAssistantStep(AssistantStepTypes.MilitaryFlag);
    }

    void Plant(int item, int question, Action plant)
    {
        if (Release_ItemData.g_Ins.GetItemCount(item) > 0)
        {
            plant();
            return;
        }
        var price = RefreshFlagUI(item);
        Ask(() => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(plant, Release_Const.ITEM_GOLD, price, true, Text(question, price), Text(63), consumeTipId: 1));
    }

    /// <summary>What the next flag of a kind costs today.</summary>
    public int RefreshFlagUI(int itemId) => Data.GetConsumeNumByItemID(itemId);

    void ExpFlagEnoughCallBack() => Flags.SendUseExpFlagReq(Battle.curSceneId);
    void UseMilitaryFlagEnoughCallBack() => Flags.SendUseMilitaryFlagReq(Battle.curSceneId);

    // ---- levels and possessions -------------------------------------------------------------------------------

    void OnUpdateRoleLevel()
    {
        CheckOpenLevel();
        CheckOpenMilitalyFalgLevel();
    }

    void CheckOpenLevel()
    {
        ShowFromLevel(btn_exp, ExpLevel);
        RefreshAutoDispatchOpen();
    }

    void CheckOpenMilitalyFalgLevel() => ShowFromLevel(btn_mil, MilitaryLevel);

    static void ShowFromLevel(Release_Button button, int constant)
    {
        if (Row<Release_CurConfigConfigVo>(constant) is not { } row) return;
        button.SetActive(Role?.level >= GameUtil.IntParse(row.parameter));
    }

    void OnUpdateItem()
    {
        var item = Release_ItemData.g_Ins.GetTempItemID();
        UpdateExpItem(item);
        UpdateMilitalyFlagItem(item);
        UpdateSpecialItem(item);
        battleItemView.UpdateItem(item);
    }

    void UpdateExpItem(int itemId)
    {
        if (itemId == Release_Const.ITEM_EXP_FLAG && Release_ItemData.g_Ins.GetItemCount(itemId) > 0) RefreshExpFlag(Battle.curSceneId);
    }

    void UpdateMilitalyFlagItem(int itemId)
    {
        if (itemId == Release_Const.ITEM_MILITALY_FLAG && Release_ItemData.g_Ins.GetItemCount(itemId) > 0) RefreshMilitalyFlag(Battle.curSceneId);
    }

    // ---- the weak ---------------------------------------------------------------------------------------------

    /// <summary>A camp with few towns left fights harder for them.</summary>
    void RefreshWeakBuffState()
    {
        if (Row<Release_CurConfigConfigVo>(WeakTowns) is not { } row || Role is not { } role) return;
        var isWeak = Release_WorldData.Ins.GetTownListByCamp(role.camp).Count <= GameUtil.IntParse(row.parameter);
        btn_weak.SetActive(isWeak && Battle.v_CurSceneType == ESceneType.town);
    }

    public void BtnClickWeak(Release_Button source)
    {
        if (Row<Release_CurConfigConfigVo>(WeakExplained) is { } row)
            MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Release_Language.AddLineBreak(row.parameter), null, Text(1), Text(1074));
    }
}
