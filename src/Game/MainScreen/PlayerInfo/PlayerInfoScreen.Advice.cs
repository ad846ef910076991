using Game.Fight;
using Game.General;
using Game.World;

namespace Game.Home;

/// <summary>A way to more fighting power: how far the player has gone it, and a button that leads there.</summary>
public sealed class Release_ComponentBattleInfoItem : Release_BaseComponentView
{
    Release_Sprite sp_left_icon = null!;
    Release_Label lbl_player_name = null!, lbl_go = null!, lbl_tip = null!, lbl_pb_num = null!;
    BCProgressBar pb_value = null!;

    public Release_Button btn_go = null!;
    public BattleAddItemType type;

    public override void GetCom() => panel!.Fill(this);

    public void Show(Release_FightingConfigVo row, int reached, int roleLevel)
    {
        lbl_go.Text = roleLevel < row.level ? Text(78, row.level) : Text(17);
        (lbl_player_name.Text, lbl_tip.Text) = (row.nameChinese, row.descChinese);
        sp_left_icon.SetSpriteName(row.icon);
        lbl_pb_num.Text = $"{reached}/{row.denominator}";
        pb_value.SetValue(row.denominator > 0 ? (float)reached / row.denominator : 1);
    }

    public void ControlBtnEnable(bool enable) => btn_go.SetEnable(enable);
}

public sealed partial class Release_PlayerInfoMediator
{
    static bool InBattle => BattleMgr.g_Ins.v_CurSceneType != ESceneType.none;

    /// <summary>A row for each kind; the ids are kind × 100 and a number.</summary>
    void AddAdvice()
    {
        var kinds = (Release_ConfigManager.g_Ins.GetList<Release_FightingConfigVo>()?.LastOrDefault()?.id ?? 0) / 100;
        for (var type = BattleAddItemType.MainManUpLevel; (int)type <= kinds; type++)
        {
            if (spl_battleInfo_items.AddItem<Release_ComponentBattleInfoItem>() is not { } item) return;
            dicBattleInfoItem[item.type = type] = item;
            item.btn_go.SetClickDelegate(_ => Go(item.type));
        }
        spl_battleInfo_items.Reposition(true, false);
    }

    void RefreshAdvice(Release_RoleMessageVo role)
    {
        foreach (var (type, item) in dicBattleInfoItem)
        {
            if (Release_PlayerInfoData.Ins.Advise(type, role.level) is not var (row, reached)) continue;
            item.Show(row, reached, role.level);
            item.ControlBtnEnable(role.level >= row.level && !(type == BattleAddItemType.MainManUpLevel && InBattle));
        }
    }

    void Go(BattleAddItemType type)
    {
        Close();
        var generals = Release_GeneralData.Ins.GetGeneralList();
        switch (type)
        {
            case BattleAddItemType.MainManUpLevel: GoToWar(); break;
            case BattleAddItemType.GeneralRecruit: Release_RecruitMediator.GoToTavern(); break;
            case BattleAddItemType.GeneralAdd: Screen<Release_GeneralTeamMediator>()?.SetCurEFunctionType(true, null); break;
            case BattleAddItemType.Gem: MediatorMgr.g_Ins.OpenScreen("Release_GemMediator"); break;
            case BattleAddItemType.EquipBuild or BattleAddItemType.EquipStrength:
                var worn = generals.Exists(static general => general.messageVo?.equipArr.Any(static equip => equip > 0) == true);
                var trained = type == BattleAddItemType.EquipBuild ? Equip.EFunctionType.StarUp : Equip.EFunctionType.Reinforce;
                Equip.Release_EquipMediator.OpenAt(worn ? trained : Equip.EFunctionType.Create);
                break;
            case BattleAddItemType.GeneralFaith:
                if (generals.TrueForAll(static general => general.messageVo?.loyal >= general.GetMaxLoyal()))
                    MediatorMgr.g_Ins.OpenScreen("Release_HandbookMediator");
                else Screen<Release_GeneralTeamMediator>()?.SetCurEFunctionType(false, null);
                break;
            case BattleAddItemType.WarCraft: MediatorMgr.g_Ins.OpenScreen("Release_StrategicsMediator"); break;
            default: Log.Error("不存在该战斗力提升的item类型"); break;
        }
    }

    /// <summary>Experience comes from fighting: to a town that the nation attacks, or to what could be attacked along the border.</summary>
    static void GoToWar()
    {
        if (InBattle || Screen<Release_WorldMapMediator>() is not { } map) return;
        if (!map.IsOpen) MediatorMgr.g_Ins.OpenWorld();
        if (map.GetNationAttackCityId() is not 0 and var town) map.SetMapPos(town, DirectArrowState.CityDirect);
        else Screen<Release_AtkTaskMediator>()?.OpenUIByState(AtkState.sideState);
    }
}
