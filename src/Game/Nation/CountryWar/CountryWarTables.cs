namespace Game.World;

/// <summary>The rules of the country war. Only row 800001 is used.</summary>
public sealed class Release_WorldWarConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public int battleFieldId, type, totalarmylimit, armylimit;
    public string atkPoint = "", defPoint = "", atkguardpoint = "", defguardpoint = "";
    public string guard_num = ""; // shares of the wall's hit points at which a guard falls
    public string guard = "";
    public int openlevel;         // of the world
    public int requirelevel;      // of the role
    public int enemykill;
    public float tactic_expdetail, militarydetail;
    public string fighting_num = "";
    public float fighting_atk_limit, fighting_dgerdt_limit;
    public int fighting_time;
    public int last_time;         // minutes of the decisive fight
    public int last_hp;           // percent
    public int lastbuff;

    public int[] guards = [];
    public List<PosPoint> cAtkPointList = [], cDefPointList = [];

    public string name => nameChinese;

    public override void Init()
    {
        guards = [.. Cells.AllInts(guard_num)];
        cDefPointList = Cells.Points(defPoint);
        cAtkPointList = Cells.Points(atkPoint);
    }
}
