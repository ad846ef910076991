namespace Game.Fight;

/// <summary>The shortest ways between maps.</summary>
public sealed class Release_MapNavManager : Singleton<Release_MapNavManager>
{
    public const int NO_ROUTE = 65535;

    public sealed class MapRoute
    {
        public int prevMapIndex, distance = NO_ROUTE;
        public bool mapAdd;
    }

    readonly List<int> m_Maps = [];
    int[,] adjMatrix = new int[0, 0];
    MapRoute[] mapRoute = [];
    int sourceMapIndex;

    public void Init()
    {
        m_Maps.Clear();
        for (var map = 1; map <= 5; map++) AddMapNode(map);
        adjMatrix = new int[m_Maps.Count, m_Maps.Count];
        for (var i = 0; i < m_Maps.Count; i++)
            for (var j = 0; j < m_Maps.Count; j++) adjMatrix[i, j] = i == j ? 0 : NO_ROUTE;
        foreach (var (from, to) in (ReadOnlySpan<(int, int)>)[(1, 2), (2, 3), (3, 4), (3, 5)]) CreateMapRoute(from, to, 1);
    }

    public void AddMapNode(int mapId) => m_Maps.Add(mapId);

    public void CreateMapRoute(int mapId1, int mapId2, int distance)
    {
        if (Find(mapId1) is { } a && Find(mapId2) is { } b) adjMatrix[a, b] = adjMatrix[b, a] = distance;
    }

    int? Find(int mapId)
    {
        if (m_Maps.IndexOf(mapId) is >= 0 and var index) return index;
        Log.Error("map not found : " + mapId);
        return null;
    }

    public void Dijkstra(int sourceMapId)
    {
        if (Find(sourceMapId) is not { } source) return;
        mapRoute = [.. m_Maps.Select(static _ => new MapRoute())];
        mapRoute[sourceMapIndex = source].distance = 0;
        for (var current = source; current >= 0;)
        {
            mapRoute[current].mapAdd = true;
            var (next, nearest) = (-1, NO_ROUTE);
            for (var j = 0; j < mapRoute.Length; j++)
            {
                var way = mapRoute[current].distance + adjMatrix[current, j];
                if (way < mapRoute[j].distance) (mapRoute[j].distance, mapRoute[j].prevMapIndex) = (way, current);
                if (!mapRoute[j].mapAdd && mapRoute[j].distance < nearest) (next, nearest) = (j, mapRoute[j].distance);
            }
            current = next;
        }
    }

    /// <summary>The maps after the source, the next one on top; none when there is no way.</summary>
    public Stack<int>? NavToPos(int destMapId)
    {
        if (Find(destMapId) is not { } index || index >= mapRoute.Length || mapRoute[index].distance == NO_ROUTE) return null;
        var way = new Stack<int>();
        for (; index != sourceMapIndex; index = mapRoute[index].prevMapIndex) way.Push(m_Maps[index]);
        return way;
    }
}
