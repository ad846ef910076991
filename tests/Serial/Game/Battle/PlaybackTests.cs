using Engine;
using Game.BattleFlag;
using Game.Fight;
using Game.Login;
using Game.Tool;
using Game.World;
using Pack;
using Xunit;

/// <summary>Plays back what a server tells of a battle, frame by frame.</summary>
public sealed class PlaybackTests : IDisposable
{
    const float Step = 1 / 30f;
    const int Spearman = 5000101;

    readonly Player _player = new();
    readonly Stage _before = Stage.Current;

    static Battlefield Field => Battlefield.Ins;

    public PlaybackTests()
    {
        Stage.Current = new Stage();
        Client.Painters.Install();
        _player.Add(new Release_BattleData(), new Release_BattleFlagData(), new Release_WorldData());
        _player.Role = new Release_RoleMessageVo { roleid = 7, level = 20, camp = 1 };
        foreach (var table in (string[])["monster", "leader", "wall", "skill", "action", "missile", "buff", "curconfig"])
            Release_ConfigManager.g_Ins.Add(table, File.ReadAllText(Path.Combine(House.Root, $"content/tables/{table}.csv")));
        Release_MapManager.g_Ins.currentMapJsonData.Init(File.ReadAllText(Path.Combine(House.Root, "content/maps/fields/pingyuan.json")), 2560);
        Release_MapManager.g_Ins.Init();
        Field.Init();
        Begin();
    }

    void Begin()
    {
        FightCacheMgr.g_Ins.Init(0);
        Frames(10);
        Field.SetCacheInit(true);
    }

    public void Dispose()
    {
        Field.Reset();
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
        Stage.Current = _before;
    }

    void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            SpinWait.SpinUntil(static () => Background.Pending == 0);
            _player.Pass(Step);
            Stage.Current.Routines.Update(Step);
            EnterFrameHelper.DoUpdate();
            Field.Update(Step);
            Stage.Current.Update(Step);
        }
    }

    static Release_SpriteMessageVo Unit(long id, int x = 30, int y = 30, EGroupCamp side = EGroupCamp.attack) => new()
    {
        id = id, spriteId = Spearman, hp = 100, countHp = 100, x = x, y = y, camp = side == EGroupCamp.attack ? 1 : 2, groupCamp = (int)side,
        battleCamp = (int)(side == EGroupCamp.attack ? EBattleCamp.monster_help_atk : EBattleCamp.monster_help_def),
    };

    static int Units => Field.GetListCreature().Count;

    [Fact]
    public void Units_that_come_before_the_field_is_ready_wait_and_then_enter_four_a_frame()
    {
        Field.SetCacheInit(false);
        Field.SyncEnter([.. Enumerable.Range(1, 5).Select(i => Unit(i))]);
        Frames(3);
        Assert.Equal(0, Units);
        Field.SetCacheInit(true);
        List<int> came = [];
        for (var i = 0; i < 10; i++)
        {
            var before = Units;
            Frames(1);
            if (Units > before) came.Add(Units - before);
        }
        Assert.Equal([4, 1], came);
    }

    static Creature Enter(Release_SpriteMessageVo vo, Action frames)
    {
        Field.SyncEnter([vo]);
        frames();
        return Field.GetCreatureByUid(vo.id)!;
    }

    [Fact]
    public void A_unit_walks_to_the_next_cell_in_the_time_that_the_server_reckons_with()
    {
        var unit = Enter(Unit(1), () => Frames(5));
        var (from, to) = (Release_MapManager.g_Ins.ChangePointTo3D(new(30, 30)), Release_MapManager.g_Ins.ChangePointTo3D(new(31, 30)));
        Assert.Equal(from, unit.Position);
        var move = Unit(1);
        (move.x2, move.y2, move.speed, move.hp) = (31, 30, 2, 70);
        Field.SyncSpriteMove([move]);
        Frames(9);
        Assert.Equal(70, unit.Hp);
        Assert.Equal("Run", unit.tf!.GetComponent<Puppet>()!.State);
        Assert.InRange((unit.Position - from).Length() / (to - from).Length(), 0.4f, 0.7f);
        Frames(12);
        Assert.InRange((unit.Position - to).Length(), 0, ANavigationUtil.MOVE_STOP_DISTANCE);
        Field.SyncSpriteMove([Unit(1, 31)]);
        Frames(2);
        Assert.Equal("Idle", unit.tf!.GetComponent<Puppet>()!.State);
    }

    [Theory]
    [InlineData(ESpriteState.dead, "Death", 0)]
    [InlineData(ESpriteState.retreat, "Idle", 1)]
    public void Who_leaves_dies_or_just_goes(ESpriteState how, string shows, int living)
    {
        var figure = Enter(Unit(1), () => Frames(5)).tf!;
        var leave = Unit(1);
        leave.spriteState = (int)how;
        Field.SyncSpriteLeave([leave]);
        Frames(4);
        Assert.Equal((shows, living), (figure.GetComponent<Puppet>()!.State, Units));
        Frames(200);
        Assert.False(Field.IsCreatureExist(1));
        Assert.Same(Field.v_Cache, figure.Parent); // for the next who looks like that
        Field.SyncEnter([Unit(2)]);
        EnterFrameHelper.DoUpdate();
        Assert.Same(figure, Field.GetCreatureByUid(2)!.tf);
        Assert.Equal("Idle", figure.GetComponent<Puppet>()!.State); // he stands from the first moment on
    }

    [Fact]
    public void Who_was_hurt_before_somebody_came_to_look_can_still_recover()
    {
        var wounded = Unit(1);
        wounded.hp = 30;
        var unit = Enter(wounded, () => Frames(5));
        Field.SyncSpriteMove([Unit(1)]);
        Frames(5);
        Assert.Equal((100, 100), (unit.Hp, unit.MaxHp));
    }

    /// <summary>Neither the end of his last blow nor late news raise him.</summary>
    [Fact]
    public void Who_has_fallen_stays_down()
    {
        var unit = Enter(Unit(1), () => Frames(5));
        var blow = new Release_SkillAttackMessageVo
        {
            attackId = 1, attacker = 1, skillId = unit.creatureConfigVo!.skillId, hurtList = [new() { targetBid = 1, damage = 5 }],
        };
        Field.SyncAttackStart([blow]);
        Frames(3);
        Assert.True(unit.IsCreatureStateType(CreatureStateType.cast));
        Field.SyncSpriteMove([Unit(1)]); // somebody has struck him meanwhile
        Frames(3);
        Assert.Equal("Attack01", unit.tf!.GetComponent<Puppet>()!.State);
        Field.SyncSpriteLeave([Unit(1)]);
        Frames(2);
        var late = Unit(1);
        (late.x2, late.y2, late.speed) = (31, 30, 2);
        Field.SyncSpriteMove([late]);
        Frames(60);
        Assert.Equal(("Death", 0), (unit.tf!.GetComponent<Puppet>()!.State, Units));
    }

    [Fact]
    public void Who_has_left_before_he_could_appear_stays_away()
    {
        Field.SyncSpriteLeave([Unit(1)]);
        Frames(40);
        Field.SyncEnter([Unit(1), Unit(2)]);
        Frames(5);
        Assert.Equal([2L], Field.GetListCreature().Select(c => c.uId));
    }

    [Fact]
    public void Blows_are_struck_one_after_the_other()
    {
        var (unit, foe) = (Enter(Unit(1), () => Frames(5)), Enter(Unit(2, 31, 30, EGroupCamp.def), () => Frames(5)));
        var (one, three) = (Strike(1), Strike(3));
        Assert.InRange(one, 5, 60);
        Assert.InRange(three, one * 3 - 3, one * 3 + 3);
        Assert.Equal(100, foe.Hp); // only a record of the unit itself changes its health

        int Strike(int blows)
        {
            Field.SyncAttackStart([.. Enumerable.Range(1, blows).Select(i => new Release_SkillAttackMessageVo
            {
                attackId = blows * 10 + i, attacker = 1, skillId = unit.creatureConfigVo!.skillId, hurtList = [new() { targetBid = 2, damage = 5 }],
            })]);
            var frames = 0;
            for (var i = 0; i < 200; i++)
            {
                Frames(1);
                if (unit.IsCreatureStateType(CreatureStateType.cast)) frames++;
            }
            return frames;
        }
    }

    [Fact]
    public void Who_walks_off_before_his_blow_is_over_walks_on_and_strikes_the_next_one_whole()
    {
        var (unit, foe) = (Enter(Unit(1), () => Frames(5)), Stand(2, 31));
        for (var i = 1; i <= 2; i++)
        {
            var blow = new Release_SkillAttackMessageVo
            {
                attackId = i, attacker = 1, skillId = unit.creatureConfigVo!.skillId, hurtList = [new() { targetBid = 2, damage = i }],
            };
            Field.SyncAttackStart([blow]);
            Frames(18);
            var move = Unit(1);
            (move.x2, move.y2, move.speed) = (30, 31, 0.2f);
            Field.SyncSpriteMove([move]);
            Frames(3);
        }
        Frames(30);
        Assert.Equal("Run", unit.tf!.GetComponent<Puppet>()!.State);
        Assert.Equal([1, 2], foe.Numbers);
    }

    /// <summary>Keeps the numbers that would rise from it.</summary>
    sealed class Target : Creature
    {
        public readonly List<int> Numbers = [];
        public override void CreateHud(BHurtVo hurtVo, Creature? creatureFire) => Numbers.Add(hurtVo.damage);
    }

    /// <summary>An attack on two fires two missiles. Some show only their own wound, some all of them.</summary>
    [Theory]
    [InlineData(EMissileNavType.Direct, "5", "8", 2)]
    [InlineData(EMissileNavType.Scatter, "5", "8", 2)]
    [InlineData(EMissileNavType.SingleLockLine, "5 5", "8 8", 2)]
    [InlineData(EMissileNavType.SingleLockLineSwitch, "5 5", "8 8", 4)]
    [InlineData(EMissileNavType.AoeLine, "5 5", "8 8", 4)]
    [InlineData(EMissileNavType.SingleLockParabola, "5", "8", 2)]
    [InlineData(EMissileNavType.SingleLockParabolaTime, "5", "8", 0)]
    public void A_missile_shows_the_wounds_of_its_kind(EMissileNavType kind, string first, string second, int blasts)
    {
        var archer = Enter(Unit(1), () => Frames(5));
        Target[] targets = [Stand(2, 33), Stand(3, 34)];
        var row = new Release_MissileConfigVo { naveType = (int)kind, acceleration = 10, handTime = 0.2f, effectBlast = "daoguang" };
        row.Init();
        var attack = new Attack { cFire = archer, skillConfigVo = new() { eSkillTargetType = ESkillTargetType.HandleObject } };
        attack.SetListHurtVo([new() { targetBid = 2, damage = 5 }, new() { targetBid = 3, damage = 8 }]);
        foreach (var hurt in attack.listHurtVo)
        {
            var missile = SkillFactory.Ins.CreateMissile(row);
            missile.hurtVo = hurt;
            missile.Fire(attack, row.life);
        }
        Frames(200);
        Assert.Equal((first, second), (string.Join(' ', targets[0].Numbers), string.Join(' ', targets[1].Numbers)));
        Assert.Equal(blasts, Release_EffectManager.g_Ins.tfInstance!.Children.Count);
    }

    static Target Stand(long id, int x)
    {
        var target = new Target { uId = id };
        target.Init(Release_ConfigManager.g_Ins.Get<Release_MonsterConfigVo>(Spearman)!, new Node("target"));
        target.InitAttribute(100, 100);
        target.Position = Release_MapManager.g_Ins.ChangePointTo3D(new(x, 30));
        Field.AddCreature(target);
        return target;
    }

    [Fact]
    public void Nothing_of_a_battle_reaches_the_next()
    {
        Enter(Unit(1), () => Frames(5));
        Field.SyncEnter([.. Enumerable.Range(2, 9).Select(i => Unit(i))]); // still on their way
        Field.SyncAttackStart([new() { attackId = 1, attacker = 1, skillId = 1001, hurtList = [new() { targetBid = 1 }] }]);
        var heard = 0;
        Field.After(0.2f, () => heard++);
        Frames(1);
        Field.Clear();
        Frames(30);
        Assert.Empty(Field.v_TransMonster!.Children);
        Assert.Empty(Field.v_Cache!.Children);
        Begin();
        Assert.Equal((0, 0), (Units, heard));
        Assert.Equal(3, Enter(Unit(3), () => Frames(5)).uId); // the same names may come again
    }
}
