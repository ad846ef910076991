namespace Game.Building;

/// <summary>A building of the city. The id is its EBuildingType.</summary>
public sealed class Release_BuildingConfigVo : Release_BaseConfigVo
{
    public string namec = "", icon = "";
    public int level_demand;                                 // of the role
    public string build_level_demand = "";                   // "building|level;building|level"
    public string build_effectc = "";
    public string ext_build_level = "", ext_role_level = ""; // what each extension step asks for: the building's level or else the role's
    public string tech_id = "";                              // the technology that each step grants
    public int priority;

    public Dictionary<int, int> dicBuildingId_Level = [];
    public List<int> extendBuildingLevelList = [], extendPlayerLevelList = [], technologyList = [];

    public string name => namec;
    public string build_effect => build_effectc;

    public override void Init()
    {
        dicBuildingId_Level = Cells.Amounts(build_level_demand).ToMap("前置建筑重复 id： ");
        extendBuildingLevelList = Cells.Ints(ext_build_level);
        extendPlayerLevelList = Cells.Ints(ext_role_level);
        technologyList = Cells.Ints(tech_id);
    }
}

/// <summary>A level of a building.</summary>
public abstract class BBuildingSubConfigVo : Release_BaseConfigVo
{
    public int need_silver;
    public int need_marble; // charged where no silver is
    public int exp;
    public int time;        // seconds
}

/// <summary>Markets and farms.</summary>
public sealed class Release_BuildingMarketFarmConfigVo : BBuildingSubConfigVo
{
    public int market_capacity, farmland_capacity;
    public float market_yield, farmland_yield;
}

public sealed class Release_BuildingPubConfigVo : BBuildingSubConfigVo;

public sealed class Release_BuildingWarehouseConfigVo : BBuildingSubConfigVo
{
    public int grain_capacity, silver_capacity, marble_capacity;
}

public sealed class Release_BuildingInnConfigVo : BBuildingSubConfigVo
{
    public int reward_bonus;
    public int limit;       // trades at a time
}

public sealed class Release_BuildingDepartmentConfigVo : BBuildingSubConfigVo
{
    public float reward_crit_rate1, reward_crit_rate2;
}

public sealed class Release_BuildingBanquetConfigVo : BBuildingSubConfigVo
{
    public int reward_bonus;
}

public sealed class Release_BuildingForgingConfigVo : BBuildingSubConfigVo
{
    public float enhanced_reduction; // the share taken off reinforcement costs
}

public sealed class Release_BuildingFirmConfigVo : BBuildingSubConfigVo
{
    public int reward_bonus;
}

public sealed class Release_BuildingSteleConfigVo : BBuildingSubConfigVo
{
    public int crit_number;
}

public sealed class Release_BuildingArmyConfigVo : BBuildingSubConfigVo
{
    public int book_production; // seconds for a strategy book
    public int capacity;
}

public sealed class Release_BuildingMilitaryConfigVo : BBuildingSubConfigVo
{
    public int technological_point;
}

/// <summary>A technology. The id is its type times 100 plus its level.</summary>
public sealed class Release_BuildingTechnologyConfigVo : BBuildingSubConfigVo
{
    public string namec = "";
    public int type;
    public string effectc = "", value1 = "", value2 = "", icon = "";
    public int cost_point; // 0 for what an extension grants

    public string name => namec;
    public string effect => effectc;
}
