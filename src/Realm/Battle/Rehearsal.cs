using Game.Fight;
using Game.World;

namespace Realm.Battle;

/// <summary>Shows a player a battle that isn't one: two crowds before a town, for as long as he stays.</summary>
public sealed class Rehearsal : Feature
{
    const float Beat = 0.2f;

    sealed record Next(int Scene);

    readonly Dictionary<Role, (int Scene, Skirmish Fight)> _shown = [];

    [Operator("rehearse", "two crowds fight before a town, so many units in all: rehearse 40 101010")]
    void Begin(Role role, int units = 40, int town = 101010)
    {
        var row = Realm.Tables.Get<Release_TownConfigVo>(town) ?? throw new OperatorException($"there is no town {town}");
        if (_shown.TryGetValue(role, out var shown) && shown.Scene == town)
        {
            shown.Fight.Units = units;
            return;
        }
        var seen = row.camp == role.Camp ? row.defPointList[0] : row.atkPointList[0]; // where the client looks first
        var grid = Get<Battles>().GridOf(row.battleFieldId);
        _shown[role] = (town, new(Realm.Tables, grid, Realm.Random, seen, units, role.Camp == 0 ? 1 : role.Camp));
        role.Push(new Release_PlayerEnterSceneRespMessageVo { sceneId = town });
    }

    public bool Shows(Role role) => _shown.ContainsKey(role);

    public void Ready(Session s, int scene)
    {
        s.Reply(new Release_PlayerEnterSceneOKRespVo { sceneId = scene });
        s.Push(new Release_FightInfoWatchMessageVo { sceneId = scene, state = (int)EBattleState.watch, camp = (int)EGroupCamp.attack });
        s.Push(new Release_SceneSyncNotifyMessageVo { sceneId = scene, isFirst = true });
        Go(s.Role, new(scene));
    }

    [Timer]
    void Go(Role role, Next next)
    {
        if (!role.Online || !_shown.TryGetValue(role, out var shown) || shown.Scene != next.Scene) return;
        var news = shown.Fight.Step(Beat);
        news.sceneId = next.Scene;
        role.Push(news);
        role.At(Now.AddSeconds(Beat), next);
    }

    public void End(Role role) => _shown.Remove(role);
    public override void Left(Role role) => End(role);
}
