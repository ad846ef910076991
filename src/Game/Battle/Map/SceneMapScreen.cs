using System.Numerics;

namespace Game.Fight;

/// <summary>Always open: the window through which the battlefield is seen. It stays inside the map, and the camera follows it.</summary>
public sealed class Release_SceneMapMediator : Release_BaseMediator
{
    const float Left = 0.23f, Right = 0.3f, Above = 0.14f, Below = 0.24f; // of its size: boards, titles and the generals lie over its edges

    Release_GameObject go_offset = null!;
    Vector2 viewSize;

    /// <summary>The middle of what is seen, on the map.</summary>
    public Vector2 mapCenter { get; private set; }

    protected override void GetCom() => go_offset = Com<Release_GameObject>("go_offset");

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
    }

    protected override void FirstOpen()
    {
        mapCenter = default;
        viewSize = Screen<Release_AdapterScreenMediator>()?.GetAspectRatios() ?? new(1280, 720);
    }

    /// <summary>Whether a place of the map lies well within the window.</summary>
    public bool Sees(Vector2 place) => place.X > mapCenter.X - viewSize.X * Left && place.X < mapCenter.X + viewSize.X * Right
        && place.Y > mapCenter.Y - viewSize.Y * Above && place.Y < mapCenter.Y + viewSize.Y * Below;

    /// <summary>A new ground lies under the window.</summary>
    public void Clear() => mapCenter = default;

    public void SyncSceneMap()
    {
        if (!isInit) return;
        var corner = Release_MapManager.g_Ins.CalcMapOffset(viewSize, 1);
        go_offset.Position = new(-corner.X, corner.Y);
        mapCenter = corner + viewSize / 2;
        CameraMgr.g_Ins.CameraFollow(Release_MapManager.g_Ins.Change2DTo3D(mapCenter));
    }
}

public enum EEntityType { npc, monster, collect_item, portal }

/// <summary>Something on the map that can be touched.</summary>
public sealed class Release_MapEntityView : Release_BaseComponentView
{
    public Release_Button btn_entity = null!;
    public Release_Label lbl_name = null!;
    public int entityUid;
    public Vector3 position;
    public EEntityType entityType;

    public override void GetCom()
    {
        btn_entity = Com<Release_Button>("btn_entity");
        lbl_name = Com<Release_Label>("lbl_name");
    }
}
