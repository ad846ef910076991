using System.Numerics;
using Game.Assistant;
using Game.Equip;

namespace Game.General;

/// <summary>What the general wears, and the suits that it makes.</summary>
public sealed partial class Release_GeneralInfoMediator
{
    readonly List<Release_ComponentGeneralEquipView> equipViewList = [];

    Release_Button btn_equip_suit_quality = null!, btn_equip_suit_reinforce = null!, btn_one_key_equip = null!;
    Release_Label lbl_equip_suit_quality = null!, lbl_equip_suit_reinforce = null!;
    Release_Grid grid_equip = null!;
    Release_EquipSuitConfigVo? curEquipSuitQuality, curEquipSuitReinforce;
    Node? suitQualityEff, suitReinforceEff;

    public Vector2 GetEquipWeaponPos => equipViewList.Find(view => view.eEquipType == EEquipType.wuqi)?.go is { } go ? Guidance.GetGoPos(go) : default;

    void InitEquip()
    {
        foreach (var place in System.Enum.GetValues<EEquipType>().Skip(1))
        {
            if (grid_equip.AddItem<Release_ComponentGeneralEquipView>() is not { } view) continue;
            view.eEquipType = place;
            view.btn_equip.SetClickDelegate(_ => EquipBtnClick(view));
            equipViewList.Add(view);
        }
        grid_equip.Reposition();
        btn_equip_suit_quality.SetClickDelegate(_ => Screen<Release_GeneralEquipSuitQualityMediator>()?.Show(curEquipSuitQuality));
        btn_equip_suit_reinforce.SetClickDelegate(_ => Screen<Release_GeneralEquipSuitReinforceMediator>()?.Show(curEquipSuitReinforce));
        btn_one_key_equip.SetClickDelegate(_ => ArmAtOnce());
    }

    void ForgetEquip()
    {
        equipViewList.Clear();
        (suitQualityEff, suitReinforceEff) = (null, null);
    }

    void UpdateEquipInfo(Release_GeneralVo general)
    {
        for (var i = 0; i < equipViewList.Count; i++)
        {
            var view = equipViewList[i];
            view.curEquipVo = Release_EquipData.Ins.GetEquip(general.messageVo!.equipArr.ElementAtOrDefault(i));
            view.curGeneralVo = general;
            view.UpdateEquipInfo();
        }
        // Dark where it would only say that there is nothing to put on.
        btn_one_key_equip.SetSpriteName(equipViewList.Exists(static view => view.CanImprove) ? "ui_button_red" : "ui_button_red_disabled");
        (curEquipSuitQuality, curEquipSuitReinforce) = (general.GetSuitQuality(), general.GetSuitReinforce());
        ShowSuit(curEquipSuitQuality, lbl_equip_suit_quality, btn_equip_suit_quality, ref suitQualityEff);
        ShowSuit(curEquipSuitReinforce, lbl_equip_suit_reinforce, btn_equip_suit_reinforce, ref suitReinforceEff);
    }

    static void ShowSuit(Release_EquipSuitConfigVo? suit, Release_Label level, Release_Button button, ref Node? glow)
    {
        level.Text = $"{suit?.level ?? 0}";
        if (suit != null) glow ??= Play("wujiang_qianghua", button.Go, button.GetWidget(), 0);
        glow?.SetActive(suit != null);
    }

    void EquipBtnClick(Release_ComponentGeneralEquipView view)
    {
        if (!ReachedLevel(CurConfigManager.g_Ins.EquipOpenPlayerLevel, 393) || Shown?.configVo is not { } row) return;
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickGeneralEquip_Weapon);
        if (view.curEquipVo != null) Screen<Release_EquipInfoMediator>()?.ShowGeneralEquipInfo(curGeneralType, view.curEquipVo);
        else if (Release_EquipData.Ins.IsHadEquipCanDress(curGeneralType, view.eEquipType))
            Screen<Release_GeneralEquipInMediator>()?.ShowEquipList(curGeneralType, view.eEquipType);
        else MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(394), () => GoForging(view.eEquipType, row.job), Text(63));
    }

    void GoForging(EEquipType place, int job) => Screen<Release_EquipMediator>()?.OpenToCreate((int)place, job, MakeWay());

    /// <summary>For the smithy, which would lie below. Who comes back from there finds the same general again.</summary>
    public Action MakeWay()
    {
        var general = curGeneralType;
        var back = StepAsideWithTeam();
        return () =>
        {
            back();
            UpdateGeneralInfo(general);
        };
    }

    void ArmAtOnce()
    {
        if (!ReachedLevel(CurConfigManager.g_Ins.EquipOpenPlayerLevel, 393)) return;
        if (equipViewList.Exists(static view => view.CanImprove)) Generals.SendGeneralEquipsAllIn(curGeneralType);
        else MediatorMgr.g_Ins.OpenTipsMediator(395);
    }

    public void EquipIn(long equipId) => Generals.SendGeneralEquipIn(curGeneralType, equipId);
}
