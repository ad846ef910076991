/// <summary>
/// The tiles of a ground that is pulled about. Those out of sight sleep; what nobody has seen for a while leaves the graphics card and comes
/// back, a little ahead, when the view draws near.
/// </summary>
public sealed class GroundTiles
{
    const float Pace = 2;
    const int Patience = 4;
    static readonly Color s_paper = new(0.8f, 0.75f, 0.57f);

    sealed class Tile(Release_Texture texture)
    {
        public readonly Release_Texture Texture = texture;
        public LazyImage? Image;
        public bool Asked;
        public int Unseen;
    }

    readonly List<Tile> _tiles = [];
    string _name = "";
    int _timer;

    public int Count => _tiles.Count;
    public Node this[int index] => _tiles[index].Texture.Go;

    public void Add(Release_Texture texture)
    {
        texture.uiTexture.Meanwhile = s_paper;
        _tiles.Add(new(texture));
    }

    /// <summary>Gives the tiles the pictures "NAME0", "NAME1" ..., each when it is to be shown for the first time.</summary>
    public void Load(string name)
    {
        _name = name;
        _timer = BTimerMgr.Ins.AddTimerRepeat(_ => LetGo(), Pace);
    }

    /// <summary>Fetches all pictures, before more is seen at once than the view and what lies beside it.</summary>
    public void Fetch()
    {
        for (var i = 0; i < _tiles.Count; i++) Ask(i);
    }

    /// <summary>The tile has its picture at once, even if that is still being read: so whoever draws it knows that something is missing.</summary>
    void Ask(int index)
    {
        var tile = _tiles[index];
        tile.Asked = true;
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.TextureBg, _name + index), asset =>
        {
            if (asset is LazyImage image) tile.Texture.uiTexture.Show(new ImagePart(tile.Image = image));
        }, false, false);
    }

    /// <summary>Shows or hides a tile. Those beside the view are shown, too, so that their pictures are there when it gets to them.</summary>
    public void Show(int index, bool seen)
    {
        var tile = _tiles[index];
        if (seen && !tile.Asked && _name != "") Ask(index);
        else if (seen && !tile.Texture.Go.ActiveInHierarchy) tile.Image?.Load();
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
        _name = "";
    }
}
