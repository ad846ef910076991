using Game.Login;

namespace Game.Activity;

/// <summary>The questionnaire. Its only task tells how far the player has come with it.</summary>
public sealed class QuestionnaireKind() : OperatingKind(ActivityType.Questionnaire)
{
    protected internal override bool HasButton => true;
    protected internal override void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => Changed(activity, tasks);

    protected internal override void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks)
    {
        const int None = 0, Submitted = 2, Rewarded = 3;
        if (tasks is [{ receiveProgress: 0 or 1 or 2 } only]) LaterFeatures.UpdateQuestionnaire(activity.actId, only.receiveProgress switch { 0 => None, 1 => Submitted, _ => Rewarded });
    }

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Release_DBOActivityData.Ins.GetActivityByActType(Type) != null;
}
