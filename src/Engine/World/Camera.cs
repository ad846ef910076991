using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Looks at the world without perspective, along its node's z axis; the node's rotation decides the angle. What it sees lies behind the
/// interface. Places on the picture are units of the interface, from its centre, y up.
/// </summary>
public sealed class Camera : Component
{
    readonly List<Scenic> _seen = [];
    float _size = 5;
    int _painted;

    /// <summary>Half the height of what it sees, in units of the world.</summary>
    public float Size
    {
        get => _size;
        set
        {
            _size = value;
            Node?.Stage.Touch();
        }
    }

    /// <summary>The height of the picture in units of the interface.</summary>
    public float PictureHeight { get; set; } = 720;

    /// <summary>Cameras with less are drawn first.</summary>
    public int Depth { get; set; }

    /// <summary>The layers that it sees, a bit each.</summary>
    public int Layers { get; set; } = -1;

    /// <summary>What its picture goes into, if not into the window.</summary>
    public RenderTexture? Target { get; private set; }

    /// <summary>Gives it a picture of its own, which a widget or another thing can show.</summary>
    public RenderTexture DrawInto(int width, int height)
    {
        PictureHeight = height;
        return Target = new(width, height, canvas =>
        {
            canvas.PushMatrix(Matrix3x2.CreateTranslation(width / 2f, height / 2f));
            Draw(canvas);
            canvas.Pop();
        });
    }

    public override Steps Wants => Steps.Update;
    public override void Update(float seconds)
    {
        if (Node.Stage.Picture() is var picture && picture == _painted) return;
        _painted = picture;
        Target?.Repaint();
    }

    /// <summary>The interface's units in one of the world.</summary>
    public float Scale => PictureHeight / (2 * _size);

    /// <summary>From the world to places on the picture; z then grows away from the eye.</summary>
    public Matrix4x4 View
    {
        get
        {
            Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(Node.Rotation) * Matrix4x4.CreateTranslation(Node.Position), out var view);
            return view * Matrix4x4.CreateScale(Scale, Scale, 1);
        }
    }

    public Vector2 Project(Vector3 world)
    {
        var p = Vector3.Transform(world, View);
        return new(p.X, p.Y);
    }

    /// <summary>The point of the ground, where y is 0, that is seen at a place on the picture.</summary>
    public Vector3 GroundAt(Vector2 place)
    {
        Matrix4x4.Invert(View, out var back);
        var eye = Vector3.Transform(new(place, 0), back);
        var ray = Vector3.TransformNormal(Vector3.UnitZ, back);
        return MathF.Abs(ray.Y) < 1e-6f ? eye with { Y = 0 } : eye - ray * (eye.Y / ray.Y);
    }

    /// <summary>Sees so much that nobody can follow a single figure.</summary>
    internal bool Crowded => _seen.Count > 250;

    /// <summary>Fetches the memory for figures before there are any, within a few pictures.</summary>
    public static void Prepare(Canvas canvas) => FigureSheet.Here.Study(canvas);

    /// <summary>Draws what it sees around the origin of the canvas, far things first.</summary>
    public void Draw(Canvas canvas)
    {
        FigureSheet.Here.Study(canvas);
        var view = View;
        var half = new Vector2(PictureHeight * 2, PictureHeight) / 2; // wide enough for any window
        _seen.Clear();
        foreach (var scenic in Node.Stage.Scenery)
        {
            if ((Layers & 1 << scenic.Node.Layer) == 0 || !scenic.Seen) continue;
            var p = Vector3.Transform(scenic.Node.Position, view);
            var reach = scenic.Radius * Scale * MathF.Max(1, scenic.Node.LossyScale.Y);
            if (MathF.Abs(p.X) > half.X + reach || MathF.Abs(p.Y) > half.Y + reach) continue;
            scenic.Distance = p.Z;
            _seen.Add(scenic);
        }
        _seen.Sort(static (a, b) =>
            a.Order != b.Order ? a.Order.CompareTo(b.Order)
            : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
            : a.Number.CompareTo(b.Number));
        foreach (var scenic in _seen) scenic.Draw(canvas, this, Canvas.Place(scenic.Node.World * view));
        WorldEffect.DrawWaiting(canvas);
    }

    public static bool Any(Stage stage) => stage.Cameras.Exists(static c => c.Target == null);

    /// <summary>Draws what all cameras of a stage see, the origin of the canvas being the centre of the picture.</summary>
    public static void DrawAll(Stage stage, Canvas canvas)
    {
        for (var i = 0; i < stage.Cameras.Count; i++) if (stage.Cameras[i].Target == null) stage.Cameras[i].Draw(canvas);
        if (canvas.Incomplete) stage.Touch(); // pictures are on their way
    }

    protected override void OnEnable()
    {
        Node.Stage.Cameras.Add(this);
        Node.Stage.Cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
    }

    protected override void OnDisable() => Node.Stage.Cameras.Remove(this);
}

/// <summary>Something that stands in the world and is seen by cameras.</summary>
public abstract class Scenic : Component
{
    static long s_number;

    internal float Distance;
    internal long Number = ++s_number;

    /// <summary>What has less lies below, such as the ground; of equal ones the farther one does.</summary>
    public int Order { get; set; }

    /// <summary>How far it reaches around its node, in the world's units; what lies farther outside isn't drawn.</summary>
    public float Radius { get; set; } = 3;

    public Color Color { get; set; } = Color.White;

    /// <summary>False while it has nothing to show.</summary>
    internal virtual bool Seen => true;

    /// <summary>Draws itself; <paramref name="place"/> leads from the node's x and y axis to the picture, y down.</summary>
    protected internal abstract void Draw(Canvas canvas, Camera camera, in Matrix3x2 place);

    /// <summary>It moves: the picture is drawn anew, unless only cameras with a picture of their own are on.</summary>
    protected void Stir()
    {
        if (Camera.Any(Node.Stage)) Node.Stage.Touch();
    }

    protected override void OnEnable() => Node.Stage.Scenery.Add(this);
    protected override void OnDisable() => Node.Stage.Scenery.Remove(this);

    public override Component Copy()
    {
        var copy = (Scenic)base.Copy();
        copy.Number = ++s_number;
        return copy;
    }
}

/// <summary>A picture in the world: upright in the node's x and y plane, or lying on the ground.</summary>
public sealed class WorldPicture : Scenic
{
    ImagePart? _part;

    public ImagePart? Picture { get => _part; set { _part = value; Node?.Stage.Touch(); } }

    /// <summary>Its size in the node's space; that of the picture at 100 pixels a unit unless given.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Lies in the x and z plane, its lower edge towards the viewer while the node is turned by half a circle about y.</summary>
    public bool Flat { get; set; }

    protected internal override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        if (_part == null) return;
        var size = Size != default ? Size : _part.Size / 100;
        var lying = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateRotationY(MathF.PI);
        canvas.PushMatrix(Flat ? Canvas.Place(lying * Node.World * camera.View) : place);
        canvas.DrawSprite(_part, new SKRect(-size.X / 2, -size.Y / 2, size.X / 2, size.Y / 2), (SKColor)Color);
        canvas.Pop();
    }
}
