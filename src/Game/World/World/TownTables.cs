namespace Game.World;

public sealed class Release_TownConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int camp, battleFieldId;
    public string defPoint = "", atkPoint = "", monsterPoint = "", guardsPoint = "", militaryPoint = "", atkstonePoint = "";
    public int defstrongguardLimit;
    public int towntap;           // class 1 to 4
    public int level, guard_num, star;
    public string side_town = ""; // the neighbours
    public int people;
    public string unlock_level = "", town_icon = "", map_icon = "";
    public int state;             // province 1 to 13
    public int revolt;

    public List<PosPoint> defPointList = [], atkPointList = [], monsterPointList = [], militaryPointList = [], speTowersPointList = [];

    public string name => nameChinese;

    public override void Init()
    {
        defPointList = Cells.Points(defPoint);
        atkPointList = Cells.Points(atkPoint);
        monsterPointList = Cells.Points(monsterPoint);
        militaryPointList = Cells.Points(militaryPoint);
        speTowersPointList = Cells.Points(atkstonePoint);
    }
}
