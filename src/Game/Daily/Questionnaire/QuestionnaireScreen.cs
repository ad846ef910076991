using System.Text.Encodings.Web;
using System.Text.Json;
using Game.Activity;

namespace Game.Questionnaire;

/// <summary>One question after the other, then a form for whoever wants to say more, and a reward.</summary>
public sealed class QuestionnaireMediator : Release_BaseMediator
{
    const int MostAnswers = 5;
    static readonly JsonSerializerOptions s_plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly List<Release_ComponentQuestionnaireView> answers = [];
    readonly Stack<int> asked = [];
    Release_GameObject go_question = null!, go_contact = null!;
    Release_Label lbl_number = null!, lbl_question = null!, lbl_how = null!, lbl_next = null!;
    Release_Grid grid_answers = null!;
    Release_Button btn_next = null!, btn_previous = null!;
    BCInput input_suggest = null!, input_phone = null!, input_im = null!, input_equipment = null!;
    Release_ScrollPanel spl_reward = null!;

    static Release_QuestionnaireData Data => Release_QuestionnaireData.Ins;
    static BDBOActVo? Activity => Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.Questionnaire);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_next.SetClickDelegate(_ => GoOn());
        btn_previous.SetClickDelegate(_ => GoBack());
        Com<Release_Button>("btn_send").SetClickDelegate(_ =>
            Data.SendSubmitContactReq(Data.curQuestionnaireVo.activityid, input_suggest.Text, input_phone.Text, input_im.Text, input_equipment.Text));
        for (var i = 0; i < MostAnswers; i++)
            if (grid_answers.AddItem<Release_ComponentQuestionnaireView>() is { } view)
            {
                view.Chosen = ShowButtons;
                answers.Add(view);
            }
        grid_answers.Reposition();
    }

    protected override void FirstOpen() => Data.UpdateQuestionnaireVoDelegate += Show;

    public override void UpdateWin()
    {
        asked.Clear();
        if (Activity is { } activity) Data.SendGetQuestionsReq(activity.actId);
        Show();
    }

    // ---- where he is ------------------------------------------------------------------------------------------

    void Show()
    {
        if (!isInit || !IsOpen) return;
        if (Data.curQuestionnaireVo.state == QuestionnaireState.None && Data.FindNextQuestionnaireID2(0) is > 0 and var first)
        {
            Data.curQuestionnaireVo.state = QuestionnaireState.Start;
            asked.Clear();
            Ask(first);
        }
        go_question.SetActive(Data.curQuestionnaireVo.state == QuestionnaireState.Start && asked.Count > 0);
        go_contact.SetActive(Data.curQuestionnaireVo.state == QuestionnaireState.SubmitState);
        if (Activity?.messageVo?.rewardConfigs is [var reward, ..]) spl_reward.ShowRewards(reward.ids.Zip(reward.nums));
    }

    void Ask(int id)
    {
        if (Row<Release_QuestionnaireConfigVo>(id) is not { } row) return;
        asked.Push(id);
        Data.curTitleIndex = asked.Count;
        Data.curQuestionnaireSurveyNode = Data.dicQuestionnaireSurveyNode.GetValueOrDefault(id)
            ?? Data.UpdateQuestionnaireSurveyNode(new BQuestionnaireSurveyNode(new(id, null)));
        lbl_number.Text = asked.Count.ToString();
        lbl_question.Text = row.question;
        lbl_how.Text = row.type > 1 ? Text(5141, row.type) : Text(5140);
        for (var i = 0; i < answers.Count; i++)
        {
            var own = i == Release_QuestionnaireData.OwnWords - 1;
            var exists = own ? row.extranext != 0 : i < row.answerList.Length;
            answers[i].SetActive(exists);
            if (exists) answers[i].UpdateUI(id, i + 1, own, own ? "" : row.answerList[i]);
        }
        grid_answers.Reposition();
        ShowButtons();
    }

    /// <summary>He can go on as soon as his answer leads somewhere. Of single answers the last one chosen counts.</summary>
    void ShowButtons()
    {
        foreach (var view in answers) view.RefreshMark();
        var next = Data.FindNextQuestionnaireID2(asked.Peek());
        btn_next.SetEnable(next != -1);
        lbl_next.Text = Text(next == 0 ? 5143 : 5142);
        btn_previous.SetActive(asked.Count > 1);
    }

    void GoOn()
    {
        var id = asked.Peek();
        var next = Data.FindNextQuestionnaireID2(id);
        if (next == -1) return;
        Data.dicQuestionnaireSurveyNode[id].next = next;
        if (next > 0)
        {
            Ask(next);
            return;
        }
        var answered = asked.Reverse().Select(static id => Data.dicQuestionnaireSurveyNode[id]).Where(static node => node.surveyVo?.messageVo != null)
            .Select(static node => new BQuestionnaireServerDataVo(node.pro, node.next, node.surveyVo!.messageVo!));
        Data.SendSubmitQuestionReq(Data.curQuestionnaireVo.activityid, JsonSerializer.Serialize(answered, s_plain));
    }

    void GoBack()
    {
        asked.Pop();
        Ask(asked.Pop());
    }

    protected override void Destory() => answers.Clear();
}

/// <summary>One answer, given or to be written.</summary>
public sealed class Release_ComponentQuestionnaireView : Release_BaseComponentView
{
    Release_Button btn_select = null!;
    Release_Sprite sp_select = null!, sp_select_mark = null!;
    Release_Label lbl_exercise_item = null!;
    BCInput input_other = null!;
    int question, number;

    public Action? Chosen;

    static Release_QuestionnaireData Data => Release_QuestionnaireData.Ins;

    /// <summary>What he has answered to the question so far.</summary>
    BQuestionItemMessageVo? Answer => Data.dicQuestionnaireSurveyNode.GetValueOrDefault(question)?.surveyVo?.messageVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_select.SetClickDelegate(_ => BtnClickSelect());
        input_other.SetChange(Write);
    }

    public void UpdateUI(int questionID, int index, bool isInput, string str)
    {
        (question, number) = (questionID, index);
        var box = Row<Release_QuestionnaireConfigVo>(questionID)?.type > 1 ? "ui_check" : "ui_radio";
        sp_select.SetSpriteName(box);
        sp_select_mark.SetSpriteName(box + "_on");
        lbl_exercise_item.SetActive(!isInput);
        input_other.SetActive(isInput);
        if (!isInput) lbl_exercise_item.Text = str.Split(';')[0];
        else if (Answer is { other: not "" and var own }) input_other.Text = own;
        else input_other.Text = "";
        RefreshMark();
    }

    public void RefreshMark() => sp_select_mark.SetActive(Answer?.answer.Contains(number) == true);

    void Write()
    {
        if (Answer?.answer.Contains(number) != true && input_other.Text != "") BtnClickSelect();
        if (Answer is { } answer) answer.other = input_other.Text;
    }

    public void BtnClickSelect()
    {
        if (Row<Release_QuestionnaireConfigVo>(question) is not { } row) return;
        if (Data.dicQuestionnaireSurveyNode.GetValueOrDefault(question)?.surveyVo is not { } survey) return;
        var answer = survey.messageVo ??= new() { quid = question };
        if (answer.answer.Remove(number))
        {
            if (number == Release_QuestionnaireData.OwnWords) answer.other = "";
        }
        else
        {
            if (row.type <= 1) answer.answer.Clear(); // another choice takes the place of the first
            if (answer.answer.Count >= Math.Max(1, row.type)) return;
            answer.answer.Add(number);
        }
        Chosen?.Invoke();
    }
}
