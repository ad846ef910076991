using System.Numerics;

namespace Game.Fight;

public sealed class Release_BattlefieldConfigVo : Release_BaseConfigVo
{
    public string resId = "";                       // map file and ground texture
    public string namec = "";
    public int width, height;                       // in map units
    public string point = "";
    public string resId_wall = "", point_wall = "", scale_wall = "", color_wall = "";
    public int effect_little, effect_serious;       // rows of "walldamage"

    public PosPoint cityWallPoint;
    public Vector3 pointWall, pointScale;

    public string name => namec;

    public override void Init()
    {
        if (point != "") cityWallPoint = Cells.Point(point);
        pointWall = Vector(point_wall);
        pointScale = Vector(scale_wall);
    }

    static Vector3 Vector(string cell) => cell.Split('_') is [var x, var y, var z]
        ? new(GameUtil.FloatParse(x), GameUtil.FloatParse(y), GameUtil.FloatParse(z)) : default;
}

public record struct PositionAndDelay(Vector3 position, float delay);

/// <summary>Fires, falling stones and blasts of a damaged wall. A missing list plays nothing.</summary>
public sealed class Release_DamageEffectConfigVo : Release_BaseConfigVo
{
    public string fire01 = "", fire02 = "", fire03 = "", rockfall = "", boom = "", note = "";

    public Vector3[]? fire01_arr, fire02_arr, fire03_arr, rockfall_arr;
    public PositionAndDelay[]? boom_arr;

    public override void Init()
    {
        fire01_arr = Ground(fire01);
        fire02_arr = Ground(fire02);
        fire03_arr = Ground(fire03);
        rockfall_arr = Read(rockfall, n => n is [var x, var y, var z, ..] ? new Vector3(x, y, z) : default);
        boom_arr = Read(boom, n => n is [var x, var z, var delay, ..] ? new PositionAndDelay(new(x, 0, z), delay) : default);
    }

    static Vector3[]? Ground(string cell) => Read(cell, n => n is [var x, var z, ..] ? new Vector3(x, 0, z) : default);

    static T[]? Read<T>(string cell, Func<List<float>, T> read) =>
        cell == "" ? null : [.. cell.Split(';').Select(piece => read(Cells.AllFloats(piece, '|')))];
}
