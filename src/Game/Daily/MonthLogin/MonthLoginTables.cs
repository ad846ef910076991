namespace Game.MonthLogin;

/// <summary>A day of the monthly sign-in.</summary>
public sealed class Release_SignmonthlyConfigVo : Release_BaseConfigVo
{
    public int month, signday, signreward, numbers;
    public int doublereward;   // factor from the VIP level on
    public string doubleview = "";
    public int viprequeirement;
    public int complementcost; // gold for signing late
}

/// <summary>What a number of signed days brings, with an extra for each VIP level reached.</summary>
public sealed class Release_SignAccumulateConfigVo : Release_BaseConfigVo
{
    public int signdayaccumulate;
    public string signrewardaccumulate = "", numbersaccumulate = "", viprequeirement = "", vippic = "", extrareward = "", extranumbers = "";

    public List<int> rewardIDList = [], rewardNumsList = [], viprequeirementList = [], extrarewardList = [], extranumbersList = [];

    public override void Init()
    {
        rewardIDList = Cells.AllInts(signrewardaccumulate);
        rewardNumsList = Cells.AllInts(numbersaccumulate);
        viprequeirementList = Cells.AllInts(viprequeirement);
        extrarewardList = Cells.AllInts(extrareward);
        extranumbersList = Cells.AllInts(extranumbers);
    }
}
