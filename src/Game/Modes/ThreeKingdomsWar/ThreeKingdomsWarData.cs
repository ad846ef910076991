using Game.Arena;
using Game.Fight;

namespace Game.ThreeKindomsWar;

/// <summary>A stage of the campaign as the player has it before him.</summary>
public sealed class Release_ThreeKindomsWarVo(int id, ArenaTaskProgressState state)
{
    public readonly int id = id;
    public ArenaTaskProgressState state = state;
    public readonly Release_InstanceWarConfigVo? configVo = Release_ThreeKindomsWarData.Row(id);
}

/// <summary>What the player looks at, which needn't be where his troops fight.</summary>
public sealed class BSelectThreeKindomsWarVo
{
    public int curSelectWarId, curChapterId;
    public Release_ThreeKindomsWarVo? curThreeKindomsWarVo;

    /// <summary>Turns to a line, and on it to the chapter and the stage that come next.</summary>
    public void UpdateInfo(int line)
    {
        curSelectWarId = line;
        if (line is < 1 or > Release_ThreeKindomsWarData.Lines) Log.Error("没有该战线类型");
        else if (Release_ThreeKindomsWarData.Ins.GetCurSceneID(line) is > 0 and var next)
        {
            curChapterId = Release_ThreeKindomsWarData.Row(next)?.chapter_map ?? 1;
            curThreeKindomsWarVo = Release_ThreeKindomsWarData.Ins.Find(next) ?? curThreeKindomsWarVo;
        }
        Release_ThreeKindomsWarData.Ins.UpdateThreeKindomsWarProgressDelegate?.Invoke(line);
    }
}

/// <summary>The campaign on its three war lines.</summary>
public sealed partial class Release_ThreeKindomsWarData : Release_BaseData
{
    public const int Lines = 3;

    public static Release_ThreeKindomsWarData Ins => DataMgr.g_Ins.GetBaseData<Release_ThreeKindomsWarData>()!;

    /// <summary>By line and chapter.</summary>
    public readonly Dictionary<(int Line, int Chapter), OrderedDictionary<int, Release_ThreeKindomsWarVo>> dicThreekindomsWarVo = [];
    public Release_DupWarInfoMessageVo curLastUnlockDupWarInfoVo = new();
    public BSelectThreeKindomsWarVo curSelectThreeKindomsWarVo = new();
    public Action<int, int>? UpdateThreeKindomsWarDelegate;
    public Action<int>? UpdateThreeKindomsWarProgressDelegate;

    public static Release_InstanceWarConfigVo? Row(int stage) => Row<Release_InstanceWarConfigVo>(stage);

    public override void Reset()
    {
        dicThreekindomsWarVo.Clear();
        (curLastUnlockDupWarInfoVo, curSelectThreeKindomsWarVo, UpdateThreeKindomsWarDelegate) = (new(), new(), null);
    }

    // ---- how far the player has come --------------------------------------------------------------------------

    public static int FirstStageOf(int line, int chapter) => 700001 + line * 1000 + chapter * 100;

    /// <summary>The stage that comes next on a line; after the last that one remains. -1 where there is none.</summary>
    public int GetCurSceneID(int line)
    {
        if (line is < 1 or > Lines) return -1;
        var won = curLastUnlockDupWarInfoVo.LastWon(line);
        return won == 0 ? FirstStageOf(line, 1) : Row(won) is not { } row ? -1 : row.nextid != 0 ? row.nextid : won;
    }

    public bool IsWon(int stage) => Row(stage) is { } row && curLastUnlockDupWarInfoVo.LastWon(row.warid) >= stage;

    /// <summary>Stages won on a line.</summary>
    public int ProgressOf(int line) =>
        curLastUnlockDupWarInfoVo.LastWon(line) is not 0 and var won ? won % 100 + (won % 1000 / 100 - 1) * StageProgress.StagesOfAChapter : 0;

    /// <summary>The battle that is shown is a defence.</summary>
    public static bool IsDefendWar => Defends(BattleMgr.g_Ins.curSceneId);

    public static bool Defends(int scene) => Row(scene) is { attordef: 1 };

    // ---- stages -----------------------------------------------------------------------------------------------

    public Release_ThreeKindomsWarVo? Find(int stage) =>
        Row(stage) is { } row ? dicThreekindomsWarVo.GetValueOrDefault((row.warid, row.chapter_map))?.GetValueOrDefault(stage) : null;

    public void UpdateThreeKindomsWar(int line, int chapter)
    {
        if (GetCurSceneID(line) is not (> 0 and var next)) return;
        if (!dicThreekindomsWarVo.TryGetValue((line, chapter), out var stages)) dicThreekindomsWarVo.Add((line, chapter), stages = []);
        foreach (var row in StageProgress.RowsOf<Release_InstanceWarConfigVo>(chapter, FirstStageOf(line, chapter)))
        {
            if (StageProgress.Of(row.id, row.openlevel, next) is not { } state) continue;
            if (stages.TryGetValue(row.id, out var stage)) stage.state = state;
            else stages.Add(row.id, new(row.id, state));
        }
        UpdateThreeKindomsWarDelegate?.Invoke(line, chapter);
    }
}

public sealed class Release_PushDupWarReceive : Release_BaseReceive<Release_PushDupWarMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushDupWarMessageVo vo)
    {
        if (vo.dupwar is not { } record) return;
        var campaign = Release_ThreeKindomsWarData.Ins;
        campaign.curLastUnlockDupWarInfoVo.UpdateData(record);
        var changed = Enumerable.Range(1, Release_ThreeKindomsWarData.Lines).FirstOrDefault(line => record.LastWon(line) != 0);
        if (changed != 0) campaign.curSelectThreeKindomsWarVo.UpdateInfo(changed);
    }
}
