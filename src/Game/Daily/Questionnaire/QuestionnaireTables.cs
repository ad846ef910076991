namespace Game.Questionnaire;

public sealed class Release_QuestionnaireConfigVo : Release_BaseConfigVo
{
    public string questionChinese = "";
    public int type;                  // how many answers may be chosen
    public int typedetails;
    public int extranext;             // the question after an answer in the player's own words
    public string answerChinese = ""; // "answer;next question|answer;next question"

    public string[] answerList = [];

    public string question => questionChinese;
    public string answer => answerChinese;

    public override void Init() => answerList = answerChinese.Split('|');
}
