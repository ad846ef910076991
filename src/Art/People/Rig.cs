using SkiaSharp;

namespace Art;

/// <summary>The joints that a motion can turn. Crews share theirs, so they work in step.</summary>
enum Joint
{
    Hips, Torso, Head, Skirt, Weapon, Offhand, Load, Arm, NearThigh, NearShin, FarThigh, FarShin,
    Crew, Mount, Neck, Tail, NearFore, NearForeShin, FarFore, FarForeShin, NearHind, NearHindShin, FarHind, FarHindShin, Trunk, Wheel, Beam, Count,
}

/// <summary>A turn in degrees (clockwise) and a shift for every joint, and how far the whole puppet has left its place.</summary>
ref struct Pose(Span<float> turns, Span<SKPoint> shifts)
{
    readonly Span<float> turns = turns;
    readonly Span<SKPoint> shifts = shifts;
    public SKPoint Leap;

    /// <summary>Whether the missile has left: the arrow, the bolt, the stone.</summary>
    public bool Shot;

    /// <summary>Whether the bowstring is drawn.</summary>
    public bool Taut;

    public readonly ref float this[Joint joint] => ref turns[(int)joint];
    public readonly ref SKPoint Shift(Joint joint) => ref shifts[(int)joint];
}

/// <summary>How the pieces of one kind hang together.</summary>
sealed class Rig
{
    readonly record struct Bone(Joint Joint, int Parent, int Root, SKPoint At, float Rest, float Scale, int Piece);

    /// <summary>An arm that reaches for a grip: the shoulder lies on one bone, the grip on another.</summary>
    readonly record struct Reach(int Shoulder, SKPoint At, int Holder, SKPoint Grip, int Upper, int Lower, float Scale);

    const float UpperArm = 15, LowerArm = 15;
    const int Far = 0, Near = 100; // layers: arms and legs of the far side, then everything else
    static readonly Dictionary<PuppetKind, Rig> Rigs = Enum.GetValues<PuppetKind>().ToDictionary(kind => kind, Build);

    readonly List<Bone> bones = [];
    readonly List<Reach> arms = [];
    readonly List<(int Bone, int Layer)> order = [];
    readonly List<(int Bone, SKPoint Point)> contacts = [];

    public Gait Gait { get; private init; }
    public Craft Craft { get; private init; }

    public static Rig Of(PuppetKind kind) => Rigs[kind];

    static Rig Build(PuppetKind kind)
    {
        var rig = kind switch
        {
            PuppetKind.Spearman => new Rig { Gait = Gait.Feet, Craft = Craft.Spear }
                .Soldier(PuppetParts.Torso, PuppetParts.SoldierHead, PuppetParts.Spear, (0, -14), (0, 4)),
            PuppetKind.Swordsman => new Rig { Gait = Gait.Feet, Craft = Craft.Sword }.ShieldBearer(),
            PuppetKind.Archer => new Rig { Gait = Gait.Feet, Craft = Craft.Bow }.Bowman(),
            PuppetKind.Crossbowman => new Rig { Gait = Gait.Feet, Craft = Craft.Crossbow }
                .Soldier(PuppetParts.Jerkin, PuppetParts.HatHead, PuppetParts.Crossbow, (12, 4), (-8, 6)),
            PuppetKind.LightCavalry => new Rig { Gait = Gait.Horse, Craft = Craft.Sword }
                .Rider(PuppetParts.Chestnut, PuppetParts.Torso, PuppetParts.ClothHead, PuppetParts.Sabre),
            PuppetKind.HeavyCavalry => new Rig { Gait = Gait.Horse, Craft = Craft.Lance }
                .Rider(PuppetParts.Barded, PuppetParts.Torso, PuppetParts.HelmHead, PuppetParts.Lance),
            PuppetKind.General => new Rig { Gait = Gait.Horse, Craft = Craft.Lance }
                .Rider(PuppetParts.White, PuppetParts.Regalia, PuppetParts.GeneralHead, PuppetParts.Glaive),
            PuppetKind.Champion => new Rig { Gait = Gait.Feet, Craft = Craft.Spear }
                .Soldier(PuppetParts.Regalia, PuppetParts.GeneralHead, PuppetParts.Glaive, (0, -14), (0, 4)),
            PuppetKind.Elephant => new Rig { Gait = Gait.Elephant, Craft = Craft.Spear }.WarElephant(),
            PuppetKind.Ram => new Rig { Gait = Gait.Wheels, Craft = Craft.Ram }.BatteringRam(),
            PuppetKind.Catapult => new Rig { Gait = Gait.Wheels, Craft = Craft.Catapult }.StoneThrower(),
            PuppetKind.Lady => new Rig { Gait = Gait.Wheels, Craft = Craft.Fan }.Chariot(PuppetParts.LadyHead),
            _ => new Rig { Gait = Gait.Wheels, Craft = Craft.Fan }.Chariot(PuppetParts.SageHead),
        };
        rig.order.Sort((a, b) => a.Layer != b.Layer ? a.Layer - b.Layer : a.Bone - b.Bone);
        return rig;
    }

    // ---- building

    int Add(Joint joint, int parent, float x, float y, int piece, int layer, float rest = 0, float scale = 1)
    {
        var index = bones.Count;
        bones.Add(new Bone(joint, parent, parent < 0 ? index : bones[parent].Root, new(x, y), rest, scale, piece));
        if (piece >= 0) order.Add((index, layer));
        return index;
    }

    void AddArm(int shoulder, float x, float y, int holder, (float X, float Y) grip, int layer, int sleeve = -1, int hand = -1)
    {
        var upper = Add(Joint.Arm, -1, 0, 0, sleeve < 0 ? PuppetParts.Sleeve : sleeve, layer + 1);
        var lower = Add(Joint.Arm, -1, 0, 0, hand < 0 ? PuppetParts.Forearm : hand, layer);
        arms.Add(new Reach(shoulder, new(x, y), holder, new(grip.X, grip.Y), upper, lower, bones[bones[shoulder].Root].Scale));
    }

    void Touches(int bone, params ReadOnlySpan<float> points)
    {
        for (var i = 0; i < points.Length; i += 2) contacts.Add((bone, new(points[i], points[i + 1])));
    }

    Rig Soldier(int coat, int head, int weapon, (float, float) farGrip, (float, float) nearGrip)
    {
        var torso = Walker(0, coat, head);
        var arms = Add(Joint.Weapon, torso, 14, -9, weapon, Near + 60);
        AddArm(torso, 3, -24, arms, farGrip, Far + 5);
        AddArm(torso, -2, -24, arms, nearGrip, Near + 70);
        return this;
    }

    Rig ShieldBearer()
    {
        var torso = Walker(0, PuppetParts.Torso, PuppetParts.TigerHead);
        var sabre = Add(Joint.Weapon, torso, 12, -6, PuppetParts.Sabre, Near + 60);
        var shield = Add(Joint.Offhand, torso, 19, -14, PuppetParts.Shield, Near + 55);
        AddArm(torso, 3, -24, shield, (0, 0), Far + 5);
        AddArm(torso, -2, -24, sabre, (0.6f, 2), Near + 70);
        return this;
    }

    Rig Bowman()
    {
        var torso = Walker(0, PuppetParts.Jerkin, PuppetParts.ClothHead);
        var bow = Add(Joint.Weapon, torso, 22, -20, PuppetParts.Bow, Near + 60);
        var arrow = Add(Joint.Load, bow, -6, 0, PuppetParts.Arrow, Near + 59);
        AddArm(torso, 3, -24, bow, (0, 0), Far + 5);
        AddArm(torso, -2, -24, arrow, (0, 0), Near + 70);
        return this;
    }

    int Walker(float x, int coat, int head, float scale = 1, int depth = 0, Joint root = Joint.Hips)
    {
        var hips = Add(root, -1, x, -49, -1, 0, 0, scale);
        Leg(hips, -2, Joint.FarThigh, Joint.FarShin, depth + 10);
        Leg(hips, 2, Joint.NearThigh, Joint.NearShin, depth + 20);
        Add(Joint.Skirt, hips, 0, 2, PuppetParts.Skirt, depth + Near + 30);
        return UpperBody(hips, coat, head, depth);
    }

    int UpperBody(int hips, int coat, int head, int depth)
    {
        var torso = Add(Joint.Torso, hips, 0, 0, coat, depth + Near + 40);
        var skull = Add(Joint.Head, torso, 1, -28, head, depth + Near + 50, 0, 0.86f);
        Touches(torso, -10, -14, 10, -14);
        Touches(skull, -9, -12, 9, -16);
        return torso;
    }

    void Leg(int hips, float x, Joint thigh, Joint shin, int layer)
    {
        var upper = Add(thigh, hips, x, 0, PuppetParts.Thigh, layer + 1);
        var lower = Add(shin, upper, 0, 21.4f, PuppetParts.Shin, layer);
        Touches(lower, -4, 27.4f, 12, 27.4f);
    }

    Rig Rider(PuppetParts.Horse horse, int coat, int head, int weapon)
    {
        var body = Steed(horse);
        var hips = Add(Joint.Hips, body, -1, -18, -1, 0);
        var torso = UpperBody(hips, coat, head, 0);
        var thigh = Add(Joint.NearThigh, hips, 1, 0, PuppetParts.Thigh, Near + 32, -52);
        Add(Joint.NearShin, thigh, 0, 21.4f, PuppetParts.Shin, Near + 31, 58);
        Add(Joint.Skirt, hips, -1, 1, PuppetParts.Skirt, Near + 36, -8, 0.8f);
        var arms = Add(Joint.Weapon, torso, 15, -10, weapon, Near + 60);
        AddArm(torso, 3, -24, arms, weapon == PuppetParts.Sabre ? (4, 12) : (0, -14), Far + 5);
        AddArm(torso, -2, -24, arms, weapon == PuppetParts.Sabre ? (0.6f, 2) : (0, 4), Near + 70);
        return this;
    }

    int Steed(PuppetParts.Horse horse)
    {
        var body = Add(Joint.Mount, -1, 0, -58, horse.Body, Near + 10);
        Add(Joint.Tail, body, -38, -8, horse.Tail, Near);
        Add(Joint.Neck, body, 30, -6, horse.Neck, Near + 5);
        Hock(body, 25, Joint.FarFore, Joint.FarForeShin, horse.Fore, horse.ForeShin, Far + 20);
        Hock(body, -29, Joint.FarHind, Joint.FarHindShin, horse.Hind, horse.HindShin, Far + 10);
        Hock(body, 29, Joint.NearFore, Joint.NearForeShin, horse.Fore, horse.ForeShin, Near + 8);
        Hock(body, -27, Joint.NearHind, Joint.NearHindShin, horse.Hind, horse.HindShin, Near + 7);
        Touches(body, -30, 14, 24, 15);
        return body;
    }

    void Hock(int body, float x, Joint thigh, Joint shin, int upperPiece, int lowerPiece, int layer)
    {
        var upper = Add(thigh, body, x, 8, upperPiece, layer + 1);
        var lower = Add(shin, upper, 0, 20, lowerPiece, layer);
        Touches(lower, 0, 27);
    }

    Rig WarElephant()
    {
        var body = Add(Joint.Mount, -1, 0, -72, PuppetParts.ElephantBody, Near + 30);
        var head = Add(Joint.Neck, body, 42, -14, PuppetParts.ElephantHead, Near + 40);
        var trunk = Add(Joint.Trunk, head, 19, 8, PuppetParts.Trunk, Near + 38, -8);
        var middle = Add(Joint.Trunk, trunk, 0, 17, PuppetParts.Trunk, Near + 37, -10, 0.8f);
        Add(Joint.Trunk, middle, 0, 17, PuppetParts.Trunk, Near + 36, -18, 0.8f);
        Stump(body, 24, Joint.FarFore, Joint.FarForeShin, Far + 20);
        Stump(body, -22, Joint.FarHind, Joint.FarHindShin, Far + 20);
        Stump(body, 30, Joint.NearFore, Joint.NearForeShin, Near + 20);
        Stump(body, -29, Joint.NearHind, Joint.NearHindShin, Near + 20);
        Touches(body, -36, 28, 34, 28);
        var hips = Add(Joint.Hips, body, -4, -46, -1, 0);
        var torso = UpperBody(hips, PuppetParts.Torso, PuppetParts.SoldierHead, -60);
        var spear = Add(Joint.Weapon, torso, 14, -9, PuppetParts.Spear, Near + 5);
        AddArm(torso, 3, -24, spear, (0, -14), Far + 5);
        AddArm(torso, -2, -24, spear, (0, 4), Near + 8);
        return this;
    }

    void Stump(int body, float x, Joint thigh, Joint shin, int layer)
    {
        var upper = Add(thigh, body, x, 22, PuppetParts.Pillar, layer + 1);
        var lower = Add(shin, upper, 0, 20, PuppetParts.Foot, layer);
        Touches(lower, -8, 22, 9, 22);
    }

    int Carriage(float at, int frame, int layer, params ReadOnlySpan<float> wheels)
    {
        var body = Add(Joint.Mount, -1, at, 0, frame, layer);
        foreach (var x in wheels)
        {
            Add(Joint.Wheel, body, x, -15.6f, PuppetParts.Wheel, Near + 90);
            Touches(body, x, 0);
        }
        return body;
    }

    void Pusher(float x, int frame, (float, float) grip)
    {
        var torso = Walker(x, PuppetParts.Torso, PuppetParts.SoldierHead, 0.84f, -60, Joint.Crew);
        AddArm(torso, 3, -24, frame, grip, Far + 5);
        AddArm(torso, -2, -24, frame, (grip.Item1 - 3, grip.Item2 + 5), Near + 12);
    }

    Rig BatteringRam()
    {
        var house = Carriage(-8, PuppetParts.RamHouse, Near + 30, -40, 36);
        var log = Add(Joint.Beam, house, 0, -42, PuppetParts.RamLog, Near + 20);
        Pusher(-40, log, (-14, -4));
        Pusher(4, log, (30, -4));
        return this;
    }

    Rig StoneThrower()
    {
        var frame = Carriage(24, PuppetParts.CatapultFrame, Near + 30, -32, 34);
        var beam = Add(Joint.Beam, frame, 0, -62, PuppetParts.CatapultArm, Near + 25);
        Add(Joint.Load, beam, -64, -8, PuppetParts.Stone, Near + 24);
        Pusher(-54, frame, (-50, -34));
        return this;
    }

    Rig Chariot(int head)
    {
        var cart = Carriage(24, PuppetParts.Cart, Near - 40, -22, 24);
        var hips = Add(Joint.Hips, cart, -6, -36, -1, 0, 0, 0.92f);
        var torso = UpperBody(hips, PuppetParts.Robe, head, 0);
        var fan = Add(Joint.Weapon, torso, 24, -8, PuppetParts.Fan, Near + 60);
        AddArm(torso, -1, -24, fan, (0, 2), Near + 70, sleeve: PuppetParts.RobeShoulder, hand: PuppetParts.WideSleeve);
        Pusher(-52, cart, (-55, -38));
        return this;
    }

    // ---- placing

    public int Place(string state, float seconds, bool facingRight, Span<PlacedPart> parts)
    {
        Span<float> turns = stackalloc float[(int)Joint.Count];
        Span<SKPoint> shifts = stackalloc SKPoint[(int)Joint.Count];
        turns.Clear();
        shifts.Clear();
        var pose = new Pose(turns, shifts);
        Motion.Apply(ref pose, Gait, Craft, state, seconds);

        Span<SKMatrix> world = stackalloc SKMatrix[bones.Count];
        for (var i = 0; i < bones.Count; i++) world[i] = Locate(bones[i], pose, world);
        StandOnGround(world);
        foreach (var arm in arms) Stretch(arm, world);

        var unit = ToUnits(pose.Leap, facingRight);
        var count = 0;
        foreach (var (index, _) in order)
        {
            if (pose.Shot && bones[index].Joint == Joint.Load) continue;
            var piece = pose.Taut && bones[index].Piece == PuppetParts.Bow ? PuppetParts.DrawnBow : bones[index].Piece;
            parts[count++] = new PlacedPart(piece, SKMatrix.Concat(unit, world[index]));
        }
        return count;
    }

    static SKMatrix Locate(Bone bone, Pose pose, ReadOnlySpan<SKMatrix> world)
    {
        var local = Turned(bone.At + pose.Shift(bone.Joint), bone.Rest + pose[bone.Joint], bone.Scale);
        return bone.Parent < 0 ? local : SKMatrix.Concat(world[bone.Parent], local);
    }

    static SKMatrix Turned(SKPoint at, float degrees, float scale)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new SKMatrix(cos * scale, -sin * scale, at.X, sin * scale, cos * scale, at.Y, 0, 0, 1);
    }

    /// <summary>Lets every figure sink or rise until its lowest point touches y = 0: that is where weight comes from.</summary>
    void StandOnGround(Span<SKMatrix> world)
    {
        Span<float> lowest = stackalloc float[bones.Count];
        lowest.Fill(float.MinValue);
        foreach (var (bone, point) in contacts)
            lowest[bones[bone].Root] = MathF.Max(lowest[bones[bone].Root], world[bone].MapPoint(point).Y);
        for (var i = 0; i < bones.Count; i++)
            if (lowest[bones[i].Root] > float.MinValue) world[i].TransY -= lowest[bones[i].Root];
    }

    /// <summary>Bends an arm so that the hand lies on its grip.</summary>
    static void Stretch(Reach arm, Span<SKMatrix> world)
    {
        float upper = UpperArm * arm.Scale, lower = LowerArm * arm.Scale;
        var shoulder = world[arm.Shoulder].MapPoint(arm.At);
        var way = world[arm.Holder].MapPoint(arm.Grip) - shoulder;
        var distance = Math.Clamp(way.Length, 4, upper + lower - 0.2f);
        var bend = MathF.Acos(Math.Clamp((distance * distance + upper * upper - lower * lower) / (2 * distance * upper), -1, 1));
        var heading = MathF.Atan2(way.Y, way.X);
        var elbow = shoulder + Away(heading + bend, upper);
        var hand = shoulder + Away(heading, distance) - elbow;
        world[arm.Upper] = Turned(shoulder, (heading + bend) * 180 / MathF.PI - 90, arm.Scale);
        world[arm.Lower] = Turned(elbow, MathF.Atan2(hand.Y, hand.X) * 180 / MathF.PI - 90, arm.Scale);
    }

    static SKPoint Away(float angle, float distance) => new(distance * MathF.Cos(angle), distance * MathF.Sin(angle));

    static SKMatrix ToUnits(SKPoint leap, bool facingRight)
    {
        const float scale = 0.01f;
        var side = facingRight ? scale : -scale;
        return new SKMatrix(side, 0, leap.X * side, 0, scale, leap.Y * scale, 0, 0, 1);
    }
}
