using Game.Fight;
using Game.General;

namespace Game.Instance;

/// <summary>One way to grow stronger: after a lost fight, or where silver has to be spent.</summary>
public sealed class Release_ComponentInsFailItemView : Release_BaseComponentView
{
    public enum UpPropertyType { GeneralType = 0, StrategicsType = 1, EquipType = 2, GemType = 3, RecruitType = 4 }

    /// <param name="Turn">Turns to the page that is meant, whichever was looked at last: one after a defeat, maybe another to spend silver.</param>
    sealed record Advice(string Icon, int Caption, Func<CurConfigManager, int> Level, string Screen, int LockedTip, Action<bool>? Turn = null);

    static readonly Dictionary<int, Advice> s_advice = new()
    {
        [(int)UpPropertyType.GeneralType] = new("icon_zz_0005_01", 106, static rules => rules.GeneralOpenPlayerLevel, "Release_GeneralTeamMediator", 101,
            static defeat => Screen<Release_GeneralTeamMediator>()?.CheckedPage(defeat && Release_GeneralData.Ins.HasEmptyPlace() ? 2 : 1)),
        [(int)UpPropertyType.StrategicsType] = new("icon_zz_0006_01", 107, static rules => rules.StrategicsOpenPlayerLevel, "Release_StrategicsMediator", 102),
        [(int)UpPropertyType.EquipType] = new("icon_zz_0007_01", 108, static rules => rules.EquipOpenPlayerLevel, "Release_EquipMediator", 103,
            static defeat => Equip.Release_EquipMediator.OpenAt(defeat ? Equip.EFunctionType.Create : Equip.EFunctionType.Reinforce)), // forging takes no silver
        [(int)UpPropertyType.GemType] = new("icon_zz_0008_01", 109, static rules => rules.GemOpenPlayerLevel, "Release_GemMediator", 104),
        [(int)UpPropertyType.RecruitType] = new("icon_zz_0010_01", 110, static rules => rules.TavernOpenPlayerLevel, "Release_RecruitMediator", 105,
            static _ => Screen<Release_RecruitMediator>()?.SetTab(ERecruitType.tavern)),
    };

    public Release_Button btn_item_icon = null!;
    Release_Label lbl_item_num = null!, lbl_itme_unlonck = null!;

    public int curType;
    /// <summary>It stands in the result of a fight, which is left with it.</summary>
    public bool isInsType = true;

    public override void GetCom()
    {
        panel!.Fill(this);
        isInsType = true;
    }

    public void RefreshUI(int type)
    {
        curType = type;
        var level = 0;
        if (s_advice.TryGetValue(type, out var advice))
        {
            btn_item_icon.SetSpriteName(advice.Icon);
            lbl_item_num.Text = Text(advice.Caption);
            level = advice.Level(CurConfigManager.g_Ins);
        }
        var open = Role?.level >= level;
        btn_item_icon.SetEnable(open);
        lbl_itme_unlonck.Text = open ? "" : Text(78, level);
    }

    public void BtnClick(Release_Button? source)
    {
        if (!s_advice.TryGetValue(curType, out var advice)) return;
        if (Role is not { } role || role.level < advice.Level(CurConfigManager.g_Ins))
        {
            MediatorMgr.g_Ins.OpenTipsMediator(Text(advice.LockedTip, advice.Level(CurConfigManager.g_Ins)));
            return;
        }
        if (isInsType && Screen<Release_InstanceBattleResultMediator>() is { } result)
        {
            MediatorMgr.g_Ins.OpenScreen(advice.Screen, result.CloseForAdvice());
            Turn();
            return;
        }
        MediatorMgr.g_Ins.OpenScreen(advice.Screen);
        Turn();
        if (MediatorMgr.g_Ins.GetBaseMediator(advice.Screen) is { isOpen: true }) OpenUI(); // else he has been led to the tavern's lot

        void Turn()
        {
            if (MediatorMgr.g_Ins.IsScreenOpen(advice.Screen)) advice.Turn?.Invoke(isInsType);
        }
    }

    /// <summary>Leaves the fight, so that the screen just opened lies over the map.</summary>
    public void OpenUI()
    {
        Release_BattleData.Ins.IsLightingState = false;
        if (BattleMgr.g_Ins.curSceneState == 3) Release_BattleData.Ins.SendPlayerLeaveSceneReq(0);
        else MediatorMgr.g_Ins.OpenWorld();
    }
}
