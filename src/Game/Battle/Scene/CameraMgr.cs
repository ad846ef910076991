using System.Numerics;

/// <summary>The eye on the battlefield, always at the same angle and distance, and the way from the world to the interface that lies over it.</summary>
public sealed class CameraMgr
{
    public const float DISTANCE = 20, cameraSize = 6.5f, CameraAngle = 45;

    public static readonly CameraMgr g_Ins = new();

    public static float sinCameraAngle => 0.70710677f;
    public static float cosCameraAngle => 0.70710677f;

    Vector3 offset;

    public Camera? Camera3d { get; private set; }

    public void InitCamera3d(Node? node)
    {
        Camera3d = node?.GetOrAddComponent<Camera>();
        if (Camera3d == null) return;
        Camera3d.Size = cameraSize;
        offset = new(0, DISTANCE * sinCameraAngle, -DISTANCE * cosCameraAngle);
    }

    public void CameraFollow(Vector3 camera3DCenter)
    {
        if (Camera3d is not { Alive: true } camera) return;
        camera.Node.LocalPosition = camera3DCenter + offset;
        camera.Node.LocalEulerAngles = new(CameraAngle, 0, 0);
    }

    /// <summary>Draws the battlefield and what floats over it, or spares the work.</summary>
    public void Show(bool shown)
    {
        if (Camera3d is { Alive: true } camera) camera.Node.SetActive(shown);
        UiRootMgr.g_Ins.v_PanelHud?.SetActive(shown);
    }

    /// <summary>Whether a point of the world lies in the picture.</summary>
    public bool Sees(Vector3 vec)
    {
        if (Camera3d is not { Alive: true } camera || UiRootMgr.g_Ins.v_UiRoot is not { } root) return true; // nothing is shown yet, so nothing is hidden
        var at = camera.Project(vec);
        return MathF.Abs(at.X) < root.DesignWidth / 2 && MathF.Abs(at.Y) < root.DesignHeight / 2;
    }

    /// <summary>Where a node of the interface must stand to lie over a point of the world.</summary>
    public Vector3 WorldPointToHudPos(Vector3 vec)
    {
        if (Camera3d is not { Alive: true } camera) return default;
        return new(camera.Project(vec), 0);
    }

    /// <summary>A point of the interface in units of the screen, from its lower left corner.</summary>
    public Vector3 WorldPointToUI(Vector3 vec)
    {
        var root = UiRootMgr.g_Ins;
        var local = root.GetTrasnsPosByUiRoot(vec with { Z = 0 });
        return new(local.X + (root.v_UiRoot?.DesignWidth ?? 0) / 2f, local.Y + (root.v_UiRoot?.DesignHeight ?? 0) / 2f, 0);
    }
}
