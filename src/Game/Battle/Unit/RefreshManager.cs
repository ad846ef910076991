using Game.World;

namespace Game.Fight;

/// <summary>Brings the units that the server announces onto the field, each once.</summary>
public sealed class RefreshManager : Singleton<RefreshManager>
{
    const int InvadersDye = 4;

    readonly HashSet<long> m_CreateRole = [], m_Gone = [];

    public void Clear()
    {
        m_CreateRole.Clear();
        m_Gone.Clear();
    }

    public void Update(float deltaTime) { }

    /// <summary>A unit left before it was there; it must not appear any more.</summary>
    public void Forbid(long id) => m_Gone.Add(id);

    public bool IsWanted(long id) => !m_Gone.Contains(id);

    public void RefreshCreature(Release_SpriteMessageVo vo)
    {
        if (!IsWanted(vo.id) || !m_CreateRole.Add(vo.id)) return;
        switch (vo.eBattleCamp)
        {
            case EBattleCamp.monster_help_def or EBattleCamp.monster_help_atk:
                GameFactory.Ins.CreateMonster(vo.spriteId, vo.eBattleCamp, vo.id, m => InitCreature(m, vo), vo.location);
                break;
            case EBattleCamp.monster_guard:
                GameFactory.Ins.CreateMonster(vo.spriteId, vo.eBattleCamp, vo.id, m => InitCreature(m, vo), 0);
                break;
            case EBattleCamp.wall:
                if (GameFactory.Ins.CreateCityWall(vo.spriteId, EBattleCamp.wall, vo.id) is { } wall) InitCreatureWall(wall, vo);
                break;
            case EBattleCamp.player_atk or EBattleCamp.player_def or EBattleCamp.player_guard:
                GameFactory.Ins.CreateLeader(vo.spriteId, vo.eBattleCamp, vo.id, l => InitCreature(l, vo));
                break;
        }
    }

    public void InitCreature(Creature c, Release_SpriteMessageVo vo)
    {
        (c.location, c.eGroupCamp, c.eNationCamp, c.roleId) = (vo.location, vo.eGroupCamp, (ENationCamp)vo.camp, vo.roleid);
        if (c.tf?.GetComponent<Puppet>() is { } puppet)
            puppet.Dye = Creature.IsAlien(c.creatureConfigVo) ? InvadersDye : GameFactory.ShownCamp(vo.camp, BattleMgr.g_Ins.IsFriend(vo.eGroupCamp));
        c.creatureInfo.SetFightRole(vo);
        c.InitAttribute(vo.hp, Math.Max(vo.hp, vo.countHp)); // he may have been hurt before somebody came to look
        c.spriteID = vo.spriteId;
        GameFactory.Ins.CreateSpriteAndFlag(c, vo);
        c.bornPoint = vo.curPoint;
        ANavigationUtil.SetPosition(c, vo.curPoint);
        if (SceneEntity.IsTower(c.mon_type)) c.Position += new System.Numerics.Vector3(0, 0.15f, 0);
    }

    public void InitCreatureWall(CityWall c, Release_SpriteMessageVo vo)
    {
        (c.eGroupCamp, c.eNationCamp, c.spriteID) = (vo.eGroupCamp, (ENationCamp)vo.camp, vo.spriteId);
        c.InitGroup();
        Log.Info($"初始化城墙血量： \t{vo.hp}\t{vo.countHp}\t{GetWallHpDelta()}\t{c.cityWallConfigVo?.id}");
        c.InitAttribute(vo.hp, vo.countHp);
        if (vo.eGroupCamp is EGroupCamp.attack or EGroupCamp.def) BattleMgr.g_Ins.InitWall(c);
    }

    /// <summary>How many times its health an invaded town's wall has.</summary>
    public int GetWallHpDelta()
    {
        if (BattleMgr.g_Ins.curCityWarType != ECityWarType.AlienInvasion) return 1;
        if (Release_WorldData.Ins.GetCountryDefConfigByTownVo(BattleMgr.g_Ins.curSceneId) is { } row) return (int)row.wallhp;
        Log.Error("初始化异族城墙血量出错");
        return 1;
    }
}
