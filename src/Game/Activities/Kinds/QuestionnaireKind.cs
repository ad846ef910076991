using Game.Questionnaire;

namespace Game.Activity;

/// <summary>The questionnaire. Its only task tells how far the player has come with it.</summary>
public sealed class QuestionnaireKind() : OperatingKind(ActivityType.Questionnaire)
{
    protected internal override string[] Windows => ["QuestionnaireMediator"];
    protected internal override void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => Changed(activity, tasks);

    protected internal override void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks)
    {
        if (Release_QuestionnaireData.StateOf(tasks) is { } state) Release_QuestionnaireData.Ins.UpdateQuestionnaireVo(activity.actId, null, state);
    }

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Release_DBOActivityData.Ins.GetActivityByActType(Type) != null;
}

public sealed class QuestionnaireButton() : ActivityButton(ActivityType.Questionnaire, "btn_questionnaire", "QuestionnaireMediator");
