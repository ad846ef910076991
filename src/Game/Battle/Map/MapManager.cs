using System.Numerics;

namespace Game.Fight;

/// <summary>
/// The battlefield that is shown: its ground, walls and cells, what the eye rests on, and the ways between the world, the map and the cells.
/// The map is counted from its upper left corner, y down.
/// </summary>
public sealed class Release_MapManager : Singleton<Release_MapManager>
{
    const int CountryWarField = 6, CapitalField = 4;
    const float FocusJump = 20; // map units; less isn't worth a journey
    const float Tall = 1.5f;    // a column

    static readonly (Vector3 Position, Vector3 Scale)[] s_columns =
    [
        (new(28.02f, 10.95f, -14.15f), new(1.65f, 3.233f, 1)), (new(33.16f, 7.13f, -14.15f), new(1.7f, 3.205f, 1)),
        (new(37.75f, 3.88f, -14.15f), new(1.7f, 3.15f, 1)), (new(43.08f, 2.27f, -16.36f), new(1.6f, 3.23f, 1)),
    ];

    public Release_BattlefieldConfigVo? currentBattlefieldConfigVo { get; private set; }
    public readonly Release_MapJsonData currentMapJsonData = new();

    /// <summary>Units of the small map in one of the map.</summary>
    public float smallMapScale { get; set; }
    /// <summary>Map units in one of the world.</summary>
    public float scaleOn { get; private set; }
    public Vector2 mapFocus { get; private set; }
    public Vector2 sceneMapSize { get; private set; }

    public readonly Release_WallEntity defultWall = new(), countryWarAtkWall = new();

    Node? fightGround, cloumns;
    Tween? focusTweener;

    static Release_SceneMapMediator? SceneMap => Screen<Release_SceneMapMediator>();
    static Release_BattleMediator? Screen => Screen<Release_BattleMediator>();

    // ---- life -------------------------------------------------------------------------------------------------

    public void Init()
    {
        scaleOn = (UiRootMgr.g_Ins.v_UiRoot?.DesignHeight ?? 720) / (2 * CameraMgr.cameraSize);
        SceneMap?.Open();
        if (fightGround) return;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(EM_ResPathType.Fight, "battleMap"), asset =>
        {
            fightGround = asset as Node;
            fightGround?.SetActive(false);
        }, false, true, false);
    }

    public void Reset()
    {
        focusTweener?.Stop();
        currentBattlefieldConfigVo = null;
        (smallMapScale, scaleOn, mapFocus, sceneMapSize) = (0, 0, default, default);
    }

    // ---- loading ----------------------------------------------------------------------------------------------

    /// <summary>False when there is no such battlefield.</summary>
    public bool ChangeMap(int battleFieldId)
    {
        currentBattlefieldConfigVo = Row<Release_BattlefieldConfigVo>(battleFieldId);
        if (currentBattlefieldConfigVo is not { } row)
        {
            Log.Error("ChangeMap Error!!! battleFieldId = " + battleFieldId);
            return false;
        }
        var progress = Screen<Release_ProgressMediator>();
        progress?.StartProgress(Release_Language.PreloadFight, null);
        progress?.SetProgressBarValue(0);
        var entry = Battlefield.Ins.Entry;
        AssetMgr.g_Ins.LoadTxt(PathHelper.GetResPath(EM_ResPathType.MapJson, row.resId), asset =>
        {
            if (entry != Battlefield.Ins.Entry || asset is not TextAsset text) return;
            currentMapJsonData.Init(text.Text, row.width);
            sceneMapSize = new(row.width, row.height);
            Battlefield.Ins.After(0, () => CreateFightGround(row));
        }, true, false);
        return true;
    }

    void CreateFightGround(Release_BattlefieldConfigVo row)
    {
        SceneMap?.Clear();
        if (AppSetting.v_BattleGrid) FieldGrid.Show();
        SceneMgr.g_Ins.ResourcesGC();
        var (a, b) = (row.width / scaleOn, row.height / scaleOn / CameraMgr.sinCameraAngle);
        if (fightGround is { Alive: true } ground)
        {
            ground.LocalEulerAngles = new(0, -180, 0);
            ground.LocalPosition = new(a * 0.5f, 0, -b * 0.5f);
            ground.LocalScale = new(a * 0.1f, 1, b * 0.1f);
        }
        Screen?.ChangeSmallMapTexture();
        var entry = Battlefield.Ins.Entry;
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.MapGround, row.resId), asset =>
        {
            if (entry == Battlefield.Ins.Entry) ShowGround(row, asset as LazyImage);
        }, true, false);
    }

    void ShowGround(Release_BattlefieldConfigVo row, LazyImage? picture)
    {
        if (fightGround is { Alive: true } ground)
        {
            ground.GetComponent<WorldPicture>()!.Picture = picture == null ? null : new ImagePart(picture);
            ground.SetActive(true);
        }
        MemPoolManager.g_Ins.PreMap(row);
        CreateWall(row);
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_battle_enter);
        BattleMgr.g_Ins.SetStartFocus(); // the field may be seen before the first news of it come, or only after them
    }

    void CreateWall(Release_BattlefieldConfigVo row)
    {
        defultWall.CreateWall(false);
        if (row.id == CountryWarField) countryWarAtkWall.CreateWall(true);
        else countryWarAtkWall.Hide();
        if (row.id == CapitalField) ShowColumns();
        else if (cloumns) cloumns!.SetActive(false);
    }

    void ShowColumns()
    {
        if (cloumns)
        {
            cloumns!.SetActive(true);
            return;
        }
        var parent = cloumns = new Node("Cloumns");
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.MapWall, "column"), asset =>
        {
            if (!parent || asset is not LazyImage picture) return;
            for (var i = 0; i < s_columns.Length; i++)
            {
                var (at, scale) = s_columns[i];
                var foot = new Node("cloumn" + i, parent) { LocalPosition = AsFarAsItsFoot(at, scale.Y * Tall), LocalScale = scale };
                var column = foot.AddComponent<WorldPicture>();
                (column.Picture, column.Size) = (new ImagePart(picture), new(0.83f, Tall));
            }
        }, true, true);
    }

    /// <summary>The same place to the eye, but as far away as the ground on which the picture stands: who is before it, hides it.</summary>
    static Vector3 AsFarAsItsFoot(Vector3 middle, float height) => new(middle.X, height / 4, middle.Y + middle.Z - height / 4);

    public void AddWallEffect(Node effect, bool isCountryWarAtk) =>
        UITool.AddChild(effect, isCountryWarAtk ? Battlefield.Ins.v_TransWallEffectCountryWarAtk : Battlefield.Ins.v_TransWallEffectDefult);

    public void DestoryWallEffect(bool isCountryWarAtk)
    {
        if (isCountryWarAtk) Battlefield.Ins.WallEffectCountryWarAtkDestroyChildren();
        else Battlefield.Ins.WallEffectDefultDestroyChildren();
    }

    // ---- what the eye rests on --------------------------------------------------------------------------------

    public void SetMapFocus(float x, float y, bool smooth, Action? callback)
    {
        focusTweener?.Stop();
        focusTweener = null;
        var goal = new Vector2(x, y);
        if (smooth && Vector2.Distance(mapFocus, goal) > FocusJump)
            focusTweener = Stage.Current.Tweens.Start(mapFocus, goal, 1, Look).Ease(Ease.SineInOut).Then(callback);
        else
        {
            Look(goal);
            callback?.Invoke();
        }
    }

    public bool Sees(Vector2 place) => SceneMap is not { } map || map.Sees(place);

    /// <summary>Glides to a place that is out of sight.</summary>
    public void BringIntoView(Vector2 place)
    {
        if (!Sees(place)) SetMapFocus(place.X, place.Y, true, null);
    }

    void Look(Vector2 focus)
    {
        mapFocus = focus;
        SceneMap?.SyncSceneMap();
        Screen?.SyncSceneMap();
    }

    /// <summary>Where the view begins on the map, kept inside it.</summary>
    public Vector2 CalcMapOffset(Vector2 viewSize, float scale) => KeepInside(mapFocus * scale - viewSize / 2, sceneMapSize * scale - viewSize);

    public static Vector2 CorrectMapOffset(Vector2 mapOffset, Vector2 mapSize, Vector2 viewSize) => KeepInside(mapOffset, mapSize - viewSize);

    /// <summary>A map smaller than the view lies at its far side.</summary>
    static Vector2 KeepInside(Vector2 offset, Vector2 bound) => new(Keep(offset.X, bound.X), Keep(offset.Y, bound.Y));
    static float Keep(float offset, float bound) => offset > bound ? bound : MathF.Max(offset, 0);

    // ---- places -----------------------------------------------------------------------------------------------

    public Vector2 Change3DTo2D(Vector3 pos) => new(pos.X * scaleOn, -pos.Z * CameraMgr.sinCameraAngle * scaleOn);
    public Vector3 Change2DTo3D(Vector2 pos) => scaleOn == 0 ? default : new(pos.X / scaleOn, 0, -pos.Y / CameraMgr.sinCameraAngle / scaleOn);

    public PosPoint Change3DToPoint(Vector3 pos) => currentMapJsonData.CellAt(Change3DTo2D(pos));
    public Vector3 ChangePointTo3D(PosPoint point) => Change2DTo3D(currentMapJsonData.CentreOf(point));
    public Vector2 ChangePointTo2D(PosPoint point) => Change3DTo2D(ChangePointTo3D(point));
    public PosPoint Change2DToPoint(Vector2 pos) => Change3DToPoint(Change2DTo3D(pos));

    public int GetPointCellType(PosPoint point) => currentMapJsonData[point];
}
