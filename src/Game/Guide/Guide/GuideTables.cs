using System.Numerics;

namespace Game.Guide;

public enum EGuideViewType { wait, operationGuide, dialogGuide, introduceGuide }

public enum EGuideArrowDirection { finger, top, bottom, left, right }

public enum EGuideStepType
{
    Normal, Battle_AutoCreate, Battle_ClickCreate, Battle_Refresh, Battle_Dispatch, Battle_CheckEnemyCount, Battle_CheckFriendCount,
    Battle_UseTactics, Battle_Award, Battle_PrepareCharge, Battle_Bag_Open, Battle_Bag_Close, Battle_DrinkWine, Battle_Supply, Battle_KillTask,
    Battle_CheckWallHp, Building_Build, Building_Upgrade, Building_SpeedUp, Building_Collect, Building_Check_Mediator_Open, Task_Award,
    General_Award, Direct_Mediator_Open, Check_Mediator_Open, Check_Mediator_Close, Select_Checkbox, Tavern_Recruit, Tavern_Invest,
    GeneralTeam_Change, GeneralInfo_Upgrade, GeneralInfo_Change, Camp_Select, Check_Arena_Enter, Check_Arena_Success, Receive_Arena_Award,
    Cloud_Appear, Cloud_Disappear, Fog_Disappear, Check_Three_Enter, Check_Three_Success, CityWar_Guide, Refresh_ReliefTroops, Check_TroopsCount,
    CancelPause, Check_Upgrade, Defend_Troops, Frineds_Troops, Check_ClickWallRank, Check_CityWar_Success, Dispatch_Task, Click_KS,
    Check_MeritComplete, Check_CityHP, NormalSave, CheckReliefCount, EnemyRetreat, GuideEndAward,
}

/// <summary>Steps of "guide" that do something of their own.</summary>
public enum EGuideSpecialStep
{
    None,
    GuideStart = 2001000,
    Battle_AutoCreate_2001010 = 2001010,
    Battle_Restrain_2001041 = 2001041,
    Battle_Help_2001180 = 2001180,
    Battle_UseSkill_2001210 = 2001210,
    Battle_Help_2001250 = 2001250,
    Battle_BagOpen_2001310 = 2001310,
    Before_OpenCampSelect_2002030 = 2002030,
    TownWarReward_Tip_2002070 = 2002070,
    GetTownWarReward_2002080 = 2002080,
    GetTownWarReward_2002090 = 2002090,
    GetKSReward_2002130 = 2002130,
    Start_Recruit_DongCheng = 2003310,
    General_SelectTeamPage_2003400 = 2003400,
    General_SelectTeamPage_2003430 = 2003430,
    Build_Fram1_2004040 = 2004040,
    OpenWorldAtkTask_9000005 = 9000005,
    OpenWorldTownInfo_9000006 = 9000006,
    OpenGuideEndReward_9000008 = 9000008,
    GuideReward_9000009 = 9000009,
    GuideComplete = 9999999,
}

/// <summary>A step of the new player's tutorial.</summary>
public sealed class Release_GuideConfigVo : Release_BaseConfigVo
{
    public int nextid, step;
    public int restartStep;              // where to go on after a new login, 0 for the next step
    public string restartMediator = "";  // the screens to open again then
    public int pause;
    public int finish;                   // 1: the request that completes the step carries its id
    public string type = "";
    public string taskChinese = "";      // "name;progress"
    public int rewardType;
    public string reward = "";
    public int viewType;
    public string textChinese = "";      // "speaker：text", or lines with a "|" between
    public string icon = "";
    public int arrowdirection, noMask;
    public float X, Y;                   // centre of the highlight
    public int Xscale, Yscale;           // size of the highlight
    public string trigger = "", monsters = "", locals = "", initFocus = "", focus = "";
    public string details1 = "", details2 = "", details3 = "", details4 = "";
    public string mediatorName = "", componentName = "";
    public int skip;
    public string note = "", dubChinese = "";
    public string posTrans = "";         // the control to highlight

    public EGuideStepType eGuideStepType;
    public EGuideViewType eGuideViewType;
    public EGuideArrowDirection eGuideArrowDirection;
    public Vector2 position, size;
    public PosPoint monsterRefreshPoint, initFocusPoint, focusPoint;
    public string speakRoleName = "", speakContent = "", taskName = "", taskProgress = "";

    public string text => textChinese;
    public string task => taskChinese;
    public string GetMediatorName() => "Release_" + mediatorName;

    public override void Init()
    {
        eGuideStepType = System.Enum.Parse<EGuideStepType>(type);
        eGuideViewType = (EGuideViewType)viewType;
        eGuideArrowDirection = (EGuideArrowDirection)arrowdirection;
        position = new(X, Y);
        size = new(Xscale, Yscale);
        monsterRefreshPoint = Focus(locals);
        initFocusPoint = Focus(initFocus);
        focusPoint = Focus(focus);
        var speech = textChinese.Split('：');
        if (speech.Length != 2) speech = textChinese.Split(':');
        if (speech.Length == 2) (speakRoleName, speakContent) = (speech[0], speech[1]);
        if (taskChinese.Split(';') is [var name, var progress]) (taskName, taskProgress) = (name, progress);
    }

    /// <summary>The first parameter, which may differ for each camp.</summary>
    public string GetSpDetails1(int camp)
    {
        var parts = details1.Split(';');
        return parts.Length == 1 ? details1 : camp >= 1 && camp <= parts.Length ? parts[camp - 1] : "";
    }

    static PosPoint Focus(string cell) => cell.Split('_').Length == 2 ? Cells.Point(cell) : PosPoint.Zero;
}

/// <summary>The scene of a tutorial battle.</summary>
public sealed class Release_GuideWarConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", pic = "";
    public int battleFieldId;
    public string atkPoint = "", defPoint = "", monsterPoint = "", guardsPoint = "";
    public int wall, guard_num, people, hp;
    public string random_id = "", monster_num = "", tick = "", guards_id = "", guards_num = "";
    public int wallreward_need;
    public string wallreward_id = "", wallreward_num = "", atkreward_id = "", atkreward_num = "";

    public List<PosPoint> defPointList = [], atkPointList = [], monsterPointList = [];
    public List<int> monsterList = [];

    public string name => nameChinese;

    public override void Init()
    {
        defPointList = Cells.Points(defPoint);
        atkPointList = Cells.Points(atkPoint);
        monsterPointList = Cells.Points(monsterPoint);
        monsterList = [.. Cells.Ints(random_id), GameUtil.IntParse(guards_id.Split('|')[0])];
    }
}
