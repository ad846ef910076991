namespace Game.LimitPlay;

/// <summary>How the progress of a timed play is shown.</summary>
public enum eLimitPlayUIType { Nothing, ShowNum, ShowProgress, None }

/// <summary>A play that opens at fixed hours.</summary>
public sealed class Release_LimitPlayConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", describChinese = "";
    public int limit;
    public string opentime = "";      // "weekday|hour;weekday|hour", 1 is Monday
    public int continuetime;          // minutes
    public string rewardpreview = "", smallicon = "", icon = "", pic = "";

    public eLimitPlayUIType limitPlayUIType;
    public List<int> awardList = [];
    public Dictionary<int, List<int>>? openTimeDic; // weekday to hours

    public string name => nameChinese;
    public string describe => describChinese;

    public override void Init()
    {
        limitPlayUIType = (eLimitPlayUIType)limit;
        if (rewardpreview == "") Log.Error($"limitplay表id为{id}的行数据中rewardpreview字段配置为空");
        else awardList = Cells.AllInts(rewardpreview);
        openTimeDic = ParseOpenTime(opentime);
    }

    public static Dictionary<int, List<int>>? ParseOpenTime(string text)
    {
        if (text == "") return null;
        var times = new Dictionary<int, List<int>>();
        foreach (var piece in text.Split(';'))
        {
            if (piece.Split('|') is not [var day, var hour])
            {
                Log.Error("LimitPlay配置数据错误: opentime");
                continue;
            }
            var weekday = GameUtil.IntParse(day);
            if (!times.TryGetValue(weekday, out var hours)) times.Add(weekday, hours = []);
            hours.Add(GameUtil.IntParse(hour));
        }
        return times;
    }
}
