using System.Globalization;
using Game.Arena;
using Game.General;

namespace Game.Home;

public enum PlayerInfoToggleType { None = 0, PlayerInfo = 1, BattleAdd = 2, SystemSet = 3 }

/// <summary>The player's own window: what he is and owns, how to become stronger, sound and confirmations.</summary>
public sealed partial class Release_PlayerInfoMediator : Release_BaseMediator
{
    const int FirstStage = 501001;

    static readonly (string Label, int Text, string After)[] s_captions =
    [
        ("lbl_playerInfo", 1106, ""), ("lbl_battleAdd", 1107, ""), ("lbl_systemSet", 1108, ""), ("lbl_lookReport", 1119, ""),
        ("lbl_reLogin", 1120, ""), ("lbl_role_title", 1109, ""), ("lbl_role_levelTitle", 166, ":"), ("lbl_add_title", 1028, ""),
        ("lbl_exp_title", 258, ":"), ("lbl_office_title", 167, ":"), ("lbl_define_title", 1029, ""), ("lbl_Resource_title", 1110, ""),
        ("lbl_arena_levelTitle", 1111, ""), ("lbl_cur_result_tip", 1112, ""), ("lbl_Arena_title", 1092, ""), ("lbl_cur_resultTip", 1642, ""),
        ("lbl_music_title", 1113, ""), ("lbl_bg_music", 1114, ""), ("lbl_bg_effect", 1115, ""), ("lbl_consume_tip", 1116, ""),
        ("lbl_buildCD", 1117, ""), ("lbl_otherConsume", 1118, ""),
    ];

    Release_Button btn_close = null!, btn_playerInfo = null!, btn_battleAdd = null!, btn_systemSet = null!, btn_lookReport = null!, btn_reLogin = null!;
    Release_Sprite sp_select_playerinfo = null!, sp_select_battleAdd = null!,
        sp_select_systemSet = null!, sp_player_icon = null!, sp_camp_icon = null!, sp_vip_iconbg = null!;
    Release_GameObject go_playerAndBattleInfo = null!, go_playerInfo = null!, go_battleInfo = null!, go_systemSet = null!;
    Release_Label lbl_title = null!, lbl_battleCapability = null!, lbl_player_name = null!, lbl_vip_level = null!,
        lbl_world_level = null!, lbl_world_level_exp_buff = null!, lbl_role_level = null!, lbl_add_num = null!, lbl_define = null!,
        lbl_office = null!, lbl_exp_value = null!, lbl_coin_num = null!, lbl_food_num = null!, lbl_marble_num = null!,
        lbl_gold_num = null!, lbl_arena_levelName = null!, lbl_cur_result = null!, lbl_cur_resultTip = null!;
    BCProgressBar pr_exp_hp = null!, pb_coin = null!, pb_food = null!, pb_marble = null!;
    Release_ScrollPanel spl_battleInfo_items = null!;
    Release_Grid gr_grid = null!;

    readonly Dictionary<BattleAddItemType, Release_ComponentBattleInfoItem> dicBattleInfoItem = [];
    PlayerInfoToggleType curClickRemark;

    public Release_PlayerInfoMediator() => Hear(
        (EventID.E_UPDATE_ROLE, _ => RefreshRole()), (EventID.E_UPDATE_TEAM_FIGHTING, _ => RefreshRole()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        InitSettings();
        btn_lookReport.SetClickDelegate(static _ => Release_LoginData.g_Ins.ShowNotices());
        btn_reLogin.SetClickDelegate(static _ => ResInitMgr.g_Ins.RestartToStart());
        btn_close.SetClickDelegate(Close);
        Com<Release_Button>("btn_vip_level").SetClickDelegate(_ =>
        {
            Close(); // it would lie above them
            Screen<Recharge.Release_RechargeMediator>()?.OpenUIByType(Recharge.RechargeTabType.Privilege, Open);
        });
        btn_playerInfo.SetClickDelegate(_ => RefreshUI(PlayerInfoToggleType.PlayerInfo));
        btn_battleAdd.SetClickDelegate(_ => RefreshUI(PlayerInfoToggleType.BattleAdd));
        btn_systemSet.SetClickDelegate(_ => RefreshUI(PlayerInfoToggleType.SystemSet));
        AddAdvice();
        foreach (var (label, text, after) in s_captions) Com<Release_Label>(label).Text = Text(text) + after;
        var released = AppSetting.v_PackageName == AppSetting.ReleasePackage;
        btn_lookReport.SetActive(!released);
        sp_vip_iconbg.SetActive(!released && !AppSetting.v_IsCloseRecharge);
        gr_grid.Reposition();
    }

    protected override void FirstOpen() => Release_PlayerInfoData.Ins.InitDicDateFromConfig();

    public override void Open()
    {
        base.Open();
        RefreshUI(PlayerInfoToggleType.PlayerInfo);
        RefreshConsumeCboxState();
        RefreshResources();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        curClickRemark = PlayerInfoToggleType.None;
    }

    protected override void Destory()
    {
        base.Destory();
        dicBattleInfoItem.Clear();
    }

    // ---- tabs -------------------------------------------------------------------------------------------------

    public void RefreshUI(PlayerInfoToggleType tab)
    {
        if (curClickRemark == tab) return;
        curClickRemark = tab;
        var (info, advice, settings) = (tab == PlayerInfoToggleType.PlayerInfo, tab == PlayerInfoToggleType.BattleAdd, tab == PlayerInfoToggleType.SystemSet);
        lbl_title.Text = Text(139 + (int)tab);
        sp_select_playerinfo.SetActive(info);
        sp_select_battleAdd.SetActive(advice);
        sp_select_systemSet.SetActive(settings);
        go_playerAndBattleInfo.SetActive(!settings);
        go_playerInfo.SetActive(info);
        go_battleInfo.SetActive(advice);
        go_systemSet.SetActive(settings);
        if (settings || Role is not { } role) return;
        RefreshCard(role);
        if (info)
        {
            RefreshInfo(role);
            return;
        }
        RefreshAdvice(role);
        spl_battleInfo_items.dragOffset = default;
    }

    void RefreshRole()
    {
        RefreshResources();
        if (!isInit || Role is not { } role) return;
        RefreshCard(role);
        RefreshInfo(role);
        if (curClickRemark == PlayerInfoToggleType.BattleAdd) RefreshAdvice(role);
    }

    void RefreshCard(Release_RoleMessageVo role)
    {
        sp_camp_icon.SetSpriteName("word_ty_0001_0" + role.camp);
        sp_player_icon.SetSpriteName("pic_rwyh_0001_0" + role.imageId);
        lbl_battleCapability.Text = Text(3031) + Release_GeneralData.Ins.GetTeamGeneral().Sum(static general => general?.GetFighting() ?? 0);
        lbl_vip_level.Text = role.vipLevel.ToString();
        lbl_player_name.Text = role.rolename;
    }

    void RefreshInfo(Release_RoleMessageVo role)
    {
        lbl_world_level_exp_buff.Text = role.WorldLevelBonus + "%";
        lbl_world_level.Text = role.worldLevel.ToString();
        lbl_role_level.Text = role.level.ToString();
        lbl_office.Text = Text(role.officialPosition is >= 1 and <= 5 ? 142 + role.officialPosition : 148);
        if (Row<Release_PlayersLevelConfigVo>(role.level) is { } row)
        {
            (lbl_add_num.Text, lbl_define.Text) = (row.atk.ToString(), row.def.ToString());
            var next = Row<Release_PlayersLevelConfigVo>(role.level + 1);
            lbl_exp_value.Text = next == null ? Text(312) : $"{role.exp}/{next.exp}";
            pr_exp_hp.SetValue(next is { exp: > 0 } ? (float)role.exp / next.exp : 1);
        }
        var rate = role.expRate * 100;
        lbl_cur_result.Text = rate.ToString("G7", CultureInfo.InvariantCulture) + "%";
        lbl_cur_result.Color = lbl_cur_resultTip.Color = rate >= 100 ? Release_Const.greenTextColor : Release_Const.redTextColor;
        if (NextStage(role.lastUnlockMainTaskId) is { } stage) lbl_arena_levelName.Text = stage;
    }

    static string? NextStage(int cleared)
    {
        if (cleared == 0) return Stage(FirstStage)?.nameChinese;
        if (Stage(cleared) is not { } last) return null;
        return last.nextid == 0 ? Text(124) : Stage(last.nextid)?.nameChinese;

        static Release_InstanceMainTaskConfigVo? Stage(int id) => Row<Release_InstanceMainTaskConfigVo>(id);
    }

    void RefreshResources()
    {
        if (!isInit || Role is not { } role) return;
        Show(pb_coin, lbl_coin_num, role.coin, role.silver_capacity);
        Show(pb_food, lbl_food_num, role.food, role.grain_capacity);
        Show(pb_marble, lbl_marble_num, role.marble, role.marble_capacity);
        lbl_gold_num.Text = role.gold.ToString();

        static void Show(BCProgressBar bar, Release_Label label, int amount, int capacity)
        {
            bar.SetValue(capacity > 0 ? (float)amount / capacity : 1);
            label.Text = $"{amount}/{capacity}";
        }
    }
}
