namespace Game.MonthCard;

/// <summary>The cards by their rows.</summary>
public enum CardType { None = 0, MonthType = 1, HonorableType = 2 }

/// <summary>The cards by the products that bring them; the others belong to the second channel.</summary>
public enum MonthCardType { MonthType = 131, LongType = 132, SecondPayMonthType = 231, SecondPayLongType = 232 }

/// <summary>The aide's services that a card opens.</summary>
public enum MonthCardLockType { AutoAffair = 1, GetAtkReward = 2, AutoUpLevelBuilding = 3, AutoFight = 4 }

public sealed class Release_MonthCardConfigVo : Release_BaseConfigVo
{
    public string nameChinese = "";
    public string Recharge = "";                    // its products, the first gives the price
    public int day;
    public string reward_id = "", reward_num = "";  // each day
    public string textChinese = "", Unlock = "";
    public int card_type;                           // 1 or 2: shows the days left
    public string icon = "", day_icon = "";

    public List<int> rewardIdList = [], rewardNumList = [], unlockList = [];

    public string name => nameChinese;
    public string text => textChinese.Replace("\\n", "\n");
    public List<int> Products => Cells.Ints(Recharge);

    public override void Init()
    {
        rewardIdList = Cells.AllInts(reward_id);
        rewardNumList = Cells.AllInts(reward_num);
        unlockList = Cells.AllInts(Unlock);
    }
}
