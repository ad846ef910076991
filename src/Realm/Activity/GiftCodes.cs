using Game.Activity;

namespace Realm.Activity;

/// <summary>Codes that bring a gift, each once to every role. The client isn't told which there are.</summary>
public sealed class GiftCodes : ActivityKind
{
    public sealed class Used { public HashSet<string> Codes = []; }

    public override bool Is(ActivityType type) => type == ActivityType.GiftBagCode;
    public override IEnumerable<Goal> Goals(ActivityRow row) => [];

    public override Release_DBOActivityInfoMessageVo Record(ActivityRow row, Run run)
    {
        var record = base.Record(row, run);
        record.param1 = "";
        return record;
    }

    [Request(323000)]
    void Redeem(Session s, Release_BcdkReqSendVo request)
    {
        var row = Activities.Find(ActivityType.GiftBagCode) ?? throw new Refused(Codes.Over);
        var code = request.cdk.Trim().ToUpperInvariant();
        var place = Array.IndexOf(row.param1.Split(';'), code);
        Refused.If(code == "" || place < 0, Codes.UnknownGiftCode);
        Refused.If(!s.Role.State<Used>().Codes.Add(code), Codes.UsedGiftCode);
        s.Reply(new Release_BcdkRespMessageVo { items = s.Role.Reward(Goal.AwardsAt(row.reward, row.number, place)), resource = s.Role.Changes() });
    }

    [Request(323002)]
    void Comment(Session s, Release_ForumCommentReqSendVo request)
    {
        s.Role.Record.hasForumComment = 1;
        s.Reply(new Release_ForumCommentRespMessageVo { role = s.Role.ChangedRecord() });
    }
}
