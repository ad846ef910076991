using System.Numerics;

namespace Game.Fight;

public sealed partial class BattleMgr
{
    static readonly Vector3 fire_offest = new(0, 0.1f, 0);

    readonly List<Node> fireOilPool = [];
    readonly Dictionary<int, List<Node>> showOils = [];

    /// <summary>Sets every pit of oil on the field on fire.</summary>
    public void StartFireOil()
    {
        if (showOils.ContainsKey(curSceneId)) return;
        var map = Release_MapManager.g_Ins.currentMapJsonData;
        for (var x = 0; x < map.cellWidthCount; x++)
            for (var y = 0; y < map.cellHeightCount; y++)
            {
                if (map.cellArray[x, y] != (int)ECellType.fireOil || GetAFireOilIns() is not { } fire) continue;
                UITool.AddChild(fire, Battlefield.Ins.v_TransMonster);
                fire.SetActive(true);
                fire.Position = Release_MapManager.g_Ins.ChangePointTo3D(new(x, y)) + fire_offest;
            }
    }

    Node? GetAFireOilIns()
    {
        Node? fire;
        if (fireOilPool.Count > 0)
        {
            fire = fireOilPool[0];
            fireOilPool.RemoveAt(0);
        }
        else fire = Release_EffectManager.g_Ins.LoadResourcesEffect("youtong_fire", false, null);
        if (fire != null) AddShowOils(fire);
        return fire;
    }

    void AddShowOils(Node effect)
    {
        if (!showOils.TryGetValue(curSceneId, out var shown)) showOils[curSceneId] = shown = [];
        shown.Add(effect);
    }

    public void HideCurSceneFireOil()
    {
        if (!showOils.Remove(curSceneId, out var shown)) return;
        foreach (var fire in shown) fire.SetActive(false);
        fireOilPool.AddRange(shown);
    }

    /// <summary>The battle screen has opened: only the fires of its own scene burn.</summary>
    public void CheckShowFireOil()
    {
        if (showOils.TryGetValue(curSceneId, out var own)) own.ForEach(static f => f.SetActive(true));
        else foreach (var others in showOils.Values) others.ForEach(static f => f.SetActive(false));
    }

    void ForgetOils()
    {
        fireOilPool.Clear();
        showOils.Clear();
    }
}
