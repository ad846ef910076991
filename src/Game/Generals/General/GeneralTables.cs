using Game.Fight;

namespace Game.General;

/// <summary>How the handbook shows a general.</summary>
public enum LeaderHandBookShowType { Hide, Show, ShowOutline }

/// <summary>A general at one step of advancement. The id is the general's type times 100 plus the step.</summary>
public sealed class Release_LeaderConfigVo : CreatureConfigVo
{
    public string headsculpture = "";   // the portrait, without "touxiang_"
    public string pre_type_id = "";     // bonds with other generals
    public int illustrations;
    public string source = "", descChinese = "", skill_descChinese = "";
    public int quality;
    public int propsid, strongCost;     // currency and price of a step
    public int needLevel;               // of the role, for this step
    public int advancedLevel, commander;
    public string armyIcon = "";
    public float skill_add;
    public int camp, tactic_exp;
    public float military, strongRate;
    public string failAddRate = "";
    public float strongMaxRate;
    public int nextId, equipNum;

    public LeaderHandBookShowType leaderShowType;
    public ERare eGeneralRare;
    public int[] fetters = [];

    public string desc => descChinese;
    public string skill_desc => skill_descChinese;

    public override void Init()
    {
        base.Init();
        leaderShowType = (LeaderHandBookShowType)illustrations;
        eGeneralRare = (ERare)quality;
        if (pre_type_id != "") fetters = [.. Cells.AllInts(pre_type_id)];
    }
}
