using System.Numerics;

namespace Game.Assistant;

/// <summary>Features, as rows of "system_open".</summary>
public enum SysOpenType
{
    exp_flag = 30001, build_build, fief, vitality, military_flag, general_pos5, gem, intance_exp, equip, attack_army, strike_armyCity,
    genaral_loyal, ingot_recruit, general_loot, strategies, genaral_wuLian, expedition, fief_product2, fief_product3, build_build3,
    red_seal, guard, orange_bind, red_bind, levy_silver, levy_food,
    battle_sys = 30050, general_white = 30053, military_pledge, sevenday_sign, achieve, post_build, flag, threeWar, fetter, wenyin,
    friends = 30065, assistent = 30070, Arena,
}

/// <summary>A feature and the level that opens it.</summary>
public sealed class Release_SystemOpenConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public string describeChinese = "";
    public string level_unlock = "";        // the level, or the world level and the level with a "|" between
    public int level_pre;                   // from this level on the feature is announced
    public string id_pre = "";              // the features shown as coming next
    public string describe_preChinese = ""; // the line of a coming feature: {0} its name, {1} its level
    public string icon = "";
    public int move_type;                   // where the icon may fly: 1 world or city, 2 city, 3 world
    public int guideid;                     // the walkthrough that follows the notice
    public int face;                        // 1 when there is a notice

    public int[]? LevelUnLock;
    public int[]? IdPreview;

    public string name => nameChinese;
    public string describe => describeChinese;
    public string describe_pre => describe_preChinese;

    public override void Init()
    {
        if (level_unlock != "") LevelUnLock = [.. Cells.AllInts(level_unlock, '|')];
        if (id_pre != "") IdPreview = [.. Cells.AllInts(id_pre)];
    }
}

/// <summary>A line of the assistant's function page.</summary>
public sealed class Release_SysUnLockConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public string describeChinese = "";
    public int level_unlock;
    public int level_yl;             // from this level until the unlock the top menu previews the feature
    public string icon = "";
    public int sort;
    public int jump;                 // 0 without a go button
    public string mediatorname = ""; // where the go button leads
    public float icon_size;

    public float[] iconScale = [];

    public bool IsAnnounced => Login.Release_RoleData.Ins.curLevel is var level && level_yl <= level && level < level_unlock;

    public string name => nameChinese;
    public string describe => describeChinese;
    public string GetMediatorName => mediatorname;

    public override void Init() => iconScale = [icon_size, icon_size, icon_size];
}

/// <summary>A line of the assistant's open-day page.</summary>
public sealed class Release_SysOpenDayConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public string describeChinese = "";
    public int openday;              // 1 is the day the server opened
    public string icon = "";
    public int sort;
    public int jump;                 // 0 without a go button
    public float icon_size;
    public string text = "";
    public string mediatorname = ""; // the screen of the go button
    public int openlevel;            // the role level that the go button asks for

    public float[] iconScale = [];

    public string name => nameChinese;
    public string describe => describeChinese;
    public string GetMediatorName => mediatorname;

    public override void Init() => iconScale = [icon_size, icon_size, icon_size];
}

/// <summary>A walkthrough: lists with an entry for each step, "|" between them.</summary>
public sealed class Release_GuideStepConfigVo : Release_BaseConfigVo
{
    public string uitype = "", arrowdirection = "";
    public string txtChinese = "";      // "text&other text"
    public string id2 = "";             // what each step waits for
    public string fingerdirection = ""; // side of the finger's text: 1 above, 2 below, 3 left, 4 right
    public string framedirection = "";  // side of the pointer of a text tip
    public string coordinate = "";      // where a text tip stands

    public List<int> guideTypes = [], guideDirections = [], guideSteps = [], fingerDirections = [];
    public string[] guideContents = [], coordinates = [];

    public string txt => txtChinese;

    public override void Init()
    {
        guideTypes = Cells.AllInts(uitype, '|');
        guideDirections = Cells.AllInts(arrowdirection, '|');
        guideContents = txtChinese.Split('|');
        guideSteps = Cells.AllInts(id2, '|');
        fingerDirections = Cells.AllInts(fingerdirection, '|');
        coordinates = coordinate.Split('|');
    }

    public int GetDialogTipDire(int step) => Cells.AllInts(framedirection, '|').ElementAtOrDefault(step);

    public Vector2 GetDialogTipPos(int step) => coordinates.ElementAtOrDefault(step)?.Split('_') is [var x, var y]
        ? new(GameUtil.IntParse(x), GameUtil.IntParse(y)) : default;
}

/// <summary>The size of the highlight of a kind of step.</summary>
public sealed class Release_AssistantStepConfigVo : Release_BaseConfigVo
{
    public string region_size = "";

    public Vector2 center_size = Vector2.One;

    public override void Init()
    {
        if (region_size.Split('_') is [var w, var h]) center_size = new(GameUtil.IntParse(w), GameUtil.IntParse(h));
    }
}

/// <summary>A walkthrough in the assistant's catalogue.</summary>
public sealed class Release_AssistantConfigVo : Release_BaseConfigVo
{
    public string namec = "", describec = "", describec1 = "", icon = "", groupid = "", level = "";
    public int guideid, id2;

    public List<int> limitLevels = [];

    public string name => namec;
    public string describe => describec;

    public override void Init() => limitLevels = Cells.AllInts(level, '|');
}
