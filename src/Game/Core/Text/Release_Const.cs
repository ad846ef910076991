/// <summary>Fixed ids, measures and colours that the features share.</summary>
public static partial class Release_Const
{
    public const int ITEM_GOLD = 1000001;
    public const int ITEM_COIN = 1000002;
    public const int ITEM_FOOD = 1000003;
    public const int ITEM_MARBLE = 1000004;
    public const int ITEM_IRON = 1000005;
    public const int ITEM_EXPERIENCE = 1000006;
    public const int ITEM_EXPLOIT = 1000007;
    public const int ITEM_VIP_EXP = 1000008;
    public const int ITEM_ORIGIN_STONE_COMMON = 1000010;
    public const int ITEM_ORIGIN_STONE_ADVANCED = 1000011;

    public const int ITEM_WINE = 1010101;
    public const int ITEM_LIGHNING = 1010201;

    public const int ITEM_TJ = 1020401;
    public const int ITEM_QC = 1020402;
    public const int ITEM_SY = 1020403;
    public const int ITEM_HY = 1020404;
    public const int ITEM_QS = 1020405;

    public const int ITEM_STRATEGICS_BOOK = 1030101;
    public const int ITEM_GIFT = 1030201;
    public const int ITEM_GIFT_PRECIOUS = 1030202;
    public const int ITEM_MILITALY_FLAG = 1030301;
    public const int ITEM_EXP_FLAG = 1030302;
    public const int ITEM_SACRIFICE_SLIVER = 1030401;
    public const int ITEM_SACRIFICE_FOOD = 1030402;
    public const int ITEM_ACCELERATE_HAMMER = 1030501;
    public const int IN_ITEM_ACCELERATE_HAMMER = 1030502;
    public const int HIGH_ITEM_ACCELERATE_HAMMER = 1030503;

    public const int ITEM_FORGING_HAMMER = 1040101;
    public const int ITEM_FORGING_HAMMER_ADVANCED = 1040102;
    public const int ITEM_EQUIP_MATERIAL_01 = 1040201;
    public const int ITEM_EQUIP_MATERIAL_02 = 1040202;
    public const int ITEM_EQUIP_MATERIAL_03 = 1040203;

    public const int ITEM_GRANT_ORANGE = 1050101;
    public const int ITEM_GRANT_RED = 1050102;

    public const int ITEM_CARD = 1070101;
    public const int ITEM_WINE_CUB = 1070102;
    public const int ITEM_BOOK = 1070103;
    public const int ITEM_GEM_SWORD = 1070104;

    public const int ITEM_GOLD_FRAGMENT = 1080001;
    public const int ITEM_WOOD_FRAGMENT = 1080002;
    public const int ITEM_WATER_FRAGMENT = 1080003;
    public const int ITEM_FIRE_FRAGMENT = 1080004;
    public const int ITEM_SOIL_FRAGMENT = 1080005;
    public const int ITEM_TIGER = 1080101;

    public const int CHANGE_NAME_CARD = 1090101;

    public const int ITEM_TSPL = 1100101;
    public const int ITEM_QXJL = 1100202;
    public const int ITEM_SDJL = 1100203;
    public const int ITEM_CJJL = 1100204;

    public const int VIP_LEVEL = 1900008;

    public const int ITEM_YUAN_JUN = 9000001;
    public const int ITEM_WALL_HP = 9000002;

    public const string star = "*";
    public const string atlas = "atlas/";
    public const string DefaultGemIcon = "icon_dj_0000_01";
    public const string MONEY_NAME = "元宝";

    /// <summary>The value of a record's operate member that deletes the record.</summary>
    public const int OperateDelete = 1;

    public const float DEFAULT_ANIMATOR_SPEED = 0.375f;
    public const float BUILDING_MAP_SCALE_NEAR = 0.75f, BUILDING_MAP_SCALE_FAR = 0.35f;

    // battle units: distances in map units, times in seconds, angles in degrees
    public const float nextDis = 1, purseMaxDis = 999;
    public const float DeadAnimatorTime = 3, BodyDisappearTime = 2;
    public static readonly System.Numerics.Vector3 DEFAULT_BATTLE_ENTITY_ROTATION = new(0, -135, 0);
}
