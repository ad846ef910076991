namespace Game.PrestigeShop;

public enum ShopType { Reputation = 1, Prestige, Resources, VIP }

public enum ShopShowType { type1 = 1, type2, type3, type4 }

public enum ShopRequireType { level = 1, vip }

public sealed class Release_ShopConfigVo : Release_BaseConfigVo
{
    public int storetype;
    public string item = "";                          // "item|count"
    public int type;
    public string require = "", require_details = ""; // kinds of requirements and their thresholds
    public int num;                                   // limit for a period, below 1 none
    public int propsid, propsnum;                     // the price
    public int showType;                              // tab 1 to 4

    public int[] itemInfo = [], _requires = [], _require_details = [];

    public override void Init()
    {
        itemInfo = [.. item.Split('|').Select(int.Parse)];
        _requires = [.. require.Split(';').Select(int.Parse)];
        _require_details = [.. require_details.Split(';').Select(int.Parse)];
    }
}
