using Game.Fight;
using Game.World;

namespace Realm.Battle;

/// <summary>Shows a player a battle that isn't one: two crowds before a town, for as long as he stays.</summary>
public sealed class Rehearsal : Feature
{
    const float Beat = 0.2f;
    static readonly string s_maps = Path.Combine(Engine.Folders.Packaged, "AllRes", "ab", "map", "json");

    sealed record Next(int Scene);

    readonly Dictionary<Role, Skirmish> _shown = [];

    [Operator("rehearse", "two crowds fight before a town, so many units in all: rehearse 40 101010")]
    void Begin(Role role, int units = 40, int town = 101010)
    {
        var row = Realm.Tables.Get<Release_TownConfigVo>(town) ?? throw new OperatorException($"there is no town {town}");
        var field = Realm.Tables.Get<Release_BattlefieldConfigVo>(row.battleFieldId)!;
        var grid = new Release_MapJsonData();
        grid.Init(File.ReadAllText(Path.Combine(s_maps, field.resId + ".txt")), field.width);
        _shown[role] = new(Realm.Tables, grid, row.atkPointList[0], units, role.Camp == 0 ? 1 : role.Camp);
        role.Push(new Release_PlayerEnterSceneRespMessageVo { sceneId = town });
    }

    [Request(301039)]
    void Ready(Session s, Release_PlayerEnterSceneOKReqVo request)
    {
        s.Reply(new Release_PlayerEnterSceneOKRespVo { sceneId = request.sceneId });
        s.Push(new Release_FightInfoWatchMessageVo { sceneId = request.sceneId, state = (int)EBattleState.watch, camp = (int)EGroupCamp.attack });
        s.Push(new Release_SceneSyncNotifyMessageVo { sceneId = request.sceneId, isFirst = true });
        Go(s.Role, new(request.sceneId));
    }

    [Timer]
    void Go(Role role, Next next)
    {
        if (!role.Online || !_shown.TryGetValue(role, out var skirmish)) return;
        var news = skirmish.Step(Beat);
        news.sceneId = next.Scene;
        role.Push(news);
        role.At(Now.AddSeconds(Beat), next);
    }

    [Request(301007)]
    void Leave(Session s, Release_PlayerLeaveSceneReqSendVo request)
    {
        _shown.Remove(s.Role);
        s.Reply(new Release_PlayerLeaveSceneRespMessageVo());
    }

    public override void Left(Role role) => _shown.Remove(role);
}
