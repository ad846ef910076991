using System.Text.Json;
using Game.Activity;

namespace Game.Questionnaire;

public enum QuestionnaireState { None, Start, SubmitState, GetRewardState }

public sealed class Release_QuestionnaireVo
{
    public int activityid;
    public string? answer;
    public QuestionnaireState state;
}

/// <summary>The player's answer to one question: the numbers of what he chose, and his own words.</summary>
public sealed class BQuestionItemMessageVo
{
    public int quid;
    public List<int> answer = [];
    public string other = "";
}

public sealed class BQuestionnaireSurveyVo(int id, BQuestionItemMessageVo? answer)
{
    public readonly int id = id;
    public BQuestionItemMessageVo? messageVo = answer;
    public readonly Release_QuestionnaireConfigVo? configVo = Row<Release_QuestionnaireConfigVo>(id);
}

/// <summary>A question on the player's way through the questionnaire, and the one that follows: 0 after the last, -1 while that isn't known.</summary>
public sealed class BQuestionnaireSurveyNode(BQuestionnaireSurveyVo? survey = null, int pro = 0, int next = -1)
{
    public BQuestionnaireSurveyVo? surveyVo = survey;
    public int pro = pro, next = next;
}

/// <summary>An answered question as the server keeps it.</summary>
public sealed class BQuestionnaireServerDataVo
{
    public int quid { get; set; }
    public List<int> answer { get; set; } = [];
    public string other { get; set; } = "";
    public int pro { get; set; }
    public int next { get; set; } = -1;

    public BQuestionnaireServerDataVo() { }
    public BQuestionnaireServerDataVo(int pro, int next, BQuestionItemMessageVo item)
    {
        (this.pro, this.next) = (pro, next);
        (quid, answer, other) = (item.quid, item.answer, item.other);
    }
}

/// <summary>The questionnaire that runs, and the player's way through it: which question follows hangs on his answer.</summary>
public sealed class Release_QuestionnaireData : Release_BaseData
{
    public const int OwnWords = 5;

    public static Release_QuestionnaireData Ins => DataMgr.g_Ins.GetBaseData<Release_QuestionnaireData>()!;

    public Release_QuestionnaireVo curQuestionnaireVo = new();
    public readonly Dictionary<int, BQuestionnaireSurveyNode> dicQuestionnaireSurveyNode = [];
    public BQuestionnaireSurveyNode curQuestionnaireSurveyNode = new();
    public int curTitleIndex;
    public Action? UpdateQuestionnaireVoDelegate;

    public override void Reset()
    {
        UpdateQuestionnaireVoDelegate = null;
        (curQuestionnaireVo, curQuestionnaireSurveyNode) = (new(), new());
        dicQuestionnaireSurveyNode.Clear();
    }

    /// <summary>What a task of the activity says of it; none for anything else.</summary>
    public static QuestionnaireState? StateOf(List<Release_TaskMessageVo>? tasks) => tasks is not [{ receiveProgress: var done }] ? null : done switch
    {
        0 => QuestionnaireState.None,
        1 => QuestionnaireState.SubmitState,
        2 => QuestionnaireState.GetRewardState,
        _ => null,
    };

    public void UpdateQuestionnaireVo(int activityId, string? answer, QuestionnaireState state)
    {
        (curQuestionnaireVo.activityid, curQuestionnaireVo.answer, curQuestionnaireVo.state) = (activityId, answer, state);
        if (!string.IsNullOrEmpty(answer))
            try { UpdateQuestionnaireSurveyNode(JsonSerializer.Deserialize<List<BQuestionnaireServerDataVo>>(answer) ?? []); }
            catch (JsonException e) { Log.Error("the answers of the questionnaire can't be read: " + e.Message); }
        UpdateQuestionnaireVoDelegate?.Invoke();
    }

    public void UpdateQuestionnaireSurveyNode(List<BQuestionnaireServerDataVo> answers)
    {
        foreach (var item in answers)
        {
            var survey = new BQuestionnaireSurveyVo(item.quid, new() { quid = item.quid, answer = item.answer, other = item.other });
            UpdateQuestionnaireSurveyNode(new BQuestionnaireSurveyNode(survey, item.pro, item.next));
        }
    }

    public BQuestionnaireSurveyNode UpdateQuestionnaireSurveyNode(BQuestionnaireSurveyNode node)
    {
        var id = node.surveyVo?.id ?? 0;
        if (id is 0 or -1) Log.Error("questionID: " + id);
        return dicQuestionnaireSurveyNode[id] = node;
    }

    int First => GameUtil.IntParse(Release_DBOActivityData.Ins.GetActivity(curQuestionnaireVo.activityid)?.messageVo?.param1 ?? "-1");

    /// <summary>The questions answered so far, in their order. A way that leads back to one of them ends there.</summary>
    public List<BQuestionnaireSurveyNode> GetQuestionnaireSurveyNodeList()
    {
        var way = new List<BQuestionnaireSurveyNode>();
        var id = First;
        while (dicQuestionnaireSurveyNode.TryGetValue(id, out var node) && node.surveyVo != null && !way.Contains(node))
        {
            way.Add(node);
            id = node.next;
        }
        return way;
    }

    public int FindEndQuestionId() => GetQuestionnaireSurveyNodeList().FindLast(static node => node.next == 0)?.surveyVo?.id ?? -1;

    /// <summary>The question that follows; 0 after the last, -1 while the answer doesn't lead on.</summary>
    public int FindNextQuestionnaireID2(int id)
    {
        if (curQuestionnaireVo.state == QuestionnaireState.None) return First;
        if (curQuestionnaireVo.state != QuestionnaireState.Start)
        {
            Log.Info("非正常的问卷阶段不可以获取下一个问题的Id");
            return -1;
        }
        if (Row<Release_QuestionnaireConfigVo>(id) is not { } row) return -1;
        if (dicQuestionnaireSurveyNode.GetValueOrDefault(id)?.surveyVo?.messageVo?.answer is not { Count: > 0 } chosen) return -1;
        if (chosen.Contains(OwnWords)) return row.extranext;
        if (row.type <= 1 && chosen.Count > 1) Log.Info("非单选");
        if (row.type <= 1 && chosen.Count > 1) return -1;
        // Several answers lead on together.
        return row.answerList.ElementAtOrDefault(row.type <= 1 ? chosen[0] - 1 : 0)?.Split(';') is [_, var next] ? GameUtil.IntParse(next) : -1;
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetQuestionsReq(int activityid) => NetManager.Ins.SendSocket(new Release_GetQuestionsReqSendVo { activityid = activityid });
    public void SendSubmitQuestionReq(int activity, string question) =>
        NetManager.Ins.SendSocket(new Release_SubmitQuestionReqSendVo { activity = activity, question = question });
    public void SendSubmitContactReq(int activityid, string suggest, string phone, string im, string equipment) => NetManager.Ins.SendSocket(
        new Release_SubmitContactReqSendVo { activityid = activityid, suggest = suggest, phone = phone, im = im, equipment = equipment });

    /// <summary>The server has confirmed how far the player is.</summary>
    internal void Reached(int activityId, QuestionnaireState state) => UpdateQuestionnaireVo(activityId, curQuestionnaireVo.answer, state);
}

// ---- answers --------------------------------------------------------------------------------------------------

public sealed class BGetQuestionsRespReceive : Release_BaseReceive<Release_GetQuestionsRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetQuestionsRespMessageVo vo)
    {
        var tasks = Release_DBOActivityData.Ins.GetActivity(vo.activityid)?.tasks;
        if (Release_QuestionnaireData.StateOf(tasks) is { } state)
            Release_QuestionnaireData.Ins.UpdateQuestionnaireVo(vo.activityid, vo.answer, state);
    }
}

public sealed class BSubmitQuestionRespReceive : Release_BaseReceive<Release_SubmitQuestionRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_SubmitQuestionRespMessageVo vo) =>
        Release_QuestionnaireData.Ins.Reached(vo.activityid, QuestionnaireState.SubmitState);
}

public sealed class Release_SubmitContactRespReceive : Release_BaseReceive<Release_SubmitContactRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_SubmitContactRespMessageVo vo) =>
        Release_QuestionnaireData.Ins.Reached(vo.activityid, QuestionnaireState.GetRewardState);
}
