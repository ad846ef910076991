namespace Game.Vip;

/// <summary>A VIP level, 0 included.</summary>
public sealed class Release_VipConfigVo : Release_BaseConfigVo
{
    public int gold;                                        // VIP experience in all
    public int acc_time, acc_intermediate, acc_senior;      // seconds that the three hammers take off more
    public int Alc_max, lig_max;                            // room for more wine and thunder
    public float mining, fb_exp, build_time;
    public string fb3_num = "", fb4_num = "", fb5_num = "", fb6_num = ""; // instances a day: "free|to buy"
    public string pub_Produce = "";
    public float guard_exp, hero_upgrade, Fief_exp, city_mili, reward;
    public int city_kill, atk_wall_num;
    public string txt = "", num = "";                       // privilege lines and their values
    public string Package_id = "", Package_num = "";
    public int buy_limit;                                   // tiger tallies a day

    public List<int> rewardIdList = [], packagenumList = [], txtList = [];
    public List<string> numList = [];

    public override void Init()
    {
        rewardIdList = Cells.Ints(Package_id);
        packagenumList = Cells.Ints(Package_num);
        txtList = Cells.Ints(txt);
        numList = [.. num.Split(';', StringSplitOptions.RemoveEmptyEntries)];
    }
}
