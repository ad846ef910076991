using Game.Building;
using Game.Flag;
using Game.General;
using Game.GrainPrinting;
using Game.GrainPrintingShop;
using Game.Guide;
using Game.Levy;
using Game.Strategics;

namespace Game.Else;

public sealed partial class MenuBottomView
{
    Release_Sprite sp_redpoint_btn_general = null!, sp_redpoint_btn_tavern = null!, sp_redpoint_flag = null!, sp_bag_redPoint = null!,
        sp_sacrifice_redPoint = null!, sp_instance_redPoint = null!, sp_grainPrint_redPoint = null!, sp_redpoint_lotto = null!,
        sp_redpoint_btn_assistant = null!, sp_redpoint_mgeneral = null!, sp_redpoint_mflag = null!, sp_m_sacrifice_redPoint = null!;

    public Release_Sprite sp_redpoint_btn_gem = null!, sp_redpoint_btn_equip = null!, sp_redpoint_btn_strategics = null!;

    void Show(Release_Sprite point, bool shown, Release_Button? group = null)
    {
        point.SetActive(shown);
        if (group != null) RefreshMRedPoint(group);
    }

    public void RefreshAllRedPoints()
    {
        RefreshRedPointGeneral();
        RefreshRedPointTavern();
        RefreshRedPointGem();
        RefreshRedPointEquip();
        RefreshRedPointStrategics();
        RefreshSacrificeRedPointShow(Release_Const.ITEM_SACRIFICE_FOOD);
        RefreshLottoRedPoint();
        InitRefreshBagRedPointShow();
        RefreshInstanceRedPointShow();
        RefreshFlagRedPointShow(0);
        UpdateAssistantRedPointShow(0);
        UpdateWheelDisc(0);
    }

    public void RefreshRedPointGeneral() => Show(sp_redpoint_btn_general, Release_GeneralData.Ins.HasRedPoint(), btn_general);
    public void RefreshRedPointTavern() =>
        Show(sp_redpoint_btn_tavern, Release_BuildingData.Ins.IsBuildingBuild(EBuildingType.pub) && Release_RecruitData.Ins.HasRedPoint());
    public void RefreshRedPointGem() => Show(sp_redpoint_btn_gem, Gem.Release_GemData.Ins.HasRedPoint(), btn_general);
    public void RefreshRedPointEquip() => Show(sp_redpoint_btn_equip, Equip.Release_EquipData.Ins.HasRedPoint(), btn_general);
    public void RefreshRedPointStrategics() => Show(sp_redpoint_btn_strategics, Release_StrategicsData.Ins.HasRedPoint(), btn_flag);
    public void RefreshInstanceRedPointShow() =>
        Show(sp_instance_redPoint, Instance.Release_InstanceData.Ins.HasRedPoint() || Arena.Release_ArenaData.Ins.CheckCanOpenBox());
    public void UpdateAssistantRedPointShow(long rewardId) =>
        Show(sp_redpoint_btn_assistant, Assistant.Release_PrivilegeAssistantData.Ins.dicAtkTownRewardType_Vo.Count > 0);

    public void RefreshFlagRedPointShow(int id)
    {
        if (!Menu.isNoOpen) Show(sp_redpoint_flag, Release_FlagData.Ins.IsShowhFlagRedPoint(id), btn_flag);
    }

    public void RefreshSacrificeRedPointShow(int itemId)
    {
        if (itemId is Release_Const.ITEM_SACRIFICE_SLIVER or Release_Const.ITEM_SACRIFICE_FOOD)
            Show(sp_sacrifice_redPoint, Release_SacrificeData.Ins.IsShowSacrificeRedPoint(itemId), btn_sacrifice);
    }

    public void RefreshLottoRedPoint()
    {
        if (!Release_GuideMgr.Ins.isGuideComplete) return;
        Release_GrainPrintShopData.Ins.UpdateLottoRedPoint(out var common, out var advanced);
        RefreshLottoRedPointByState(common, advanced);
    }

    public void RefreshLottoRedPointByState(bool pRedpointCommon, bool pRedpointAdvanced) =>
        Show(sp_redpoint_lotto, pRedpointCommon || pRedpointAdvanced, btn_sacrifice);

    /// <summary>Wheels and seals share a point: either lights it.</summary>
    public void UpdateWheelDisc(int id) =>
        Show(sp_grainPrint_redPoint, Release_GrainPrintingData.Ins.HasRedPoint(0) || Release_GrainPrintingData.Ins.HasRedPoint(1), btn_flag);
    public void UpdateGrainPrints(int id) => UpdateWheelDisc(id);

    // ---- the bag ----------------------------------------------------------------------------------------------

    public void InitRefreshBagRedPointShow()
    {
        var box = Release_ItemData.g_Ins.GetItemList().Find(static item => item is { configVo.eItemTopType: ItemTopType.treasureBox, messageVo.itemNum: > 0 });
        Show(sp_bag_redPoint, box != null);
    }

    /// <summary>A chest to open. When one is gone, others may be left.</summary>
    public void RefreshBagRedPointShow(int itemId)
    {
        if (Release_ItemData.g_Ins.GetItem(itemId) is not { } item) InitRefreshBagRedPointShow();
        else if (item.configVo?.eItemTopType is null or ItemTopType.treasureBox) InitRefreshBagRedPointShow();
    }

    // ---- together ---------------------------------------------------------------------------------------------

    public void UpdateItem(int itemId)
    {
        RefreshSacrificeRedPointShow(itemId);
        RefreshBagRedPointShow(itemId);
        switch (itemId)
        {
            case Release_Const.ITEM_GIFT or Release_Const.ITEM_GIFT_PRECIOUS or Release_Const.ITEM_GRANT_ORANGE or Release_Const.ITEM_GRANT_RED:
                RefreshRedPointGeneral();
                break;
            case Release_Const.ITEM_STRATEGICS_BOOK:
                RefreshRedPointStrategics();
                break;
        }
    }

    /// <summary>A group's own point tells of what is in it.</summary>
    public void RefreshMRedPoint(Release_Button btn)
    {
        if (btn == btn_general) Sum(sp_redpoint_mgeneral, sp_redpoint_btn_general, sp_redpoint_btn_gem, sp_redpoint_btn_equip);
        else if (btn == btn_flag) Sum(sp_redpoint_mflag, sp_redpoint_flag, sp_redpoint_btn_strategics, sp_grainPrint_redPoint);
        else if (btn == btn_sacrifice)
            sp_m_sacrifice_redPoint.SetActive(sp_sacrifice_redPoint.GetActive()
                || sp_redpoint_lotto.GetActive() && MediatorMgr.g_Ins.IsSystemOpen("Release_GrainPrintShopMediator", false));

        static void Sum(Release_Sprite group, params ReadOnlySpan<Release_Sprite> points)
        {
            var any = false;
            foreach (var point in points) any |= point.GetActive();
            group.SetActive(any);
        }
    }

    // ---- doubled rewards --------------------------------------------------------------------------------------

    public void RefreshDoubleActivity(int type, bool open, int insType)
    {
        if (type == Release_MenuMediator.ForgeDiscount) sp_equip_double_activity.SetActive(open);
        if (type != Release_MenuMediator.InstanceDouble) return;
        sp_double_activity_instance.SetActive(open);
        lbl_double_activity_instance.SetActive(open);
        if (!open) return;
        var times = Instance.Release_InstanceData.Ins.GetInstanceResultDoubleDelta(insType, false);
        lbl_double_activity_instance.Text = Release_MenuMediator.Times(times);
    }
}
