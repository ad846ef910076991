using Game.Activity;
using Game.Arena;
using Game.Login;
using Realm.Battle;

namespace Realm.Instance;

/// <summary>Twelve chapters of challenges, each fought until it is won, once and for all. How far a player has come decides how fast he learns.</summary>
public sealed class Challenges : Stages
{
    const int Chapters = 12;

    public sealed class Chests { public HashSet<int> Opened = []; }

    Release_InstanceMainTaskConfigVo? RowOf(int stage) => Realm.Tables.Get<Release_InstanceMainTaskConfigVo>(stage);

    public override Stage? Find(int scene) => RowOf(scene) is { } row
        ? new(scene, row.battleFieldId, row.playerPoint, row.brushIdList, row.armylimit, row.timeLimit)
        {
            GoByThemselves = true, Times = 5, ServesWine = false,
        } : null;

    protected override void Admit(Role role, Stage stage)
    {
        var (row, won) = (RowOf(stage.Scene)!, role.Record.lastUnlockMainTaskId);
        Refused.If(row.id <= won, Codes.StageWon);
        Refused.If(row.protid != won, Codes.OtherStageFirst);
        Refused.If(role.Level < row.openlevel, Codes.LevelTooLow);
    }

    protected override void Begin(Role role, Stage stage) { }

    protected override void End(Role role, Stage stage, bool won)
    {
        if (won)
        {
            role.Record.lastUnlockMainTaskId = stage.Scene;
            Reckon(role);
            role.Did(Deed.ChallengeWon, stage.Scene);
        }
        role.Push(new Game.Instance.Release_DuplicateFightOverNotifyMessageVo { sceneId = stage.Scene, isWin = won, resource = role.Changes() });
    }

    // ---- how fast he learns

    void Reckon(Role role)
    {
        var settings = Realm.Constants;
        // Whoever has won them all has nothing left to catch up with, however high he rises.
        var reference = RowOf(role.Record.lastUnlockMainTaskId) is not { } won ? settings.InitArenaExpLevel : won.nextid == 0 ? int.MaxValue : won.expup;
        var factor = role.Level < settings.ArenaExpRateOpenPlayerLevel ? 1 : settings.ArenaExpRate(reference, role.Level);
        role.Record.expTotalRate = (int)MathF.Round(100 * factor);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        base.Enter(role, snapshot);
        Reckon(role);
    }

    public override void Rose(Role role, int from) => Reckon(role);

    // ---- a chest for each stage won

    static int ChapterOf(int stage) => stage / 1000 - 500;

    static Release_TaskMessageVo ChestOf(Role role, int stage) =>
        new() { taskId = stage, progress = 1, receiveProgress = role.State<Chests>().Opened.Contains(stage) ? 1 : 0 };

    IEnumerable<Release_TaskMessageVo> ChestsOf(Role role, int chapter) => (Realm.Tables.GetList<Release_InstanceMainTaskConfigVo>() ?? [])
        .Where(row => ChapterOf(row.id) == chapter && row.id <= role.Record.lastUnlockMainTaskId).Select(row => ChestOf(role, row.id));

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) =>
        snapshot.dupMTRP = [.. Enumerable.Range(1, Chapters).Where(chapter => ChestsOf(role, chapter).Any(static chest => chest.receiveProgress == 0))];

    [Request(316011)]
    void Tell(Session s, Release_GetDupMainTaskInfoReqSendVo request) =>
        s.Reply(new Release_GetDupMainTaskInfoRespMessageVo { chapter = request.chapter, tasks = [.. ChestsOf(s.Role, request.chapter)] });

    [Request(316013)]
    void Claim(Session s, Release_ReceiveDupMainTaskRewardReqSendVo request)
    {
        var (role, row) = (s.Role, RowOf(request.mainTaskId) ?? throw new Refused(Codes.NotFound));
        Refused.If(row.id > role.Record.lastUnlockMainTaskId, Codes.NotReached);
        Refused.If(!role.State<Chests>().Opened.Add(row.id), Codes.Claimed);
        var learns = 1 + Get<Building.Buildings>().Bonus(role, Building.Buildings.ChallengeExperience);
        var got = role.Reward(row.rewardIDList.Zip(row.rewardNumList, (id, count) => (id, id == Item.Resources.Experience ? (int)(count * learns) : count)));
        s.Reply(new Release_ReceiveDupMainTaskRewardRespMessageVo
        {
            mainTaskId = row.id, task = ChestOf(role, row.id), rewards = got, resource = role.Changes(),
        });
    }
}
