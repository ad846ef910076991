/// <summary>
/// The tiles of a ground that is pulled about. Those out of sight sleep; what nobody has seen for a while leaves the graphics card and comes
/// back, a little ahead, when the view draws near.
/// </summary>
public sealed class GroundTiles
{
    const float Pace = 2;
    const int Patience = 4;

    sealed class Tile(Release_Texture texture)
    {
        public readonly Release_Texture Texture = texture;
        public LazyImage? Image;
        public int Unseen;
    }

    readonly List<Tile> _tiles = [];
    int _timer;

    public int Count => _tiles.Count;
    public Node this[int index] => _tiles[index].Texture.Go;

    public void Add(Release_Texture texture) => _tiles.Add(new(texture));

    /// <summary>Takes the pictures "NAME0", "NAME1" ... for the tiles.</summary>
    public void Load(string name, Action? done = null)
    {
        var left = _tiles.Count;
        for (var i = 0; i < _tiles.Count; i++)
        {
            var tile = _tiles[i];
            AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.TextureBg, name + i), asset =>
            {
                if (asset is LazyImage image && tile.Texture.Go) tile.Texture.uiTexture.Show(new ImagePart(tile.Image = image));
                if (--left == 0) done?.Invoke();
            }, true, false);
        }
        _timer = BTimerMgr.Ins.AddTimerRepeat(_ => LetGo(), Pace);
    }

    public void Show(int index, bool seen)
    {
        var tile = _tiles[index];
        if (seen && !tile.Texture.Go.ActiveInHierarchy) tile.Image?.Load();
        tile.Texture.SetActive(seen);
    }

    void LetGo()
    {
        foreach (var tile in _tiles)
            if (tile.Texture.Go.ActiveInHierarchy) tile.Unseen = 0;
            else if (++tile.Unseen == Patience) tile.Image?.Release();
    }

    public void Clear()
    {
        BTimerMgr.Ins.RemoveTimer(_timer);
        _tiles.Clear();
    }
}
