namespace Game.Fight;

public enum ESkillType { PlayerBase, Active, Passive, NumRow, FlyToPos, Sprint, Combo, Channel = 8, TeleportationToPos }

public enum ESkillTargetCamp { None, Enemy, Friend }

public enum ESkillTargetType { None, HandleObject, HandlePosition, HandleSelf, HandleAllFriend }

public enum ESkillAreaType { Single, SelfCircle, PositionCircle, SelfFaceFan, SelfRectangle, SurroundPositionCircle, Scatter }

/// <summary>A skill. Its action is the row of "action" with the same id.</summary>
public sealed class Release_SkillConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", descChinese = "";
    public int isCommon, skillType;
    public float maxDis;                  // in cells
    public float cd;                      // seconds
    public int targetCamp, targetType, areaType;
    public string areaParm = "";
    public float rate;
    public int missileId;
    public float duration;
    public int buff;                      // what a passive skill puts on its owner
    public string startBuff = "", hitBuff = "", effectSound = "", icon = "", details1 = "", details2 = "";

    public ESkillType eSkillType;
    public ESkillTargetCamp eSkillTargetCamp;
    public ESkillTargetType eSkillTargetType;
    public ESkillAreaType eSkillAreaType;
    public List<float> listAreaParm = [];
    public List<int> listAction = [];
    public List<int> listBuff = [];

    public string name => nameChinese;
    public string desc => descChinese;
    public bool IsCommonSkill => isCommon == 0;

    public override void Init()
    {
        (eSkillType, eSkillTargetCamp) = ((ESkillType)skillType, (ESkillTargetCamp)targetCamp);
        (eSkillTargetType, eSkillAreaType) = ((ESkillTargetType)targetType, (ESkillAreaType)areaType);
        listAreaParm = Cells.Floats(areaParm);
        listAction = [id];
        listBuff = [.. Cells.Ints(startBuff), .. Cells.Ints(hitBuff)];
    }
}

public sealed class Release_ActionConfigVo : Release_BaseConfigVo
{
    public string anim = "";
    public float handTime;      // seconds until the release
    public float breakTime, fadeTime, totalTime;
    public string effectPath = "";
    public int effectBindPoint;

    public EBindPoint eBindPoint;

    public override void Init() => eBindPoint = (EBindPoint)effectBindPoint;
}

public enum EMissileNavType
{
    None, SingleLockParabola, Direct, SingleLockLine, AoeLine, SingleLockLineSwitch, Scatter, SingleLockParabolaTime,
}

public sealed class Release_MissileConfigVo : Release_BaseConfigVo
{
    public int naveType, startBindPoint, targetBindPoint;
    public float startSpeed;
    public float acceleration;     // the flight speed, in world units a second
    public string effectFly = "", effectBlast = "";
    public float effectBlastTime;
    public string se_blast = "";
    public float handTime;         // delay of the direct kind
    public float life = 5;

    public EMissileNavType eMissileNavType;
    public EBindPoint eStartBindPoint, eTargetBindPoint;

    public override void Init() => (eMissileNavType, eStartBindPoint, eTargetBindPoint) =
        ((EMissileNavType)naveType, (EBindPoint)startBindPoint, (EBindPoint)targetBindPoint);
}

public enum EBuffType
{
    None, AddAtk, AddCrit, AddCritDamage, AddDefense, Shield = 15, MaxHpDamage = 25, CurrentHpDamage, Poisoning = 40, Recover,
    StunSim = 1002, StunRepulseSim, SuperArmor = 1005,
}

public enum EBuffLifeType { none, alwas, time, count }

public sealed class Release_BuffConfigVo : Release_BaseConfigVo
{
    public string namec = "";
    public int type;
    public float rate, rateGrow;
    public int lifeType;
    public float lifeTime, lifeTimeGrow;
    public string effectPath = "";
    public int effectBindPoint;
    public float frequency;
    public int condition;
    public string effectSound = "";

    public EBuffType eBuffType;
    public EBuffLifeType eBuffLifeType;
    public EBindPoint eBindPoint;

    public override void Init() => (eBuffType, eBuffLifeType, eBindPoint) = ((EBuffType)type, (EBuffLifeType)lifeType, (EBindPoint)effectBindPoint);
}
