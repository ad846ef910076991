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
    Release_Label lbl_country_war = null!, lbl_camp_atk1 = null!, lbl_camp_atk2 = null!, lbl_camp_def1 = null!, lbl_camp_def2 = null!, lbl_prograss_atk = null!, lbl_prograss_def = null!;
    Release_Sprite sp_bg_atk1 = null!, sp_bg_atk2 = null!, sp_bg_def1 = null!, sp_bg_def2 = null!, title_bg = null!;
    Release_Label lbl_title = null!, lbl_go_battle = null!;
    public Release_Label lbl_defense_left_time = null!;

    // rewards, fief, vote, affair and trade
    public Release_Button btn_reward = null!, btn_fief = null!, sp_apply = null!, sp_change = null!, btn_vote_icon = null!, btn_affair_event = null!, btn_bussiness = null!;
    Release_Label lbl_reward = null!, lbl_reward_time = null!, lbl_double_activity_reward = null!;
    Release_Sprite sp_double_activity_reward = null!, sp_txt_show = null!, sp_vote = null!, sp_txt_vote = null!;
    Release_GameObject go_get_fief = null!, go_my_own_city = null!, go_my_own_city_effect = null!, go_vote_icon = null!, go_effectAffair_pos = null!;
    public Release_GameObject go_my_city = null!;
    public Release_Label lbl_isCastellan = null!, lbl_Castellan_lv = null!;
    Release_Label lbl_vote_num = null!, lbl_affair_name = null!, lbl_bussiness_state = null!;
    public Release_Label lbl_affairCountDown_time = null!, lbl_bussiness_time = null!;
    public BCProgressBar pb_affairCountDown_time = null!, pb_bussiness_time = null!;
    public Release_Sprite sp_assistant_icon = null!;
    Release_GameObject go_reward_direct_pos = null!, go_bussiness_direct_pos = null!, go_affair_direct_pos = null!;

    public override void GetCom()
    {
        btn_twon_icon = Com<Release_Button>("btn_twon_icon");
        go_flag = Com<Release_GameObject>("go_flag");
        go_sprite_star1 = Com<Release_GameObject>("go_sprite_star1");
        go_sprite_star2 = Com<Release_GameObject>("go_sprite_star2");
        go_owncity = Com<Release_GameObject>("go_owncity");
        sp_city_type_bg = Com<Release_Sprite>("sp_city_type_bg");
        sp_ground_type_icon = Com<Release_Sprite>("sp_ground_type_icon");
        sp_capital_remark = Com<Release_Sprite>("sp_capital_remark");
        lbl_city_name = Com<Release_Label>("lbl_city_name");
        lbl_town_own_num = Com<Release_Label>("lbl_town_own_num");
        grid_remark = Com<Release_Grid>("grid_remark");
        grid_tip = Com<Release_Grid>("grid_tip");
        grid_btn = Com<Release_Grid>("grid_btn");
        sp_state_icon = Com<Release_Sprite>("sp_state_icon");
        sp_def_icon = Com<Release_Sprite>("sp_def_icon");
        sp_rebel_icon = Com<Release_Sprite>("sp_rebel_icon");
        sp_conquer_state = Com<Release_Sprite>("sp_conquer_state");
        go_define = Com<Release_GameObject>("go_define");
        go_attack_num = Com<Release_GameObject>("go_attack_num");
        lbl_attack_num = Com<Release_Label>("lbl_attack_num");
        lbl_atk_num = Com<Release_Label>("lbl_atk_num");
        lbl_def_num = Com<Release_Label>("lbl_def_num");
        lbl_rebuilding = Com<Release_Label>("lbl_rebuilding");
        pb_rebuild_time = Com<BCProgressBar>("pb_rebuild_time");
        lbl_time = Com<Release_Label>("lbl_time");
        go_countrywar = Com<Release_GameObject>("go_countrywar");
        go_showeffect = Com<Release_GameObject>("go_showeffect");
        go_alien_invasion_title_effect = Com<Release_GameObject>("go_alien_invasion_title_effect");
        go_alien_invasion_town_effect = Com<Release_GameObject>("go_alien_invasion_town_effect");
        go_alien_invasion = Com<Release_GameObject>("go_alien_invasion");
        btn_country_war = Com<Release_Button>("btn_country_war");
        btn_go_battle = Com<Release_Button>("btn_go_battle");
        lbl_country_war = Com<Release_Label>("lbl_country_war");
        lbl_camp_atk1 = Com<Release_Label>("lbl_camp_atk1");
        lbl_camp_atk2 = Com<Release_Label>("lbl_camp_atk2");
        lbl_camp_def1 = Com<Release_Label>("lbl_camp_def1");
        lbl_camp_def2 = Com<Release_Label>("lbl_camp_def2");
        lbl_prograss_atk = Com<Release_Label>("lbl_prograss_atk");
        lbl_prograss_def = Com<Release_Label>("lbl_prograss_def");
        sp_bg_atk1 = Com<Release_Sprite>("sp_bg_atk1");
        sp_bg_atk2 = Com<Release_Sprite>("sp_bg_atk2");
        sp_bg_def1 = Com<Release_Sprite>("sp_bg_def1");
        sp_bg_def2 = Com<Release_Sprite>("sp_bg_def2");
        title_bg = Com<Release_Sprite>("title_bg");
        lbl_title = Com<Release_Label>("lbl_title");
        lbl_go_battle = Com<Release_Label>("lbl_go_battle");
        lbl_defense_left_time = Com<Release_Label>("lbl_defense_left_time");
        btn_reward = Com<Release_Button>("btn_reward");
        btn_fief = Com<Release_Button>("btn_fief");
        sp_apply = Com<Release_Button>("sp_apply");
        sp_change = Com<Release_Button>("sp_change");
        btn_vote_icon = Com<Release_Button>("btn_vote_icon");
        btn_affair_event = Com<Release_Button>("btn_affair_event");
        btn_bussiness = Com<Release_Button>("btn_bussiness");
        lbl_reward = Com<Release_Label>("lbl_reward");
        lbl_reward_time = Com<Release_Label>("lbl_reward_time");
        lbl_double_activity_reward = Com<Release_Label>("lbl_double_activity_reward");
        sp_double_activity_reward = Com<Release_Sprite>("sp_double_activity_reward");
        sp_txt_show = Com<Release_Sprite>("sp_txt_show");
        sp_vote = Com<Release_Sprite>("sp_vote");
        sp_txt_vote = Com<Release_Sprite>("sp_txt_vote");
        go_get_fief = Com<Release_GameObject>("go_get_fief");
        go_my_own_city = Com<Release_GameObject>("go_my_own_city");
        go_my_own_city_effect = Com<Release_GameObject>("go_my_own_city_effect");
        go_vote_icon = Com<Release_GameObject>("go_vote_icon");
        go_effectAffair_pos = Com<Release_GameObject>("go_effectAffair_pos");
        go_my_city = Com<Release_GameObject>("go_my_city");
        lbl_isCastellan = Com<Release_Label>("lbl_isCastellan");
        lbl_Castellan_lv = Com<Release_Label>("lbl_Castellan_lv");
        lbl_vote_num = Com<Release_Label>("lbl_vote_num");
        lbl_affair_name = Com<Release_Label>("lbl_affair_name");
        lbl_bussiness_state = Com<Release_Label>("lbl_bussiness_state");
        lbl_affairCountDown_time = Com<Release_Label>("lbl_affairCountDown_time");
        lbl_bussiness_time = Com<Release_Label>("lbl_bussiness_time");
        pb_affairCountDown_time = Com<BCProgressBar>("pb_affairCountDown_time");
        pb_bussiness_time = Com<BCProgressBar>("pb_bussiness_time");
        sp_assistant_icon = Com<Release_Sprite>("sp_assistant_icon");
        go_reward_direct_pos = Com<Release_GameObject>("go_reward_direct_pos");
        go_bussiness_direct_pos = Com<Release_GameObject>("go_bussiness_direct_pos");
        go_affair_direct_pos = Com<Release_GameObject>("go_affair_direct_pos");
        btn_reward.SetActive(false);
    }
}
