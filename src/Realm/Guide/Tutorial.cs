using Game.Building;
using Game.Fight;
using Game.Guide;
using Game.Item;
using Game.Login;
using Game.World;
using Realm.Battle;
using Realm.General;
using Realm.World;

namespace Realm.Guide;

/// <summary>
/// Remembers how far each new player has come in the tutorial, stages his first siege and pays what the steps promise. The steps are the rows of the
/// table "guide", and a request that completes one names it.
/// </summary>
public sealed class Tutorial : Feature, IBattleground
{
    public const int Complete = 9999999, Scene = 490001;
    const int Wine = 1010101, LastLesson = 2001320, FirstField = 2004040, BeforeTheMap = 9000009, PlentyOfTroops = 99;
    const int FirstGeneral = 2000001, LastGeneral = 2999999;

    /// <summary>Which steps have paid a player, and whether he has had his share of the siege.</summary>
    sealed class Receipts
    {
        public HashSet<int> Steps = [];
        public bool Share;
    }

    sealed class School
    {
        public bool Closed;
    }

    Release_GuideConfigVo? Row(int step) => Realm.Tables.Get<Release_GuideConfigVo>(step);
    Battles Battles => Get<Battles>();

    // ---- how far somebody has come

    /// <summary>A role made by its player begins with the tutorial.</summary>
    public void Begin(Role role)
    {
        if (Realm.Store.Get<School>(0).Closed || Row(Complete) == null) return;
        role.Record.step = 0;
        role.Give(Wine, 1);
    }

    /// <summary>
    /// Keeps a completed step and says so: the client goes on when it hears of it, also of one that it has completed before.
    /// No other message may carry the step.
    /// </summary>
    internal void Keep(Role role, int step)
    {
        if (role.Record.step == Complete || Row(step) == null) return;
        role.Record.step = step;
        if (step == BeforeTheMap) FindSiege(role.Camp);
        var record = Realm.Messages.Blank<Release_RoleMessageVo>();
        record.step = step;
        role.Push(new Release_RoleDataPushMsgMessageVo { role = record });
        if (step == Complete) Get<Trades>().Offer(role);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        if (role.Record.step == BeforeTheMap) FindSiege(role.Camp); // the one that was found for him may be over
    }

    /// <summary>At the end he is led to a town that his camp attacks, so there must be one.</summary>
    void FindSiege(int camp)
    {
        var forts = Get<Towns>().Forts.Values;
        if (camp == 0 || forts.Any(f => f.Record.atkCamp == camp && f.Record.status == (int)EM_CityStatus.NationalDefense)) return;
        var target = forts.FirstOrDefault(f => !Get<Alliance.Alliances>().StandTogether(camp, f.Record.camp) && Sieges.IsQuiet(f)
            && Get<Towns>().Neighbours(f.Record.cityid).Any(n => n.Record.camp == camp));
        if (target != null) Get<Sieges>().Attack(target, camp, EM_CityStatus.NationalDefense);
    }

    /// <summary>The first field isn't done before the hammer is used, or it would be over before somebody has read what that is for.</summary>
    internal int TimeToBuild(Role role, int seconds)
    {
        if (role.Record.step >= FirstField || role.Count(ESpeedUpType.LowHammer) == 0) return seconds;
        return Math.Max(seconds, GameUtil.IntParse(Realm.Tables.Get<Release_ItemConfigVo>(ESpeedUpType.LowHammer)?.param1));
    }

    // ---- what he does

    [Request(320001)]
    void Do(Session s, Release_GuideOptSendVo request)
    {
        var role = s.Role;
        var reply = new Release_GuideOptMessageVo { type = request.type, sceneId = request.sceneId, generalType = request.generalType };
        switch ((EGuideOptType)request.type)
        {
            case EGuideOptType.CreateBattleScene:
                Battles.Forget(role);
                Enter(role, request.sceneId);
                break;
            case EGuideOptType.EnterBattleScene: Enter(role, request.sceneId); break;
            case EGuideOptType.Dispatch: Battles.Dispatch(role, request.generalType); break;
            case EGuideOptType.UseTactics: Battles.UseTactic(role); break;
            case EGuideOptType.DrinkWine:
                var (fight, captain) = Battles.Fighting(role);
                Refused.If(fight is not Lesson || !fight.Feast(captain), Codes.NotAvailable);
                break;
            case EGuideOptType.Award: Pay(role, request.step, reply); break;
        }
        s.Reply(reply);
    }

    void Enter(Role role, int scene)
    {
        Refused.If(scene != Scene, Codes.NotFound);
        Battles.Invite(role, scene, true);
    }

    /// <summary>Pays what a step promises, once. Who has finished gets nothing any more.</summary>
    void Pay(Role role, int step, Release_GuideOptMessageVo reply)
    {
        if (role.Record.step == Complete || Row(step) is not { reward: not "" } row || !role.State<Receipts>().Steps.Add(step)) return;
        var awards = Cells.Amounts(row.reward);
        reply.items = [.. role.Reward(awards).Where(got => !IsGeneral(got.itemId))];
        if (awards.Find(award => IsGeneral(award.Item1)).Item1 is not 0 and var general) reply.general = Generals.Find(role, general / 100)?.Record(role);
        reply.resource = role.Changes();
    }

    static bool IsGeneral(int id) => id is >= FirstGeneral and <= LastGeneral;

    /// <summary>His share of the siege, claimed like that of any other.</summary>
    internal List<Release_ShowItemMessageVo> ClaimShare(Role role)
    {
        var receipts = role.State<Receipts>();
        Refused.If(role.Record.step is 0 or Complete || receipts.Share, Codes.Over);
        receipts.Share = true;
        return Get<Rewards>().Pay(role, Cells.Ints(FirstSiege.atkreward_id));
    }

    // ---- the siege

    Release_GuideWarConfigVo FirstSiege => RowOf<Release_GuideWarConfigVo>(Scene);

    bool IBattleground.Owns(int scene) => scene == Scene && Realm.Tables.Get<Release_GuideWarConfigVo>(scene) != null;
    bool IBattleground.IsPrivate => true;
    EGroupCamp IBattleground.SideOf(Role role, Engagement fight) => EGroupCamp.attack;

    Engagement IBattleground.Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        Refused.If(role.Record.step == Complete, Codes.NotAvailable);
        var row = FirstSiege;
        var field = RowOf<Release_BattlefieldConfigVo>(row.battleFieldId);
        var wall = RowOf<Release_CityWallConfigVo>(row.wall);
        var place = new Stronghold(scene, wall, new(row.atkPointList, row.defPointList, row.monsterPointList, Cells.Points(row.guardsPoint)), row.hp, row.hp)
        {
            Guards = row.guard_num, Garrison = Cells.Ints(row.random_id),
        };
        return new Lesson(
            Realm.Tables, Realm.Constants, Battles.GridOf(field), field, place, row.people,
            Realm.Random, () => Now, role.Push, () => role.Record.step < LastLesson)
        {
            Owner = role, Waits = true,
        };
    }

    /// <summary>His own team and the heroes who are lent to him on the way; his client shows them when they come.</summary>
    List<Lieutenant> IBattleground.TeamOf(Role role, Engagement fight)
    {
        var lent = (Realm.Tables.GetList<Release_GuideConfigVo>() ?? [])
            .Where(row => row.GetSpDetails1(role.Camp) == $"{Scene}")
            .SelectMany(row => Cells.Ints(row.details2));
        var heroes = lent.Select(id => new Officer { Row = id }.Detail(role));
        return [.. Generals.DescribeTeam(role).Concat(heroes).Select(general => new Lieutenant(general, 0, PlentyOfTroops))];
    }

    void IBattleground.Introduce(Role role, Engagement fight, Captain? captain)
    {
        role.Push(((Siege)fight).NextWave());
        role.Push(((Siege)fight).NextTactic());
    }

    void IBattleground.Report(Engagement fight) { }

    bool IBattleground.End(Engagement fight)
    {
        fight.Owner!.Push(new Release_FightOverNotifyMessageVo { sceneId = fight.Id });
        return true;
    }

    /// <summary>Who leaves in the middle of it begins it anew.</summary>
    public override void Left(Role role)
    {
        if (role.Record.step != Complete) Battles.Forget(role);
    }

    // ---- for operators and play scripts

    [Operator("guide", "the step of the tutorial that a player has completed last; he goes on there when he enters next, 9999999 has done all")]
    void SetStep(Role role, int step) => role.Record.step = step == 0 || Row(step) != null ? step : throw new OperatorException($"there is no step {step}");

    [Operator("guide off", "new players begin without the tutorial")]
    void Close() => Realm.Store.Get<School>(0).Closed = true;

    [Operator("guide on", "new players begin with it again")]
    void Open() => Realm.Store.Get<School>(0).Closed = false;
}
