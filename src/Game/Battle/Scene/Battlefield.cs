using Game.BattleFlag;

namespace Game.Fight;

/// <summary>Everything that lives in the battle scene, stepped once a frame: units by the server's ids, all else by ids of its own.</summary>
public sealed class Battlefield : OneInstanceID
{
    public static readonly Battlefield Ins = new();

    readonly Dictionary<long, SceneEntity> dicId_SceneEntity = [], dicId_Creature = [];
    readonly List<long> listRemove = [];
    readonly List<Creature> listByJob = [], result = [];
    readonly CommandGroup m_GroupSyncSkill = new();
    Node? m_Root;

    public Node? v_Cache { get; private set; }
    public Node? v_TransPlayer { get; private set; }
    public Node? v_TransMonster { get; private set; }
    public Node? v_TransCityWall { get; private set; }
    public Node? v_TransPositionFlag { get; private set; }
    public Node? v_TransWallEffectDefult { get; private set; }
    public Node? v_TransWallEffectCountryWarAtk { get; private set; }

    public CommandGroup v_GroupSyncSkill => m_GroupSyncSkill;

    /// <summary>The scene is loaded and plays. Until then units that come, units that go and direct hurts wait; moves and attacks are lost.</summary>
    public bool v_Init { get; private set; }

    /// <summary>Counts the scenes. What takes time compares it before it acts, so that nothing of an old scene reaches the next.</summary>
    public int Entry { get; private set; }

    // ---- life -------------------------------------------------------------------------------------------------

    public void Init()
    {
        Release_DisplayManager.g_Ins.Init();
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(EM_ResPathType.Fight, "battleField"), asset =>
        {
            if (asset is not Node root) return;
            m_Root = root;
            root.Stage.Keep(root);
            v_Cache = root.Find("Cache");
            v_TransPlayer = root.Find("Player");
            v_TransMonster = root.Find("Monster");
            v_TransCityWall = root.Find("CityWall");
            v_TransPositionFlag = root.Find("PositionFlag");
            v_TransWallEffectDefult = root.Find("WallEffectDefult");
            v_TransWallEffectCountryWarAtk = root.Find("WallEffectCountryWarAtk");
            Release_EffectManager.g_Ins.Init(root.Find("Effect"));
            CameraMgr.g_Ins.InitCamera3d(root.Find("Camera3d"));
        }, false, true, false);
    }

    /// <summary>Before the game starts anew, which loads the scene's objects again.</summary>
    public void Reset()
    {
        Clear();
        m_Root?.Destroy();
        m_Root = null;
    }

    public void SetCacheInit(bool pIs) => v_Init = pIs;

    public void Clear()
    {
        Entry++;
        foreach (var unit in dicId_Creature.Values) unit.ForceRemove();
        foreach (var entity in dicId_SceneEntity.Values) entity.ForceRemove();
        dicId_Creature.Clear();
        dicId_SceneEntity.Clear();
        m_GroupSyncSkill.Clear();
        MemPoolManager.g_Ins.ClearCurMap();
        WallEffectDefultDestroyChildren();
        WallEffectCountryWarAtkDestroyChildren();
        FightCacheMgr.g_Ins.Claer();
        RefreshManager.g_Ins.Clear();
        BattleFlagMgr.g_Ins.Forget();
        Release_BattleFlagData.g_Ins?.ClaerFlagInfo();
        Release_BattleData.Ins?.Forget();
    }

    /// <summary>A timer that is forgotten with the scene.</summary>
    public void After(float seconds, Action action)
    {
        var entry = Entry;
        BTimerMgr.Ins.AddTimer(_ => { if (entry == Entry) action(); }, seconds);
    }

    public void Update(float deltaTime)
    {
        if (!v_Init) return;
        UpdateDic(dicId_SceneEntity, deltaTime);
        UpdateDic(dicId_Creature, deltaTime);
        m_GroupSyncSkill.ProcessCommand();
    }

    void UpdateDic(Dictionary<long, SceneEntity> dictionary, float deltaTime)
    {
        listRemove.Clear();
        foreach (var (id, entity) in dictionary)
            if (entity.isRemove) listRemove.Add(id);
            else entity.Update(deltaTime);
        foreach (var id in listRemove)
        {
            dictionary[id].Release();
            dictionary.Remove(id);
        }
    }

    // ---- registration -----------------------------------------------------------------------------------------

    public void AddCreature(Creature entity) => dicId_Creature.TryAdd(entity.uId, entity);

    public void AddEntity(SceneEntity entity)
    {
        entity.uId = GetInstanceID();
        dicId_SceneEntity.TryAdd(entity.uId, entity);
    }

    public void ClearPositionPlayerFlagByRoleId(SceneEntity entity)
    {
        if (dicId_SceneEntity.Remove(entity.uId)) entity.ForceRemove();
    }

    public void RefreshCreature(Release_SpriteMessageVo vo) => RefreshManager.g_Ins.RefreshCreature(vo);

    public Attack CreateAt(Release_SkillAttackMessageVo skillAttack)
    {
        var at = SkillUtil.Ins.CreateAt(skillAttack.skillId);
        at.SetListHurtVo(skillAttack.hurtList);
        return at;
    }

    // ---- what the server tells --------------------------------------------------------------------------------

    public void SyncEnter(List<Release_SpriteMessageVo> list) => Push(list, true, static l => new SycnEnterCommand(l));
    public void SyncSpriteMove(List<Release_SpriteMessageVo> list) => Push(list, false, static l => new MoveGroupCommand(l));
    public void SyncSpriteLeave(List<Release_SpriteMessageVo> list) => Push(list, true, static l => new LeaveGroupCommand(l));
    public void SyncAttackStart(List<Release_SkillAttackMessageVo> list) => Push(list, false, static l => new AttackStartGroupCommand(l));
    public void SyncAttackEnd(List<Release_SkillAttackMessageVo> list) => Push(list, false, static l => new AttackEndGroupCommand(l));
    public void DirectHurt(List<Release_SkillHurtMessageVo> list) => Push(list, true, static l => new HurtGroupCommand(l));

    void Push<T>(List<T> list, bool waits, Func<List<T>, EntityCommand> make)
    {
        if (list.Count > 0 && (v_Init || waits)) m_GroupSyncSkill.PushCommand(make(list));
    }

    // ---- who is there -----------------------------------------------------------------------------------------

    IEnumerable<Creature> Units => dicId_Creature.Values.Cast<Creature>();
    IEnumerable<Creature> Living => Units.Where(static c => !c.IsDead);

    public bool IsCreatureExist(long id) => dicId_Creature.ContainsKey(id);
    public Creature? GetCreatureByUid(long id) => dicId_Creature.GetValueOrDefault(id) as Creature;
    public CityWall? GetCityWall() => Units.OfType<CityWall>().FirstOrDefault();
    public List<Creature> GetListCreature() => [.. Living];

    public List<Creature> GetPlayerLeaderListByRoleId(long roleId) =>
        [.. Living.Where(c => roleId != 0 && c.roleId == roleId && c.eBattleCamp is EBattleCamp.player_atk or EBattleCamp.player_def)];

    public List<Creature> GetPlayerGuarderListByRoleId(long roleId) =>
        [.. Living.Where(c => roleId != 0 && c.roleId == roleId && c.eBattleCamp == EBattleCamp.player_guard)];

    /// <summary>The same list each time, filled anew.</summary>
    public List<Creature> GetPlayerLeaderListByJob(int job)
    {
        listByJob.Clear();
        if (Role is { } role)
            foreach (var leader in GetPlayerLeaderListByRoleId(role.roleid)) if (leader.creatureConfigVo?.job == job) listByJob.Add(leader);
        return listByJob;
    }

    public List<Creature> GetFriendCreatureList() => Side(true);
    public List<Creature> GetEnemyCreatureList() => Side(false);

    List<Creature> Side(bool friends)
    {
        var player = Release_BattleData.Ins.GetPlayerBattleCamp();
        return [.. Living.Where(c => c is not CityWall && BattleMgr.g_Ins.IsSameBattleCamp(player, c.eGroupCamp) == friends)];
    }

    public List<Creature> GetRefiefCount() => [.. Living.Where(static c => c.eBattleCamp == EBattleCamp.monster_help_def)];
    public int GetCreatureCount(int[] spriteID) => Living.Count(c => spriteID.Contains(c.spriteID));
    public List<Creature> GetCampListCreatures(Creature creature, bool isSameCamp) =>
        [.. Living.Where(c => BattleMgr.g_Ins.IsSameBattleCamp(c, creature) == isSameCamp)];

    /// <summary>The same list each time, filled anew.</summary>
    public List<Creature> GetCreatureListByType(int mon_type)
    {
        result.Clear();
        foreach (var friend in GetFriendCreatureList()) if (friend.creatureConfigVo?.mon_type == mon_type) result.Add(friend);
        return result;
    }

    public PositionNationFlag? GetPositionNationFlagByLocation(int location) =>
        location == -1 ? null : dicId_SceneEntity.Values.OfType<PositionNationFlag>().FirstOrDefault(f => f.index == location);

    public List<PositionPlayerFlag> GetPositionPlayerFlagList() =>
        [.. dicId_SceneEntity.Values.OfType<PositionPlayerFlag>().Where(static f => f.fightRoleMessageVo != null)];

    public PositionPlayerFlag? GetPositionPlayerFlagByRoleId(long roleId) =>
        dicId_SceneEntity.Values.OfType<PositionPlayerFlag>().FirstOrDefault(f => f.fightRoleMessageVo?.roleid == roleId);

    // ---- layers -----------------------------------------------------------------------------------------------

    public void WallEffectDefultDestroyChildren() => DestroyChildren(v_TransWallEffectDefult);
    public void WallEffectCountryWarAtkDestroyChildren() => DestroyChildren(v_TransWallEffectCountryWarAtk);
    public void DesotryCache() => DestroyChildren(v_Cache);

    static void DestroyChildren(Node? node)
    {
        if (node) foreach (var child in node!.Children.ToArray()) child.Destroy();
    }
}
