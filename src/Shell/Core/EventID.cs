/// <summary>Events of the <see cref="EventMgr"/>, by hundreds per area.</summary>
public static class EventID
{
    // resource check
    public const int E_RES_CHECK_HOST_ERROR = 20005;
    public const int E_RES_CHECK_CLIENT_VER_UPDATE = 20006;
    public const int E_RES_CHECK_APP_ERROR = 20007;

    // screens opening and closing
    public const int E_WIN_OPEN = 20100;
    public const int E_WIN_CLOSE = 20101;

    // resource bar, loading, waiting
    public const int E_WIN_RESOURCES_SHOW = 20301;
    public const int E_WIN_RESOURCES_HIDE = 20302;
    public const int E_PROGRESS_SHOW = 20303;
    public const int E_SHOW_WAIT = 20304;
    public const int E_HIDE_WAIT = 20305;

    // month card
    public const int E_UPDATE_MONTHC_ARD = 20400;

    // role and team power
    public const int E_ROLE_LEVEL_CHANGE = 20500;
    public const int E_UPDATE_ROLE = 20501;
    public const int E_UPDATE_ROLE_LEVEL = 20502;
    public const int E_UPDATE_TEAM_FIGHTING = 20503;

    // login records, server list
    public const int E_BTN_CLEAR_RECORD = 20601;
    public const int E_BTN_LOING_RECORD = 20602;
    public const int E_BTN_GUSET_CLEAR_RECORD = 20603;
    public const int E_UPDATE_ALL_SERVERS = 20604;

    // camera of the first login
    public const int E_FIRST_LOGIN_START = 20701;
    public const int E_FIRST_LOGIN_END = 20702;

    // generals
    public const int E_GENERAL_SUPPLY_START = 20801;
    public const int E_GENERAL_SUPPLY_END = 20802;
    public const int E_GENERAL_LINEUP_FIGHT_SHOW = 20803;
    public const int E_GENERAL_LINEUP_FIGHT_HIDE = 20804;
    public const int E_UPDATE_TEAM = 20805;
    public const int E_UPDATE_GENERAL_LIST = 20806;
    public const int E_ADD_GENERAL = 20807;
    public const int E_UPDATE_GENERAL = 20808;
    public const int E_DELETE_GENERAL = 20809;
    public const int E_ROBBED_GENERAL = 20810;

    // military tasks
    public const int E_UPDATE_MILITARY_TASKLIST_UI = 20901;

    // minors' play time
    public const int E_INDULGE_NOTIFY = 21001;

    // battle wall
    public const int E_BATTLE_INIT_WALL = 21101;

    // world map buttons and red points
    public const int E_WORLD_HIDE_BTN_CONTAIN = 21201;
    public const int E_WORLD_SHOW_BTN_CONTAIN = 21202;
    public const int E_WORLD_UPDATE_GUARD_RED_POINT = 21203;
    public const int E_WORLD_UPDATE_CONQUER_RED_POINT = 21204;

    // recruiting
    public const int E_UPDATE_RECRUIT_GENERAL_INFO = 21301;
    public const int E_DEL_RECRUIT_GENERAL_INFO = 21302;
    public const int E_UPDATE_RECRUIT_RENOWN = 21303;
    public const int E_UPDATE_RECRUIT_RENOWN_RED = 21304;

    // handbook
    public const int E_UPDATE_HANDBOOK_AWARD = 21401;

    // items
    public const int E_UPDATE_ITEM = 21501;

    // equipment
    public const int E_UPDATE_EQUIP = 21601;

    // activities
    public const int E_UPDATE_DOUBLE_ACTIVITY = 21701;
    public const int E_UPDATE_ACCUMULATE_ACTIVITY_TASK = 21702;
    public const int E_UPDATE_REPEAT_TOP_UP_ACTIVITY = 21703;
    public const int E_UPDATE_KEEP_ACTIVITY_TASK = 21704;
    public const int E_UPDATE_SHOP_ACTIVITY_TASK = 21705;
    public const int E_UPDATE_SEVEN_DAY_ACTIVITY = 21706;
    public const int E_UPDATE_SEVEN_DAY_ACTIVITY_CONFIG = 21707;
    public const int E_UPDATE_GROWTH_FUND_ACTIVITY = 21708;
    public const int E_UPDATE_LIMIT_TIME_GIFT_BAG = 21709;
    public const int E_UPDATE_LEVEL_GIFT_BAG = 21710;
    public const int E_UPDATE_FIGHT_GIFT_BAG = 21711;
    public const int E_UPDATE_ACITITY_NEW_SERVER = 21713;

    // activity ranking
    public const int E_UPDATE_ACTIVITY_MY_RANK = 21801;

    // vitality
    public const int E_UPDATE_WEEK_VITALITY = 21901;
    public const int E_UPDATE_VITALITY_ID = 21902;

    // instances and arena
    public const int E_UPDATE_INSTANCE_TYPE = 22001;
    public const int E_ARENA_UPDATE_RED_POINT = 22002;
    public const int E_UPDATE_THREE_KINDOMS_WAR_NUM = 22003;

    // army flag activity
    public const int E_UPDATE_ARMY_FLAG_ACTIVITY_ITEM = 22101;

    // sign-in
    public const int E_UPDATE_SIGN = 22201;

    // menu activity icons
    public const int E_UPDATE_MENU_ACTIVITY_ICON = 22301;

    // army salary
    public const int E_UPDATE_ARMY_SALARY = 22401;

    // ranked arena, prestige shop
    public const int E_UPDATE_AREANPVP_RANK_PLAYER = 22501;
    public const int E_UPDATE_AREANPVP_REPORT_LIST = 22502;
    public const int E_PRESTIGE_ITEM_INFO_CHANGE = 22503;

    // shop
    public const int E_REFRESH_STORE = 22601;
}
