/// <summary>Names of the music and of the effects that code plays.</summary>
public static class BSoundConst
{
    public const int BGM_ZHANDOU_COUNT = 3;

    public const string bgm_denglu = "denglu";
    public const string bgm_shijie = "shijie";
    public const string bgm_zhucheng = "zhucheng";
    public const string bgm_zhandou1 = "zhandou1";
    public const string bgm_zhandou2 = "zhandou2";
    public const string bgm_zhandou3 = "zhandou3";

    public static string GetFightBgm() => RandomUtil.RandomInt(BGM_ZHANDOU_COUNT) switch { 0 => bgm_zhandou1, 1 => bgm_zhandou2, _ => bgm_zhandou3 };

    public const string ui_btn_click_common = "ui_dianji1";
    public const string ui_btn_click_function = "ui_dianji2";
    public const string ui_building_collect_food = "ui_liangcao";
    public const string ui_sacrifice_collect_food = "ui_liangcao";
    public const string ui_building_collect_silver = "ui_yinbi";
    public const string ui_sacrifice_collect_silver = "ui_yinbi";
    public const string ui_building_build_start = "ui_jianzaokaishi";
    public const string ui_fief_build_start = "ui_jianzaokaishi";
    public const string ui_building_speed_up = "ui_jianzaojiasu";
    public const string ui_building_build_complete = "ui_jianzaojieshu";
    public const string ui_item_get = "ui_huodewupin";
    public const string ui_huodewupin = "ui_huodewupin";
    public const string ui_gem_lv_up_success = "ui_baoshishengji";
    public const string ui_strategics_epiphany = "ui_baoshishengji";
    public const string ui_gem_lv_up_failed = "ui_baoshiposui";
    public const string ui_strategics_btn_click = "ui_bingshu";
    public const string ui_strategics_lv_up = "ui_bingfashengji";
    public const string ui_general_lv_up_success = "ui_wujiangjinjie";
    public const string ui_general_lv_up_failed = "ui_wujiangshibai";
    public const string ui_general_loyal_up = "ui_wujiangzhongcheng";
    public const string ui_equip_create = "ui_zhuangbeiduanzao";
    public const string ui_equip_reinforce_success = "ui_zhuangbeichenggong";
    public const string ui_equip_reinforce_failed = "ui_zhuangbeishibai";
    public const string ui_equip_star_up = "ui_zhuangbeishengxing";
    public const string ui_recruit_appear = "ui_zhaomu";
    public const string ui_recruit_general_invest = "ui_zhaomutouzi";
    public const string ui_recruit_general_get = "ui_zhaomuchenggong";
    public const string ui_open_treasure_box = "ui_baoxiang";
    public const string ui_shijietishi = "ui_shijietishi";
    public const string ui_zhandouchengchi = "ui_zhandouchengchi";
    public const string ui_battle_skill = "ui_xiangyingzhanfa";
    public const string ui_battle_win = "ui_win";
    public const string ui_battle_lose = "ui_lose";
    public const string ui_battle_enter = "ui_onbattle";
    public const string ui_battle_qibing = "ui_onbattle_qibing";
    public const string ui_battle_bugong = "ui_onbattle_bugong";
    public const string ui_battle_zhuangchengche = "ui_onbattle_zhuangchengche";

    /// <summary>What is loaded before the game starts, so that the first play doesn't wait.</summary>
    public static readonly string[] Preloaded =
    [
        "atk_baiyugongbing", "atk_bubing", "atk_dachuibing", "atk_dadunbing", "atk_gaojizhuangchengche", "atk_gongbing",
        "atk_huixuanbiaobing", "atk_jufubing", "atk_nuche", "atk_qibing", "atk_shemaobing", "atk_toushiche", "atk_wudoubing",
        "atk_wuji", "atk_xiangbing", "atk_yinqiangbing", "atk_zhimaobing", "atk_zhongnubing", "atk_zhongqibing",
        "atk_zhuangchengche", "chongfeng", "chongfeng_jisha", "fangwei", "qishe", "qishe_huoshi", "shandian", "ui_baoshiposui",
        "ui_baoshishengji", "ui_baoxiang", "ui_bingfashengji", "ui_bingshu", "ui_dianji1", "ui_dianji2", "ui_huodewupin",
        "ui_jianzaojiasu", "ui_jianzaojieshu", "ui_jianzaokaishi", "ui_liangcao", "ui_lose", "ui_onbattle", "ui_onbattle_bugong",
        "ui_onbattle_qibing", "ui_onbattle_zhuangchengche", "ui_shijietishi", "ui_win", "ui_wujiangjinjie", "ui_wujiangshibai",
        "ui_wujiangzhongcheng", "ui_xiangyingzhanfa", "ui_yinbi", "ui_zhaomu", "ui_zhaomuchenggong", "ui_zhaomutouzi",
        "ui_zhuangbeichenggong", "ui_zhuangbeiduanzao", "ui_zhuangbeishengxing", "ui_zhuangbeishibai",
    ];
}
