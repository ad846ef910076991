using System.Numerics;
using Game.Flag;
using Game.Gem;
using Game.General;
using Game.World;

namespace Game.Fight;

/// <summary>Builds units, flags and foundations from their rows and puts them on the field.</summary>
public sealed class GameFactory
{
    const string role_lowshadow = "role_lowshadow", toushita_lowshadow = "toushita_lowshadow", toushita_dizuolowshadow = "toushita_dizuolowshadow";
    const string Own = "_self", Friendly = "_friend", Hostile = "_enemy";

    static readonly Vector3 s_towerPose = new(5.76f, 50.7f, 8.97f);

    public static readonly GameFactory Ins = new();

    static Battlefield Field => Battlefield.Ins;
    static Release_BattleMediator? Screen => Screen<Release_BattleMediator>();

    // ---- units ------------------------------------------------------------------------------------------------

    public void CreateLeader(int id, EBattleCamp eBattleCamp, long uid, Action<Leader>? callback)
    {
        if (Row<Release_LeaderConfigVo>(id) is { } row)
            FightCacheMgr.g_Ins.GetRole(row.res, model => Create(new Leader(), row, model, eBattleCamp, uid, Field.v_TransPlayer, callback, AddAppearEffect));
        else Log.Error("no leader with id " + id);
    }

    public void CreateMonster(int id, EBattleCamp eBattleCamp, long uid, Action<Monster>? callback, int location)
    {
        if (Row<Release_MonsterConfigVo>(id) is { } row)
            FightCacheMgr.g_Ins.GetMoster(row.res, model => Create(new Monster(), row, model, eBattleCamp, uid, Field.v_TransMonster, callback, monster =>
            {
                if (!SceneEntity.IsTower(row.mon_type)) return;
                monster.tf!.LocalEulerAngles = s_towerPose;
                monster.tf.LocalScale *= 0.8f;
                BattleFlagMgr.g_Ins.ShowSpeBase(location, false);
            }));
        else Log.Error("no monster with id " + id);
    }

    static void Create<T>(T unit, CreatureConfigVo row, Node model, EBattleCamp camp, long uid, Node? layer, Action<T>? callback, Action<T> finish)
        where T : Creature
    {
        if (!RefreshManager.g_Ins.IsWanted(uid)) // it has left while its figure was loading
        {
            if (unit is Leader) FightCacheMgr.g_Ins.SetRole(row.res, model);
            else FightCacheMgr.g_Ins.SetMoster(row.res, model);
            return;
        }
        UITool.AddChild(model, layer);
        model.SetActive(true);
        (unit.uId, unit.eBattleCamp) = (uid, camp);
        unit.Init(row, model);
        if (row.size != 1) model.LocalScale = new(row.size);
        Field.AddCreature(unit);
        finish(unit);
        callback?.Invoke(unit);
    }

    public CityWall? CreateCityWall(int id, EBattleCamp eBattleCamp, long uid)
    {
        if (Row<Release_CityWallConfigVo>(id) is not { } row)
        {
            Log.Error("no wall with id " + id);
            return null;
        }
        var wall = new CityWall { uId = uid, eBattleCamp = eBattleCamp };
        wall.Init(row, new Node("wall", Field.v_TransCityWall));
        wall.DoIdle();
        Field.AddCreature(wall);
        wall.Position = Release_MapManager.g_Ins.ChangePointTo3D(Release_MapManager.g_Ins.currentBattlefieldConfigVo?.cityWallPoint ?? PosPoint.Zero);
        return wall;
    }

    public void AddAppearEffect(Creature creature) =>
        Release_EffectManager.g_Ins.PlayBindEffect("fx_chuchang_yancheng", creature.GetBindPointTransform(EBindPoint.zero), 0.5f, Vector3.One);

    public void AddProtectEffect(Creature creature)
    {
        if (Row<Release_BuffConfigVo>(30274) is { } row) creature.PlayEffect(row.effectPath, row.eBindPoint);
    }

    // ---- what marks a unit ------------------------------------------------------------------------------------

    public void CreateSpriteAndFlag(Creature creature, Release_SpriteMessageVo vo)
    {
        var friend = BattleMgr.g_Ins.IsFriend(vo.eGroupCamp);
        var scales = CurConfigManager.g_Ins.PlayerFlagScaleList;
        var (flag, marker, scale) = ("", friend ? "icon_zd_0012_03" : "icon_zd_0012_02", scales is [var first, ..] ? first : 1);
        var tower = SceneEntity.IsTower(creature.creatureConfigVo?.mon_type ?? 0);
        if (BattleMgr.IsMonster(vo.eBattleCamp))
        {
            flag = friend ? nameof(EFlagType.monster_friend) : nameof(EFlagType.monster_enemy);
            if (!friend && BattleMgr.g_Ins.curCityWarType == ECityWarType.AlienInvasion)
            {
                flag = AlienFlag();
                if (creature.creatureConfigVo?.mon_type == 17) scale = 3;
            }
        }
        else if (BattleMgr.IsLeader(vo.eBattleCamp))
        {
            var own = vo.roleid != 0 && vo.roleid == Release_RoleData.Ins?.GetCurRoleID();
            if (own) marker = "icon_zd_0012_01";
            var level = Row<Release_GemConfigVo>(vo.gemId)?.flaglevel ?? 1;
            flag = $"player_0{level}{(own ? Own : friend ? Friendly : Hostile)}";
            scale = level >= 1 && level <= scales.Count ? scales[level - 1] : 1;
        }
        else return;
        CreateFlag(flag, creature, scale);
        CreateShadow(creature, tower, tower ? 1 : scale);
        if (Screen?.CreateCreatureSprite() is not { } view) return;
        view.sp_creature_sprite.SetActive(false);
        view.sp_creature_sprite.SetSpriteName(marker);
        creature.creatureSpriteView = view;
    }

    static string AlienFlag()
    {
        if (Release_WorldData.Ins.GetCountryDefConfigByTownVo(BattleMgr.g_Ins.curSceneId) is not { } row) return nameof(EFlagType.monster_enemy);
        if (row.enemyFlagModelName.GetValueOrDefault(Release_RoleData.Ins.GetCurRoleCamp()) is { Length: > 0 } own) return own;
        Log.Info("异族怪物头顶旗帜配置错误，使用默认旗子");
        return nameof(EFlagType.monster_enemy);
    }

    public void CreateFlag(string flagName, Creature creature, float scale) => FightCacheMgr.g_Ins.GetFlag(flagName, flag =>
    {
        if (creature.IsCreatureStateType(CreatureStateType.dead) || creature.GetBindPointTransform(EBindPoint.head) is not { } head || head == creature.tf)
        {
            FightCacheMgr.g_Ins.SetFlag(flagName, flag);
            return;
        }
        UITool.AddChild(flag, head);
        flag.LocalScale = new(scale);
        InTheWind(flag);
        creature.SetFlag(flagName, flag);
    });

    public void CreateShadow(Creature creature, bool varIsturret, float shadowScale)
    {
        var entry = Field.Entry;
        Load(EM_ResPathType.ModelShadow, varIsturret ? toushita_lowshadow : role_lowshadow, true, shadow =>
        {
            if (entry != Field.Entry || creature.IsCreatureStateType(CreatureStateType.dead) || !creature.tf)
            {
                shadow.Destroy();
                return;
            }
            UITool.AddChild(shadow, creature.tf);
            shadow.LocalScale = new(shadowScale);
            creature.SetShadow(shadow);
        });
    }

    static void Load(EM_ResPathType kind, string name, bool async, Action<Node> use) =>
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(kind, name), asset => { if (asset is Node node) use(node); }, async, true, false);

    // ---- what marks a place -----------------------------------------------------------------------------------

    public PositionNationFlag CreatePositionNationFlag(EGroupCamp eFightRoleCamp, int location, PosPoint point, ECityWarType cityWalltype)
    {
        var friend = BattleMgr.g_Ins.IsFriend(eFightRoleCamp);
        var name = "nation" + SignOf(BattleMgr.g_Ins.CampOf(eFightRoleCamp), friend) + (friend ? Friendly : Hostile);
        if (!friend && cityWalltype == ECityWarType.AlienInvasion)
        {
            var invasion = Release_WorldData.Ins.GetCountryDefConfigByTownVo(BattleMgr.g_Ins.curSceneId);
            var wanted = invasion?.enemyPointFlagModelName.GetValueOrDefault(Release_RoleData.Ins.GetCurRoleCamp());
            if (System.Enum.TryParse<EFlagType>(wanted, out var kind)) name = kind.ToString();
            else Log.Info("异族旗帜配置错误，使用默认旗子");
        }
        var flag = new PositionNationFlag();
        var model = LoadFlag(name);
        flag.Init(model, location);
        Plant(flag, model, point);
        if (Screen?.CreateFlagSprite() is not { } view) return flag;
        view.sp_flag_sprite.SetSpriteName(friend ? "icon_zd_0013_01" : "icon_zd_0013_02");
        view.go_monster_refresh.SetActive(false);
        flag.BindMonsterSprite(view);
        return flag;
    }

    public PositionPlayerFlag? CreatePlayerPositionFlag(Release_FightRoleMessageVo? fightRoleMessageVo, PosPoint point)
    {
        if (fightRoleMessageVo is not { } record || Row<Release_FlagConfigVo>(record.strategicsFlagLevel) is not { } row) return null;
        var (own, friend) = (record.roleid == Release_RoleData.Ins?.GetCurRoleID(), BattleMgr.g_Ins.IsFriend(record.eGroupCamp));
        var model = LoadFlag(row.GetFlagResName(SignOf(record.camp, friend) + (own ? Own : friend ? Friendly : Hostile)));
        if (row.eff.Length > 3) AddEffect(model, row.eff[3..], row.eff_coordinate);
        if (Coordinate(row.num_coordinate) is { } center && model.FindDeep("bind_center") is { } bind) bind.LocalPosition = center;
        var flag = new PositionPlayerFlag();
        flag.Init(model, record);
        Plant(flag, model, point);
        return flag;
    }

    /// <summary>What is written on a flag: the camp that stands there, if it has one.</summary>
    static string SignOf(int camp, bool friend)
    {
        camp = friend && camp == 0 ? Release_RoleData.Ins?.GetCurRoleCamp() ?? 0 : ShownCamp(camp, friend);
        return camp is >= 1 and <= 3 ? $"_{(ENationCamp)camp}" : friend ? "" : "_foe";
    }

    /// <summary>Whose flag and colour somebody bears: who fights against his own camp is only a foe, or nobody could tell the sides apart.</summary>
    public static int ShownCamp(int camp, bool friend) => friend || camp != Release_RoleData.Ins?.GetCurRoleCamp() ? camp : 0;

    static Node LoadFlag(string name)
    {
        Node? model = null;
        Load(EM_ResPathType.ModelFlag, name, false, node => model = node);
        if (model != null) return model;
        Log.Error("加载旗子模型资源失败---找不到 res : " + name);
        return MemPoolManager.g_Ins.GetDefaultModel() ?? new Node(name);
    }

    static void InTheWind(Node flag)
    {
        if (flag.GetComponent<Model>() is { } cloth) cloth.Steady = true;
    }

    static void Plant(SceneEntity flag, Node model, PosPoint point)
    {
        InTheWind(model);
        UITool.AddChild(model, Field.v_TransPositionFlag);
        Load(EM_ResPathType.ModelShadow, role_lowshadow, false, shadow => UITool.AddChild(shadow, model));
        flag.Position = Release_MapManager.g_Ins.ChangePointTo3D(point);
        flag.Rotation = Angles.ToRotation(Release_Const.DEFAULT_BATTLE_ENTITY_ROTATION);
        Field.AddEntity(flag);
    }

    static Vector3? Coordinate(string cell) =>
        cell.Split(';') is [var x, var y, var z] ? new(GameUtil.FloatParse(x), GameUtil.FloatParse(y), GameUtil.FloatParse(z)) : null;

    public void AddEffect(Node go, string effectName, string effectPos)
    {
        if (Release_EffectManager.g_Ins.LoadResourcesEffect(effectName, false, null) is not { } effect) return;
        var bind = go.FindDeep("bind_effectPos") ?? new Node("bind_effectPos", go);
        effect.SetActive(true);
        UITool.AddChild(effect, bind);
        if (Coordinate(effectPos) is { } place) bind.LocalPosition = place;
    }

    public void CreateSpeMansterBase(PosPoint point)
    {
        var model = MemPoolManager.g_Ins.GetInstance(PathHelper.GetResPath(EM_ResPathType.ModelRole, "toushita_dizuo"));
        if (model == null)
        {
            Log.Error("加载模型资源失败---找不到 res : toushita_dizuo");
            model = MemPoolManager.g_Ins.GetDefaultModel() ?? new Node("toushita_dizuo");
        }
        UITool.AddChild(model, Field.v_TransMonster);
        if (model.GetComponent<Standee>() is { } stone) stone.Order = -1; // soldiers walk over it
        var speBase = new SpeMonsterBase();
        speBase.Init(model);
        Field.AddEntity(speBase);
        BattleFlagMgr.g_Ins.AddSpeBase(speBase);
        speBase.Position = Release_MapManager.g_Ins.ChangePointTo3D(point) + new Vector3(0, 0.5f, 0);
        model.LocalScale *= 0.8f;
        Load(EM_ResPathType.ModelShadow, toushita_dizuolowshadow, false, shadow => UITool.AddChild(shadow, model));
    }
}
