namespace Game.Recharge;

public sealed class Release_RechargeConfigVo : Release_BaseConfigVo
{
    public float money;
    public int get_gold;
    public int first_give, give_gold; // bonus of the first purchase and of later ones
    public string icon = "";
    public int priority;
    public int ios;                   // platform filter
    public int recharge_type;
    public string product_id = "";
}
