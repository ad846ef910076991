namespace Game.Fight;

public enum ESpriteState { normal, dead = 5, retreat = 7 }

public enum EHurtType { normal, miss = 2, kill, crit, bleed, recover = 7, regeneration, parry, thorns }

/// <summary>What a player does in a scene.</summary>
public enum EBattleState { none, wait, battle, watch }

// ---- the running fight ----------------------------------------------------------------------------------------

/// <summary>A unit as the server sees it.</summary>
public sealed class Release_SpriteMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public long roleid;
    [AMessageMember(3)] public int hp;
    [AMessageMember(4)] public int x;
    [AMessageMember(5)] public int y;
    [AMessageMember(6)] public int battleCamp;
    /// <summary>The row of the leader, monster or wall.</summary>
    [AMessageMember(7)] public int spriteId;
    [AMessageMember(8)] public int camp;
    [AMessageMember(9)] public int spriteState;
    /// <summary>Cells a second.</summary>
    [AMessageMember(10)] public float speed;
    [AMessageMember(11)] public int countHp;
    /// <summary>The next cell; (0, 0) when the unit stands.</summary>
    [AMessageMember(12)] public int x2;
    [AMessageMember(13)] public int y2;
    [AMessageMember(14)] public int gemId;
    [AMessageMember(15)] public int groupCamp;
    [AMessageMember(16)] public int location;
    [AMessageMember(50)] public Release_SkillAttackMessageVo? skillAttack;
    [AMessageMember(51)] public List<int> addBuffs = [];
    [AMessageMember(52)] public List<int> removeBuffs = [];

    public PosPoint curPoint => new(x, y);
    public PosPoint nextPoint => new(x2, y2);
    public ESpriteState GetSpriteState => (ESpriteState)spriteState;
    public EBattleCamp eBattleCamp => (EBattleCamp)battleCamp;
    public EGroupCamp eGroupCamp => (EGroupCamp)groupCamp;

    public override string ToString() => $"id {id} skillAttack {skillAttack}";
}

public sealed class Release_SkillAttackMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long attacker;
    [AMessageMember(2)] public int skillId;
    [AMessageMember(3)] public int type;
    [AMessageMember(4)] public List<Release_SkillHurtMessageVo> hurtList = [];
    [AMessageMember(5)] public long attackId;

    public override string ToString() => $"attacker {attacker} skillId {skillId} type {type}\n{string.Concat(hurtList)}";
}

public sealed class Release_SkillHurtMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long targetBid;
    [AMessageMember(2)] public int damage;
    [AMessageMember(3)] public int hurtType;
    [AMessageMember(4)] public int hurtNum;

    public override string ToString() => damage + " ";
}

/// <summary>What happened in a scene since the last one.</summary>
public sealed class Release_SceneSyncNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public List<Release_SpriteMessageVo> enterList = [];
    [AMessageMember(3)] public List<Release_SpriteMessageVo> leaveList = [];
    [AMessageMember(4)] public List<Release_SpriteMessageVo> moveList = [];
    [AMessageMember(5)] public List<Release_SkillAttackMessageVo> startAttackList = [];
    [AMessageMember(6)] public List<Release_SkillAttackMessageVo> endAttackList = [];
    /// <summary>The first that this client gets of the scene.</summary>
    [AMessageMember(7)] public bool isFirst;
    /// <summary>Hurts that come without an attack.</summary>
    [AMessageMember(8)] public List<Release_SkillHurtMessageVo> hurtList = [];
}

// ---- who takes part -------------------------------------------------------------------------------------------

public sealed class Release_FightRoleMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public string rolename = "";
    [AMessageMember(3)] public int level;
    [AMessageMember(4)] public int imageId;
    /// <summary>His side, an <see cref="EGroupCamp"/>.</summary>
    [AMessageMember(5)] public int battleCamp;
    [AMessageMember(6)] public int state;
    /// <summary>The place of his flag in the scene's list of points; below 0 he has none.</summary>
    [AMessageMember(7)] public int location;
    [AMessageMember(8)] public int strategicsFlagLevel;
    [AMessageMember(9)] public int groupCamp;
    [AMessageMember(10)] public int sceneID;
    [AMessageMember(11)] public bool auto;
    /// <summary>The camp from which he comes; allies fight on one side.</summary>
    [AMessageMember(12)] public int camp;

    public EGroupCamp eGroupCamp => (EGroupCamp)battleCamp;
}

public sealed class Release_PushFightRoleListMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public List<Release_FightRoleMessageVo> fightRoles = [];
}

public sealed class Release_PushFightRoleMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public Release_FightRoleMessageVo? fightRole;
}

// ---- the state of the battle ----------------------------------------------------------------------------------

/// <summary>The next reinforcements.</summary>
public sealed class Release_FightMonsterRefreshMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    /// <summary>A monster's row, or the type of a general when <see cref="type"/> isn't 0.</summary>
    [AMessageMember(2)] public int monsterId;
    [AMessageMember(3)] public int num;
    [AMessageMember(4)] public DateTime startTime;
    [AMessageMember(5)] public DateTime endTime;
    [AMessageMember(6)] public int type;
    [AMessageMember(7)] public int location;
    [AMessageMember(8)] public int people;
}

public sealed class Release_FightMonsterTacticsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public DateTime startTime;
    [AMessageMember(3)] public DateTime endTime;
}

public sealed class Release_FightRoleLeaveMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public long leaveRoleId;
    /// <summary>Seconds until his troops leave; -1 when they leave now.</summary>
    [AMessageMember(3)] public int LeaveLastTime;
    /// <summary>0 his generals, else his guards.</summary>
    [AMessageMember(4)] public int leaveType;

    public float timer;
}

public sealed class Release_FightRoleAngerMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public int anger;
    [AMessageMember(3)] public int needAnger;
}

/// <summary>The commands that each general has left, both lists in the same order.</summary>
public sealed class Release_FightGeneralsCommanderMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public List<int> generalTypes = [];
    [AMessageMember(3)] public List<int> generalCommands = [];
}

/// <summary>What the player is in a scene.</summary>
public sealed class Release_FightInfoWatchMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public int state;
    [AMessageMember(3)] public int camp;
    [AMessageMember(4)] public int waits;
    [AMessageMember(5)] public int selfMaxNum;
}

/// <summary>The player's share in the damage to the wall.</summary>
public sealed class Release_AtkCityInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public int atkCityRanking;
    [AMessageMember(3)] public int atkCityHurtPoint;
    [AMessageMember(4)] public int nextAwardId;
    [AMessageMember(5)] public int rewardProgress;
    [AMessageMember(6)] public int rewardMaxProgress;
}

public sealed class Release_FightOverNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
}

public sealed class Release_PlayerDispatchTipMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int lastTime;
}

public sealed class Release_UseItemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public string msg = "";
}

// ---- what the player asks for ---------------------------------------------------------------------------------

public sealed class Release_PlayerEnterSceneReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int sceneId;
    /// <summary>1 with his troops, 2 as an onlooker.</summary>
    [AMessageMember(2)] public int type;
}

public sealed class Release_PlayerEnterSceneRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
}

/// <summary>The client has loaded the scene.</summary>
public sealed class Release_PlayerEnterSceneOKReqVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int sceneId;
}

public sealed class Release_PlayerEnterSceneOKRespVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
}

public sealed class Release_PlayerLeaveSceneReqSendVo : Release_BaseSendVo
{
    /// <summary>0 an onlooker goes, 1 the troops are ordered back, 2 they are back at once for gold.</summary>
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int sceneId;
}

public sealed class Release_PlayerLeaveSceneRespMessageVo : Release_BaseMessageVo;

public sealed class Release_PlayerAutoDispatchSendVo : Release_BaseSendVo
{
    /// <summary>0 switches it on, 1 off.</summary>
    [AMessageMember(1)] public int type;
}

public sealed class Release_PlayerAutoDispatchMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
}

public sealed class Release_PlayerDispatchReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int generalType;
}

public sealed class Release_PlayerDispatchRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int generalType;
}

public sealed class Release_PlayerFightHelperSendVo : Release_BaseSendVo;

public sealed class Release_PlayerFightHelperMessageVo : Release_BaseMessageVo;

public sealed class Release_PlayerTacticsReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
}

public sealed class Release_PlayerTacticsRespMessageVo : Release_BaseMessageVo;

public sealed class Release_PlayerFightItemReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int itemId;
    [AMessageMember(2)] public int location;
}

public sealed class Release_PlayerFightItemRespMessageVo : Release_BaseMessageVo;

public sealed class Release_ReciveAtkCityRankAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int sceneId;
}

public sealed class Release_ReciveAtkCityRankAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_AtkCityInfoMessageVo? aci;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}
