namespace Game.World;

public sealed partial class Release_TownComponent
{
    // icon, name and class
    public Release_Button btn_twon_icon = null!;
    Release_GameObject go_flag = null!, go_sprite_star1 = null!, go_sprite_star2 = null!, go_owncity = null!;
    Release_Sprite sp_city_type_bg = null!, sp_ground_type_icon = null!, sp_capital_remark = null!;
    Release_Label lbl_city_name = null!;
    public Release_Label lbl_town_own_num = null!;
    public Release_Grid grid_remark = null!, grid_tip = null!, grid_btn = null!;

    // its state
    public Release_Sprite sp_state_icon = null!, sp_def_icon = null!, sp_rebel_icon = null!;
    Release_Sprite sp_conquer_state = null!;
    Release_GameObject go_define = null!, go_attack_num = null!;
    Release_Label lbl_attack_num = null!, lbl_atk_num = null!, lbl_def_num = null!, lbl_rebuilding = null!;
    public BCProgressBar pb_rebuild_time = null!;
    public Release_Label lbl_time = null!;

    // country war and alien invasion
    Release_GameObject go_countrywar = null!, go_showeffect = null!, go_alien_invasion_title_effect = null!, go_alien_invasion_town_effect = null!;
    public Release_GameObject go_alien_invasion = null!;
    Release_Button btn_country_war = null!;
    public Release_Button btn_go_battle = null!;
    Release_Label lbl_country_war = null!, lbl_camp_atk1 = null!, lbl_camp_atk2 = null!, lbl_camp_def1 = null!, lbl_camp_def2 = null!;
    Release_Label lbl_prograss_atk = null!, lbl_prograss_def = null!;
    Release_Sprite sp_bg_atk1 = null!, sp_bg_atk2 = null!, sp_bg_def1 = null!, sp_bg_def2 = null!, title_bg = null!;
    Release_Label lbl_title = null!, lbl_go_battle = null!;
    public Release_Label lbl_defense_left_time = null!;

    // rewards, fief, vote, affair and trade
    public Release_Button btn_reward = null!, btn_fief = null!, sp_apply = null!, sp_change = null!;
    public Release_Button btn_vote_icon = null!, btn_affair_event = null!, btn_bussiness = null!;
    Release_Label lbl_reward = null!, lbl_reward_time = null!, lbl_double_activity_reward = null!;
    Release_Sprite sp_double_activity_reward = null!, sp_txt_show = null!, sp_vote = null!, sp_txt_vote = null!;
    Release_GameObject go_get_fief = null!, go_my_own_city = null!, go_my_own_city_effect = null!, go_vote_icon = null!, go_effectAffair_pos = null!;
    public Release_GameObject go_my_city = null!;
    public Release_Label lbl_isCastellan = null!, lbl_Castellan_lv = null!, lbl_apply = null!;
    Release_Label lbl_vote_num = null!, lbl_affair_name = null!, lbl_bussiness_state = null!;
    public Release_Label lbl_affairCountDown_time = null!, lbl_bussiness_time = null!;
    public BCProgressBar pb_affairCountDown_time = null!, pb_bussiness_time = null!;
    public Release_Sprite sp_assistant_icon = null!;
    Release_GameObject go_reward_direct_pos = null!, go_bussiness_direct_pos = null!, go_affair_direct_pos = null!;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_reward.SetActive(false);
    }
}
