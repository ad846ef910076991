namespace Game.Fight;

/// <summary>What every unit of the battlefield has.</summary>
public abstract class CreatureConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int job;               // the army type
    public string res = "";       // the model
    public string tactics = "";   // further skills
    public int skillId;
    public int hp, atk, def;
    public float size;
    public int mon_type;          // 11 and 17 are towers
    public string dead_effect = "";
    public float bodyRadius, bodyHeight = 2, moveSpeed;

    public EArmyType eArmyType;
    public List<int> listSkill = [];

    public string name => nameChinese;

    public override void Init()
    {
        eArmyType = (EArmyType)job;
        listSkill = [skillId];
        if (tactics != "") listSkill.AddRange(Cells.AllInts(tactics));
        if (id is >= 51200000 and <= 51299999 && job == 1) listSkill.Add(5018);
    }

    public override string ToString() => $" id {id}name {nameChinese}";
}

public enum EAggressivity { None, active }

public sealed class Release_MonsterConfigVo : CreatureConfigVo
{
    public string hit_effect = "", descChinese = "";
    public int mapId;
    public string icon = "";
    public int elite;

    public EAggressivity eAggressivity = EAggressivity.active;

    public string desc => descChinese;
}

public sealed class Release_CityWallConfigVo : CreatureConfigVo
{
    public override void Init()
    {
        base.Init();
        eArmyType = EArmyType.chengqiang;
    }
}

/// <summary>A random wave.</summary>
public sealed class Release_MonsterRandomConfigVo : Release_BaseConfigVo
{
    public int random_diff, random_type, level;
    public string random_id = "", random_num = "", desc = "";

    /// <param name="kind">1 the garrison, 2 reinforcements.</param>
    public static int IdOf(int star, int towntap, bool revolts, int kind, int cityLevel) =>
        (((star + 1) * 10 + (revolts ? 4 : towntap switch { 4 => 1, 3 => 2, _ => 3 })) * 10 + kind) * 1000 + cityLevel;
}
