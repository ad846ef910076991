using Game.Instance;
using Game.Login;
using Game.ThreeKindomsWar;
using Realm.Battle;
using Realm.Item;

namespace Realm.Instance;

/// <summary>Three war lines of famous battles. Each fight costs tallies; a stage once won can be fought again, for less.</summary>
public sealed class Campaign : Stages
{
    const int Cost = 3226;

    public sealed class Progress { public int[] Won = [0, 0, 0]; }

    Release_InstanceWarConfigVo? RowOf(int stage) => Realm.Tables.Get<Release_InstanceWarConfigVo>(stage);

    static ref int WonOn(Role role, int line) => ref role.State<Progress>().Won[line - 1];

    long Price => (long)Realm.Constants.GetCurConfigValue(Cost);

    public override Stage? Find(int scene) => RowOf(scene) is { } row
        ? new(scene, row.battleFieldId, row.playerPoint, row.brushIdList, row.armylimit, row.timeLimit)
        {
            Wall = row.wall, Defends = row.attordef == 1, SendsRams = true, TacticEvery = GameUtil.IntParse(row.skilltime),
        } : null;

    protected override void Admit(Role role, Stage stage)
    {
        var row = RowOf(stage.Scene)!;
        var won = WonOn(role, row.warid);
        var follows = won == 0 ? row.id == Release_ThreeKindomsWarData.FirstStageOf(row.warid, 1) : row.id == RowOf(won)?.nextid;
        Refused.If(row.id > won && !follows, Codes.OtherStageFirst);
        Refused.If(role.Level < row.openlevel, Codes.LevelTooLow);
        Refused.If(Get<Tallies>().Count(role) < Price, Codes.NotEnough);
    }

    protected override void Begin(Role role, Stage stage)
    {
        Get<Tallies>().Take(role, Price);
        role.Did(Deed.CampaignFought, stage.Scene);
    }

    protected override void Refund(Role role, Stage stage) => role.GiveAll(Tallies.Id, Price);

    protected override void End(Role role, Stage stage, bool won)
    {
        var row = RowOf(stage.Scene)!;
        var isFirst = won && row.id > WonOn(role, row.warid);
        var over = new Release_DuplicateFightOverNotifyMessageVo { sceneId = row.id, isWin = won };
        if (won)
        {
            over.rewards = role.Win(row.name, isFirst ? row.frewardList.Zip(row.fnumberList) : row.rewardList.Zip(row.numberList));
            var lucky = Chances(row).Where(chance => Realm.Chance(chance.Percent / 100f)).Select(static chance => (chance.Item, chance.Count));
            over.extraRewards = role.Win(row.name, lucky);
            role.Did(Deed.CampaignWon, row.id);
        }
        if (isFirst) WonOn(role, row.warid) = row.id;
        over.resource = role.Changes();
        role.Push(over);
        if (isFirst) role.Push(new Release_PushDupWarMessageVo { dupwar = Describe(role, row.warid) }); // moves the client's choice, so it comes last
    }

    static IEnumerable<(int Percent, int Item, int Count)> Chances(Release_InstanceWarConfigVo row)
    {
        foreach (var piece in row.probareward.Split(';'))
            if (Cells.AllInts(piece, '|') is [var percent, var item, var count]) yield return (percent, item, count);
    }

    /// <summary>One line, or all.</summary>
    Release_DupWarInfoMessageVo Describe(Role role, int only = 0)
    {
        var record = Realm.Messages.Blank<Release_DupWarInfoMessageVo>();
        if (only is 0 or 1) record.lastUnlockMainTaskId1 = WonOn(role, 1);
        if (only is 0 or 2) record.lastUnlockMainTaskId2 = WonOn(role, 2);
        if (only is 0 or 3) record.lastUnlockMainTaskId3 = WonOn(role, 3);
        return record;
    }

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.dupWar = Describe(role);

    [Operator("campaign", "the last stage that a player has won on its line")]
    void SetWon(Role role, int stage)
    {
        if (RowOf(stage) is not { } row) throw new OperatorException("there is no such stage");
        WonOn(role, row.warid) = stage;
        role.Push(new Release_PushDupWarMessageVo { dupwar = Describe(role, row.warid) });
    }
}
