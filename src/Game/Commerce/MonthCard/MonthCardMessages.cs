namespace Game.MonthCard;

public sealed class Release_MonthCardMessageVo : Release_BaseMessageVo
{
    /// <summary>States of a card. The honourable card is offered for a trial first.</summary>
    public const int None = -1, Offered = 0, OnTrial = 1, TrialOver = 2, Held = 3;

    [AMessageMember(1)] public int cardid;
    [AMessageMember(2)] public int days;
    [AMessageMember(3)] public int receiveStats; // 1: today's reward was claimed
    [AMessageMember(4)] public int cardStats;
    [AMessageMember(5)] public DateTime expStartTime;

    /// <summary>The card before the realm has told of it.</summary>
    public void InitInfo(int cardId)
    {
        cardid = cardId;
        if (Row<Release_MonthCardConfigVo>((int)CardType.MonthType) is not { } row) return;
        days = row.day;
        cardStats = cardId == (int)CardType.HonorableType && Release_MonthCardData.IsTrialLevel ? Offered : None;
    }
}

public sealed class Release_MonthCardRewardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int cardId;
}

public sealed class Release_MonthCardRewardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MonthCardMessageVo? card;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_MonthCardExperienceReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int cardId;
}

public sealed class Release_MonthCardExperienceRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MonthCardMessageVo? card;
    [AMessageMember(2)] public bool success;
}

public sealed class Release_MonthCardPushMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MonthCardMessageVo? card;
}
