using System.Numerics;

namespace Game.Conquer;

/// <summary>A region to conquer.</summary>
public sealed class Release_ConquerConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "", pic = "", pic_small = "", pic_coord = "";
    public string include = "";    // its towns
    public int wei, shu, wu;
    public string coordinate = ""; // "|x;y|x;y": a place on the picture for each town
    public string reward = "", details = "";

    public int[] citys = [];
    public Vector2[] positions = [];
    public ItemSimpleInfo[] rewards = [];
    public Vector2 pic_pos;

    public string name => nameChinese;

    public override void Init()
    {
        citys = [.. Cells.AllInts(include)];
        if (coordinate != "") positions = [.. coordinate.Trim()[1..].Split('|').Select(Position)];
        rewards = [.. Cells.Amounts(reward).Select(r => new ItemSimpleInfo(r.id, r.count))];
        pic_pos = Position(pic_coord);
    }

    static Vector2 Position(string text) => text.Split(';') is [var x, var y, ..] ? new(GameUtil.FloatParse(x), GameUtil.FloatParse(y)) : default;
}
