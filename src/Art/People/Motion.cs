namespace Art;

/// <summary>What carries a puppet.</summary>
enum Gait { Feet, Horse, Elephant, Wheels }

/// <summary>What its hands do.</summary>
enum Craft { Spear, Sword, Bow, Crossbow, Lance, Fan, Ram, Catapult }

/// <summary>Movement: the legs of a gait and the arms of a craft, wound up and released together.</summary>
static class Motion
{
    /// <summary>The moments of every blow: drawn back, landed, pulled out.</summary>
    const float Drawn = 0.3f, Landed = 0.4f, Held = 0.58f;

    public static float Length(string state, Gait gait) => state switch
    {
        "Idle" => 2.4f,
        "Run" => gait switch { Gait.Feet => 0.66f, Gait.Horse => 0.6f, Gait.Elephant => 1.3f, _ => 0.9f },
        "Death" => 1.3f,
        "Stun" => 1.2f,
        "Repulse" => 0.7f,
        "Hit" => 0.35f,
        _ => state.StartsWith("Skill") ? 1.3f : 1,
    };

    public static bool Loops(string state) => state is "Idle" or "Run" or "Stun";

    public static void Apply(ref Pose pose, Gait gait, Craft craft, string state, float seconds)
    {
        var time = seconds / Length(state, gait);
        time = Loops(state) ? time - MathF.Floor(time) : Math.Clamp(time, 0, 1);
        switch (state)
        {
            case "Idle": Stand(ref pose, gait, time); Carry(ref pose, craft, time, 0); break;
            case "Run": Run(ref pose, gait, time); Carry(ref pose, craft, time, 1); break;
            case "Death": Fall(ref pose, gait, time); Carry(ref pose, craft, 0, 0); break;
            case "Stun": Stand(ref pose, gait, time); Carry(ref pose, craft, time, 0); Reel(ref pose, time); break;
            case "Repulse": Stand(ref pose, gait, 0); Carry(ref pose, craft, 0, 0); FlyBack(ref pose, time, 26); break;
            case "Hit": Stand(ref pose, gait, 0); Carry(ref pose, craft, 0, 0); FlyBack(ref pose, time, 5); break;
            case "Skill02": Pounce(ref pose, gait, craft, time); break;
            case "Skill03": Flurry(ref pose, gait, craft, time); break;
            case "Skill04": Rally(ref pose, gait, craft, time); break;
            default: Fight(ref pose, gait, craft, time, state); break;
        }
    }

    static void Fight(ref Pose pose, Gait gait, Craft craft, float time, string state)
    {
        if (craft is Craft.Bow or Craft.Crossbow) Brace(ref pose, time); else Lunge(ref pose, gait, time);
        Strike(ref pose, craft, time, state);
    }

    // ---- skills; the first is the great blow of each craft

    /// <summary>A leap high over the field that ends in a blow from above.</summary>
    static void Pounce(ref Pose pose, Gait gait, Craft craft, float time)
    {
        Fight(ref pose, gait, craft, time, "Attack02");
        if (gait == Gait.Wheels) return;
        var air = gait == Gait.Feet ? 1 : 0.55f;
        pose.Leap = new(Keys(time, 0, 0, 0.12f, -8, Landed, 30 * air, 0.7f, 30 * air, 1, 0),
            -64 * air * MathF.Sin(MathF.PI * Math.Clamp((time - 0.1f) / (Landed - 0.08f), 0, 1)));
        var tucked = Keys(time, 0.1f, 0, 0.24f, 1, Landed - 0.02f, 0.2f, Landed + 0.04f, 0);
        if (gait == Gait.Feet)
        {
            pose[Joint.NearThigh] -= 66 * tucked; pose[Joint.NearShin] += 86 * tucked;
            pose[Joint.FarThigh] -= 30 * tucked; pose[Joint.FarShin] += 70 * tucked;
        }
        else
        {
            pose[Joint.Mount] -= 16 * tucked;
            pose[Joint.NearHindShin] += 50 * tucked; pose[Joint.FarHindShin] += 40 * tucked;
        }
        pose[Joint.Skirt] -= 24 * tucked;
    }

    /// <summary>Three quick blows, each a step further forward.</summary>
    static void Flurry(ref Pose pose, Gait gait, Craft craft, float time)
    {
        var blow = Math.Min(2, (int)(time * 3.2f));
        var beat = blow < 2 ? (time * 3.2f - blow) * 0.72f : (time - 0.625f) / 0.375f; // the last one is played to its end
        Fight(ref pose, gait, craft, Math.Clamp(beat, 0, 1), blow == 1 ? "Attack02" : "Attack01");
        if (craft is Craft.Bow or Craft.Crossbow || gait == Gait.Wheels) return;
        pose.Leap.X += Keys(time, 0, 0, 0.12f, 10, 0.3f, 12, 0.44f, 24, 0.62f, 26, 0.76f, 40, 0.86f, 40, 1, 0);
    }

    /// <summary>The weapon goes up to the sky, the whole figure shakes with the cry, then it points at the enemy.</summary>
    static void Rally(ref Pose pose, Gait gait, Craft craft, float time)
    {
        Stand(ref pose, gait, 0);
        Carry(ref pose, craft, 0, 0);
        var raised = Keys(time, 0, 0, 0.22f, 1, 0.64f, 1, 0.74f, 0);
        var pointed = Keys(time, 0.64f, 0, 0.74f, 1, 0.88f, 1, 1, 0);
        var shaking = raised * Wave(time, 1, 11);
        pose[Joint.Torso] += -13 * raised + 12 * pointed + shaking * 1.6f;
        pose[Joint.Head] += -12 * raised + shaking * 2;
        pose[Joint.Weapon] += craft switch
        {
            Craft.Sword => -34 * raised + 58 * pointed,
            Craft.Bow or Craft.Crossbow => -60 * raised - 16 * pointed,
            Craft.Fan => -40 * raised + 60 * pointed,
            _ => 8 * raised + 70 * pointed,
        } + shaking * 3;
        pose.Shift(Joint.Weapon) = new(-4 * raised + 10 * pointed, -24 * raised - 8 * pointed);
        pose[Joint.Mount] += gait == Gait.Horse ? -24 * raised : gait == Gait.Elephant ? -8 * raised : shaking;
        pose[Joint.NearFore] -= 50 * raised; pose[Joint.NearForeShin] += 70 * raised;
        pose[Joint.FarFore] -= 36 * raised; pose[Joint.FarForeShin] += 60 * raised;
        pose[Joint.Neck] -= 10 * raised;
        pose[Joint.Trunk] -= 60 * raised;
        pose[Joint.FarThigh] -= 12 * raised + 14 * pointed; pose[Joint.FarShin] += 14 * raised + 16 * pointed;
    }

    /// <summary>The value at a time between keys, given as time, value, time, value...; it eases in and out of every key.</summary>
    static float Keys(float time, params ReadOnlySpan<float> keys)
    {
        if (time <= keys[0]) return keys[1];
        for (var i = 2; i < keys.Length; i += 2)
            if (time <= keys[i])
            {
                var t = (time - keys[i - 2]) / (keys[i] - keys[i - 2]);
                return keys[i - 1] + (keys[i + 1] - keys[i - 1]) * t * t * (3 - 2 * t);
            }
        return keys[^1];
    }

    /// <summary>One value through a blow: rest, drawn back, landed, and home again.</summary>
    static float Blow(float time, float rest, float drawn, float landed) =>
        Keys(time, 0, rest, Drawn, drawn, Landed, landed, Held, landed * 0.94f + rest * 0.06f, 1, rest);

    static float Wave(float time, float size, float turns = 1) => size * MathF.Sin(time * turns * MathF.Tau);

    // ---- gaits

    static void Stand(ref Pose pose, Gait gait, float time)
    {
        pose[Joint.Torso] = Wave(time, 1.5f);
        pose[Joint.Head] = -Wave(time, 2);
        pose[Joint.Skirt] = -Wave(time, 1.5f);
        pose[Joint.Tail] = Wave(time, 7);
        pose[Joint.Neck] = Wave(time + 0.1f, 2.5f);
        pose[Joint.Trunk] = Wave(time, 5);
        if (gait == Gait.Horse)
        {
            var paw = 0.5f - 0.5f * MathF.Cos(time * MathF.Tau);
            pose[Joint.NearFore] = -34 * paw;
            pose[Joint.NearForeShin] = 70 * paw;
        }
        if (gait is Gait.Horse or Gait.Elephant) return;
        pose[Joint.NearThigh] = 13; pose[Joint.NearShin] = 4;
        pose[Joint.FarThigh] = -20; pose[Joint.FarShin] = 16;
    }

    static void Run(ref Pose pose, Gait gait, float time)
    {
        pose[Joint.Torso] = 12 + Wave(time, 3, 2);
        pose[Joint.Head] = -8;
        pose[Joint.Skirt] = 8 + Wave(time, 8);
        pose[Joint.Wheel] = time * 180;
        if (gait is Gait.Feet or Gait.Wheels)
        {
            Stride(ref pose, Joint.NearThigh, Joint.NearShin, time, 36, 46);
            Stride(ref pose, Joint.FarThigh, Joint.FarShin, time + 0.5f, 36, 46);
            if (gait == Gait.Feet) pose.Leap.Y = -4 * MathF.Abs(MathF.Cos(time * MathF.Tau));
            else pose[Joint.Mount] = Wave(time, 0.8f, 2);
            return;
        }
        var (reach, fold) = gait == Gait.Horse ? (38f, 62f) : (17f, 26f);
        var gallop = gait == Gait.Horse;
        Stride(ref pose, Joint.NearFore, Joint.NearForeShin, time, reach, fold);
        Stride(ref pose, Joint.FarFore, Joint.FarForeShin, time + (gallop ? 0.12f : 0.5f), reach, fold);
        Stride(ref pose, Joint.NearHind, Joint.NearHindShin, time + (gallop ? 0.5f : 0.25f), reach, fold);
        Stride(ref pose, Joint.FarHind, Joint.FarHindShin, time + (gallop ? 0.62f : 0.75f), reach, fold);
        pose[Joint.Mount] = Wave(time, gallop ? 5 : 1.5f);
        pose[Joint.Neck] = 10 - Wave(time, gallop ? 9 : 4);
        pose[Joint.Tail] = gallop ? 42 + Wave(time, 10) : Wave(time, 8);
        pose[Joint.Trunk] = Wave(time, 8);
        pose[Joint.Torso] = gallop ? 14 - Wave(time, 5) : 3 + Wave(time, 2);
        if (gallop) pose.Leap.Y = -5 * MathF.Max(0, MathF.Sin((time + 0.15f) * MathF.Tau));
    }

    static void Stride(ref Pose pose, Joint thigh, Joint shin, float time, float reach, float fold)
    {
        var phase = time * MathF.Tau;
        pose[thigh] = -5 - reach * MathF.Sin(phase);
        pose[shin] = fold * 0.25f + fold * MathF.Max(0, MathF.Cos(phase - 0.3f));
    }

    static void Lunge(ref Pose pose, Gait gait, float time)
    {
        pose[Joint.Torso] = Blow(time, 0, -12, 18);
        pose[Joint.Head] = Blow(time, 0, 8, -12);
        pose[Joint.Skirt] = Blow(time, 0, -8, 10);
        switch (gait)
        {
            case Gait.Feet:
                pose[Joint.FarThigh] = Blow(time, -20, -26, -54); pose[Joint.FarShin] = Blow(time, 16, 26, 48);
                pose[Joint.NearThigh] = Blow(time, 13, 18, 44); pose[Joint.NearShin] = Blow(time, 4, 24, 6);
                pose.Leap.X = Blow(time, 0, -6, 14);
                break;
            case Gait.Horse:
                pose[Joint.Mount] = Blow(time, 0, -20, 5);
                pose[Joint.Neck] = Blow(time, 0, -8, 14);
                pose[Joint.NearFore] = Blow(time, 0, -58, -12); pose[Joint.NearForeShin] = Blow(time, 0, 88, 10);
                pose[Joint.FarFore] = Blow(time, 0, -44, -20); pose[Joint.FarForeShin] = Blow(time, 0, 74, 14);
                pose[Joint.NearHind] = Blow(time, 0, 8, 12); pose[Joint.FarHind] = Blow(time, 0, 12, 6);
                pose[Joint.Tail] = Blow(time, 0, 30, 10);
                pose.Leap.X = Blow(time, 0, -8, 12);
                break;
            case Gait.Elephant:
                pose[Joint.Mount] = Blow(time, 0, -8, 4);
                pose[Joint.Neck] = Blow(time, 0, -18, 12);
                pose[Joint.Trunk] = Blow(time, 0, -42, 16);
                pose[Joint.NearFore] = Blow(time, 0, -34, -6); pose[Joint.NearForeShin] = Blow(time, 0, 44, 4);
                pose.Leap.X = Blow(time, 0, -6, 10);
                break;
            default:
                pose[Joint.NearThigh] = Blow(time, 13, 24, 34); pose[Joint.FarThigh] = Blow(time, -20, -14, -42);
                pose[Joint.FarShin] = Blow(time, 16, 14, 38); pose[Joint.NearShin] = 4;
                pose[Joint.Mount] = Blow(time, 0, 1.5f, -2);
                break;
        }
    }

    /// <summary>A shooter plants the feet, leans back into the draw and rocks when the string snaps.</summary>
    static void Brace(ref Pose pose, float time)
    {
        pose[Joint.Torso] = Keys(time, 0, 0, Drawn, -9, Landed, -10, Landed + 0.06f, 5, 0.7f, 0);
        pose[Joint.Head] = Keys(time, 0, 0, Drawn, 7, Landed, 8, 0.6f, 0);
        pose[Joint.FarThigh] = Keys(time, 0, -20, 0.2f, -36, 0.7f, -36, 1, -20); pose[Joint.FarShin] = Keys(time, 0, 16, 0.2f, 30, 0.7f, 30, 1, 16);
        pose[Joint.NearThigh] = Keys(time, 0, 13, 0.2f, 28, 0.7f, 28, 1, 13); pose[Joint.NearShin] = Keys(time, 0, 4, 0.2f, 12, 0.7f, 12, 1, 4);
        pose[Joint.Skirt] = Keys(time, Landed, 0, Landed + 0.08f, 8, 0.7f, 0);
    }

    static void Fall(ref Pose pose, Gait gait, float time)
    {
        pose[Joint.Head] = Keys(time, 0, 0, 0.18f, 18, 0.5f, 20, 0.75f, -6);
        if (gait == Gait.Feet)
        {
            Topple(ref pose, time, Joint.Hips);
            pose[Joint.Torso] = Keys(time, 0, 0, 0.18f, 14, 0.5f, 16, 0.75f, 0);
            pose[Joint.Weapon] = Keys(time, 0, 0, 0.3f, 30, 0.8f, -4);
            pose.Leap.X = Keys(time, 0, 0, 0.6f, -14);
            return;
        }
        if (gait == Gait.Wheels)
        {
            Topple(ref pose, time, Joint.Crew);
            pose[Joint.Mount] = Keys(time, 0, 0, 0.25f, 4, 0.5f, -13, 0.62f, -9, 0.72f, -12);
            pose[Joint.Wheel] = Keys(time, 0.3f, 0, 0.7f, -70);
            pose[Joint.Beam] = Keys(time, 0.2f, 0, 0.6f, 18, 0.7f, 14);
            pose.Shift(Joint.Beam) = new(0, Keys(time, 0.2f, 0, 0.6f, 14));
            pose[Joint.Hips] = Keys(time, 0.2f, 0, 0.8f, 30);
            return;
        }
        pose[Joint.Mount] = Keys(time, 0, 0, 0.25f, -16, 0.55f, 12, 0.7f, 6);
        pose[Joint.Neck] = Keys(time, 0, 0, 0.25f, -16, 0.7f, 46);
        pose[Joint.Trunk] = Keys(time, 0, 0, 0.25f, -20, 0.8f, 14);
        pose[Joint.Hips] = Keys(time, 0, 0, 0.3f, -12, 0.8f, 34);
        pose[Joint.Torso] = Keys(time, 0, 0, 0.3f, -10, 0.8f, 26);
        pose[Joint.Weapon] = Keys(time, 0, 0, 0.8f, 40);
        Fold(ref pose, time, Joint.NearFore, Joint.NearForeShin, 1);
        Fold(ref pose, time, Joint.FarFore, Joint.FarForeShin, 0.8f);
        Fold(ref pose, time, Joint.NearHind, Joint.NearHindShin, 1);
        Fold(ref pose, time, Joint.FarHind, Joint.FarHindShin, 0.8f);
    }

    static void Fold(ref Pose pose, float time, Joint thigh, Joint shin, float amount)
    {
        pose[thigh] = Keys(time, 0, 0, 0.7f, -78 * amount);
        pose[shin] = Keys(time, 0, 0, 0.6f, 138 * amount);
    }

    /// <summary>The knees give way and the figure falls on its back, as when the rods are pulled out.</summary>
    static void Topple(ref Pose pose, float time, Joint root)
    {
        pose[root] = Keys(time, 0, 0, 0.18f, 8, 0.6f, -88, 0.7f, -82, 0.8f, -90);
        pose[Joint.NearThigh] = Keys(time, 0, 13, 0.3f, -30, 0.8f, -18); pose[Joint.NearShin] = Keys(time, 0, 4, 0.3f, 50, 0.8f, 30);
        pose[Joint.FarThigh] = Keys(time, 0, -20, 0.3f, -10, 0.8f, 2); pose[Joint.FarShin] = Keys(time, 0, 16, 0.3f, 40, 0.8f, 4);
    }

    /// <summary>Dizzy: everything sways around its joint, each part a little later than the one that carries it.</summary>
    static void Reel(ref Pose pose, float time)
    {
        pose[Joint.Hips] += Wave(time, 4);
        pose[Joint.Torso] += 8 + Wave(time + 0.1f, 7);
        pose[Joint.Head] += 16 + Wave(time + 0.25f, 14);
        pose[Joint.Neck] += 12 + Wave(time, 8);
        pose[Joint.Weapon] += 18 + Wave(time, 6);
    }

    /// <summary>Thrown back by a blow and landed again. The way across the field is the engine's to go.</summary>
    static void FlyBack(ref Pose pose, float time, float force)
    {
        var shock = Keys(time, 0, 0, 0.25f, 1, 0.6f, 0.6f, 1, 0);
        pose[Joint.Torso] -= 20 * shock;
        pose[Joint.Head] += 22 * shock;
        pose[Joint.Mount] -= 7 * shock;
        pose[Joint.Neck] -= 14 * shock;
        pose[Joint.NearThigh] -= 26 * shock; pose[Joint.NearShin] += 20 * shock;
        pose[Joint.FarThigh] -= 14 * shock;
        pose.Leap = new(-force * 0.5f * shock, -force * 0.5f * MathF.Sin(MathF.PI * MathF.Min(1, time * 1.5f)));
    }

    // ---- crafts

    /// <summary>How a weapon is carried: standing (0) or running (1).</summary>
    static void Carry(ref Pose pose, Craft craft, float time, float running)
    {
        var sway = Wave(time, 1.5f + 3 * running);
        pose[Joint.Weapon] += sway + craft switch
        {
            Craft.Spear => 4 + 44 * running,
            Craft.Lance => 12 + 62 * running,
            Craft.Sword => 18 + 10 * running,
            Craft.Crossbow => 30 - 20 * running,
            Craft.Bow => 16 + 16 * running,
            Craft.Fan => 10 + 2 * sway,
            _ => 0,
        };
        if (craft == Craft.Catapult) pose[Joint.Beam] -= 24;
        if (craft == Craft.Bow) pose.Shot = true;
    }

    static void Strike(ref Pose pose, Craft craft, float time, string state)
    {
        var second = state is "Attack02" or "Attack04" or "Attack06";
        var skill = state.StartsWith("Skill");
        switch (craft)
        {
            case Craft.Spear or Craft.Lance when second || skill: Sweep(ref pose, time, skill); break;
            case Craft.Spear or Craft.Lance: Thrust(ref pose, time); break;
            case Craft.Sword: Slash(ref pose, time, second, skill); break;
            case Craft.Bow: Shoot(ref pose, time, skill); break;
            case Craft.Crossbow: Bolt(ref pose, time); break;
            case Craft.Fan: Command(ref pose, time, skill); break;
            case Craft.Ram: pose.Shift(Joint.Beam) = new(Blow(time, 0, -20, 22), Blow(time, 0, -3, 0)); break;
            case Craft.Catapult: Hurl(ref pose, time); break;
        }
    }

    static void Thrust(ref Pose pose, float time)
    {
        pose[Joint.Weapon] = Keys(time, 0, 6, Drawn, 92, Landed, 74, Held, 74, 1, 6);
        pose.Shift(Joint.Weapon) = new(Blow(time, 0, -18, 10), Blow(time, 0, -5, -7));
    }

    /// <summary>Up over the head and down; a skill whirls the weapon once before it falls.</summary>
    static void Sweep(ref Pose pose, float time, bool whirl)
    {
        pose[Joint.Weapon] = Keys(time, 0, 6, Drawn, whirl ? -400 : -46, Landed, whirl ? -262 : 98, Held, whirl ? -258 : 102, 1, whirl ? -354 : 6);
        pose.Shift(Joint.Weapon) = new(Blow(time, 0, -10, 8), Blow(time, 0, -18, 0));
    }

    static void Slash(ref Pose pose, float time, bool backhand, bool skill)
    {
        pose[Joint.Weapon] = backhand ? Blow(time, 18, 120, -10) : Blow(time, 18, skill ? -110 : -70, 112);
        pose.Shift(Joint.Weapon) = backhand ? new(Blow(time, 0, -14, 14), Blow(time, 0, 0, -12)) : new(Blow(time, 0, -16, 14), Blow(time, 0, -24, -4));
        pose.Shift(Joint.Offhand) = new(Blow(time, 0, 4, -10), Blow(time, 0, -3, 2));
    }

    static void Shoot(ref Pose pose, float time, bool high)
    {
        pose[Joint.Weapon] = Keys(time, 0, 16, 0.16f, high ? -34 : -4, 0.66f, high ? -34 : -4, 1, 16) - pose[Joint.Torso];
        pose.Shift(Joint.Weapon) = new(Keys(time, 0, 0, 0.16f, 6, 0.66f, 6, 1, 0), Keys(time, 0, 0, 0.16f, -4, 0.66f, -4, 1, 0));
        pose.Shift(Joint.Load) = new(Keys(time, 0.12f, 0, 0.3f, -19, Landed + 0.02f, -20, 0.5f, -24, 0.7f, 0), 0);
        pose.Shot = time is < 0.1f or > Landed + 0.02f;
        pose.Taut = time is > 0.2f and < Landed + 0.02f;
    }

    static void Bolt(ref Pose pose, float time)
    {
        pose[Joint.Weapon] = Keys(time, 0, 30, 0.2f, 0, Landed, 0, Landed + 0.05f, -12, 0.6f, 0, 1, 30) - pose[Joint.Torso];
        pose.Shift(Joint.Weapon) = new(Keys(time, 0, 0, 0.2f, 2, Landed, 2, Landed + 0.05f, -5, 0.6f, 2, 1, 0), Keys(time, 0, 0, 0.2f, -12, 0.6f, -12, 1, 0));
    }

    static void Command(ref Pose pose, float time, bool skill)
    {
        pose[Joint.Weapon] = Blow(time, 10, -50, skill ? 96 : 70);
        pose.Shift(Joint.Weapon) = new(Blow(time, 0, -12, 6), Blow(time, 0, -20, -6));
    }

    static void Hurl(ref Pose pose, float time)
    {
        pose[Joint.Beam] = Keys(time, 0, -24, Drawn, -31, Landed + 0.04f, 92, 0.52f, 74, 0.62f, 80, 1, -24);
        pose[Joint.Mount] += Keys(time, 0, 0, Landed, 0, 0.48f, -4, 0.6f, 1.5f, 0.75f, 0);
        pose.Shot = time is > Landed - 0.02f and < 0.97f;
    }
}
