namespace Game.Arena;

/// <summary>How a stage stands to the player; "Cur" is the one that comes next.</summary>
public enum ArenaTaskProgressState { NoPassNoOpen, NoPassNoOpenWithCur, NoPassOpen, NoPassOpenWithCur, Pass }

/// <summary>Stages are won in the order of their ids, in the challenge chapters as on each line of the campaign.</summary>
public static class StageProgress
{
    public const int StagesOfAChapter = 6, Chapters = 12;

    /// <summary>None while there is no role.</summary>
    public static ArenaTaskProgressState? Of(int stage, int openLevel, int next)
    {
        if (stage < next) return ArenaTaskProgressState.Pass;
        if (Role is not { } role) return null;
        return (role.level >= openLevel, stage == next) switch
        {
            (false, false) => ArenaTaskProgressState.NoPassNoOpen,
            (false, true) => ArenaTaskProgressState.NoPassNoOpenWithCur,
            (true, false) => ArenaTaskProgressState.NoPassOpen,
            _ => ArenaTaskProgressState.NoPassOpenWithCur,
        };
    }

    /// <summary>The rows of a chapter, whose ids follow that of its first stage.</summary>
    public static List<T> RowsOf<T>(int chapter, int first) where T : Release_BaseConfigVo
    {
        if (chapter is < 1 or > Chapters)
        {
            Log.Info("不存在该擂台章节" + chapter);
            return [];
        }
        List<T> rows = [];
        for (var id = first; id < first + StagesOfAChapter; id++)
            if (Row<T>(id) is { } row) rows.Add(row);
            else Log.Info("找不到擂台表格关卡id" + id);
        return rows;
    }
}
