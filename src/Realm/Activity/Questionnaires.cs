using System.Text.Json;
using Game.Activity;
using Game.Questionnaire;

namespace Realm.Activity;

/// <summary>Questions that a player answers once. What he answers, and how he can be reached, stays in this realm.</summary>
public sealed class Questionnaires : ActivityKind
{
    const int Submitted = 1, Rewarded = 2, LongestText = 8000, LongestField = 200;

    public sealed class Answers
    {
        public DateTime Run;
        public string Given = "", Suggestion = "", Phone = "", Messenger = "", Device = "";
    }

    public override bool Is(ActivityType type) => type == ActivityType.Questionnaire;

    /// <summary>Who has been rewarded is through with it.</summary>
    public override Run? For(Role role, Run run) => Activities.PartOf(role, run).Marks.Values.Any(static mark => mark.Claimed >= Rewarded) ? null : run;

    public override IEnumerable<(int Id, int Count)>? Next(Role role, Goal goal, Mark mark) => null; // by the form alone

    static Answers Of(Role role, Run run)
    {
        var answers = role.State<Answers>();
        if (answers.Run != run.Start) (answers.Run, answers.Given) = (run.Start, "");
        return answers;
    }

    (Run Run, Mark Mark, Goal Goal) Taken(Role role, int id)
    {
        var run = Activities.Running.Find(run => run.Id == id && Is(Calendar.Ins.Find(run.Id)!.Type)) ?? throw new Refused(Codes.Over);
        Refused.If(For(role, run) == null, Codes.Claimed);
        var goal = Activities.Goals(run.Id)[0];
        return (run, Activities.PartOf(role, run).Of(goal), goal);
    }

    [Request(328001)]
    void Ask(Session s, Release_GetQuestionsReqSendVo request) =>
        s.Reply(new Release_GetQuestionsRespMessageVo { activityid = request.activityid, answer = Of(s.Role, Taken(s.Role, request.activityid).Run).Given });

    [Request(328003)]
    void Submit(Session s, Release_SubmitQuestionReqSendVo request)
    {
        var (run, mark, _) = Taken(s.Role, request.activity);
        Refused.If(mark.Claimed >= Submitted, Codes.Claimed);
        Refused.If(request.question is not { Length: > 0 and <= LongestText }, Codes.BadRequest);
        try { Refused.If(JsonSerializer.Deserialize<List<BQuestionnaireServerDataVo>>(request.question) is not { Count: > 0 }, Codes.BadRequest); }
        catch (JsonException) { throw new Refused(Codes.BadRequest); }
        Of(s.Role, run).Given = request.question;
        mark.Claimed = Submitted;
        s.Reply(new Release_SubmitQuestionRespMessageVo { activityid = run.Id });
    }

    [Request(328005)]
    void Reach(Session s, Release_SubmitContactReqSendVo request)
    {
        var (run, mark, goal) = Taken(s.Role, request.activityid);
        Refused.If(mark.Claimed != Submitted, Codes.NotReached);
        string[] fields = [request.suggest ?? "", request.phone ?? "", request.im ?? "", request.equipment ?? ""];
        Refused.If(fields.Any(static field => field.Length > LongestField), Codes.BadRequest);
        var answers = Of(s.Role, run);
        (answers.Suggestion, answers.Phone, answers.Messenger, answers.Device) = (fields[0], fields[1], fields[2], fields[3]);
        mark.Claimed = Rewarded;
        s.Reply(new Release_SubmitContactRespMessageVo { activityid = run.Id });
        s.Role.Award(Calendar.Ins.Find(run.Id)!.nameChinese, goal.Awards);
        Activities.Close(s.Role, run);
    }
}
