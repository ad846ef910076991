using Game.Activity;
using static Game.MonthCard.Release_MonthCardMessageVo;

namespace Game.MonthCard;

/// <summary>A card with its row and what the realm tells of it.</summary>
public sealed class MonthCardVo(int id, Release_MonthCardMessageVo record)
{
    public readonly int monthCardId = id;
    public readonly Release_MonthCardMessageVo messageVo = record;
    public readonly Release_MonthCardConfigVo? configVo = Row<Release_MonthCardConfigVo>(id);

    /// <summary>Whoever may try the card but wasn't offered it can buy it.</summary>
    internal MonthCardVo UpdateInfo()
    {
        if (monthCardId == (int)CardType.HonorableType && messageVo.cardStats == None && Release_MonthCardData.IsTrialLevel) messageVo.cardStats = TrialOver;
        return this;
    }
}

/// <summary>The player's two cards: what they give each day, and the trial of the second.</summary>
public sealed class Release_MonthCardData : Release_BaseData
{
    const int TrialLevels = 8703, TrialSeconds = 8704;

    readonly Records<int, MonthCardVo, Release_MonthCardMessageVo> dicMonthCardType_Vo = new(static record => record.cardid,
        static record => new MonthCardVo(record.cardid, record).UpdateInfo(),
        static (card, record) =>
        {
            card.messageVo.UpdateData(record);
            card.UpdateInfo();
        });

    /// <summary>Hears the card that has changed.</summary>
    public Action<int>? updateMonthCardDelegate;

    public Release_MonthCardData() => dicMonthCardType_Vo.Changed = id =>
    {
        updateMonthCardDelegate?.Invoke(id);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MONTHC_ARD);
        Screen<Else.Release_MenuMediator>()?.menuUpMediatorView?.RefreshMonthCardRedPointShow();
    };

    public static Release_MonthCardData Ins => DataMgr.g_Ins.GetBaseData<Release_MonthCardData>()!;

    internal static bool IsTrialLevel => Role is { } role
        && Cells.AllInts(CurConfigManager.g_Ins.GetCurCurConfigValue(TrialLevels), '|') is [var first, var end] && first <= role.level && role.level < end;

    /// <summary>Both cards stand there before the realm has told of them.</summary>
    public override void Init()
    {
        foreach (var id in (int[])[(int)CardType.MonthType, (int)CardType.HonorableType])
        {
            if (dicMonthCardType_Vo.ContainsKey(id)) continue;
            var record = new Release_MonthCardMessageVo();
            record.InitInfo(id);
            dicMonthCardType_Vo.Add(id, new(id, record));
        }
    }

    public override void Reset()
    {
        updateMonthCardDelegate = null;
        dicMonthCardType_Vo.Clear();
    }

    public void UpdateMonthCard(List<Release_MonthCardMessageVo>? records) => dicMonthCardType_Vo.Take(records);
    public MonthCardVo? UpdateMonthCard(Release_MonthCardMessageVo? record) => dicMonthCardType_Vo.Take(record);

    public MonthCardVo? GetMonthCard(int cardId)
    {
        if (dicMonthCardType_Vo.TryGetValue(cardId, out var card)) return card;
        Log.Info("GetMonthCard Error : " + cardId);
        return null;
    }

    public List<MonthCardVo> GetMonthCardList() => [.. dicMonthCardType_Vo.Values];

    /// <summary>The card that a product is, 0 for none.</summary>
    public int GetIdByRechargeId(int rechargeId) =>
        Release_ConfigManager.g_Ins.GetList<Release_MonthCardConfigVo>()?.Find(row => row.Products.Take(2).Contains(rechargeId))?.id ?? 0;

    public bool IsShowMonthCardRedPoint() => dicMonthCardType_Vo.Values.Any(static card => card.messageVo.receiveStats == 0);

    internal static int TrialMinutes => (int)CurConfigManager.g_Ins.GetCurConfigValue(TrialSeconds) / 60;
    public static int TrialSecondsLeft(Release_MonthCardMessageVo card) =>
        (int)World.Release_WorldData.Ins.GetDeltaTime(card.expStartTime.AddSeconds(CurConfigManager.g_Ins.GetCurConfigValue(TrialSeconds)));

    public void SendMonthCardRewardReq(int cardId) => NetManager.Ins.SendSocket(new Release_MonthCardRewardReqSendVo { cardId = cardId });
    public void SendMonthCardExperienceReq(int cardId) => NetManager.Ins.SendSocket(new Release_MonthCardExperienceReqSendVo { cardId = cardId });
}

/// <summary>The box that each card lets its holder buy once a day. Its task has the card's number.</summary>
public sealed class Release_MonthCardGiftBoxData : Release_BaseData
{
    readonly Dictionary<int, BctTaskVo> dicInsBctTaskVo = [];

    public static Release_MonthCardGiftBoxData Ins => DataMgr.g_Ins.GetBaseData<Release_MonthCardGiftBoxData>()!;

    public override void Reset() => dicInsBctTaskVo.Clear();

    public void UpdateActivity(List<Release_TaskMessageVo> tasks)
    {
        foreach (var task in tasks) UpdateActivity(task);
    }

    public BctTaskVo? UpdateActivity(Release_TaskMessageVo? task)
    {
        if (task == null) return null;
        if (dicInsBctTaskVo.TryGetValue(task.taskId, out var box)) box.messageVo!.UpdateData(task);
        else if (Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.MonthCardGiftBox) is not { } activity) return null;
        else dicInsBctTaskVo[task.taskId] = box = new(task.taskId, task, activity.actId);
        box.UpdateInfo();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MONTHC_ARD);
        return box;
    }

    public BctTaskVo? GetInsBctTaskVo(int taskId) => dicInsBctTaskVo.GetValueOrDefault(taskId);
    public List<BctTaskVo> GetInsBctTaskVoList() => [.. dicInsBctTaskVo.Values];

    /// <summary>The realm decides who may, and takes the price.</summary>
    public void Buy(int cardId)
    {
        if (GetInsBctTaskVo(cardId) is { } box) Release_ActivityData.Ins.SendReceiveAward(box.activityId, cardId);
    }
}

/// <summary>The boxes of the cards have a window of their own.</summary>
public sealed class MonthCardGiftKind() : OperatingKind(ActivityType.MonthCardGiftBox)
{
    protected internal override string[] Windows => ["Release_MonthCardGiftMediator"];
    protected internal override bool HasButton => false;
    protected internal override void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => Release_MonthCardGiftBoxData.Ins.UpdateActivity(tasks);
    protected internal override void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => Release_MonthCardGiftBoxData.Ins.UpdateActivity(tasks);
    protected internal override void Stopped(BDBOActVo activity) => Release_MonthCardGiftBoxData.Ins.Reset();
}

public sealed class Release_MonthCardRewardRespReceive : Release_BaseReceive<Release_MonthCardRewardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_MonthCardRewardRespMessageVo vo)
    {
        Release_MonthCardData.Ins.UpdateMonthCard(vo.card);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.items);
    }
}

public sealed class Release_MonthCardExperienceRespReceive : Release_BaseReceive<Release_MonthCardExperienceRespMessageVo>
{
    const int Begun = 339;

    protected override void ProcessDataSuccess(Release_MonthCardExperienceRespMessageVo vo)
    {
        if (!vo.success) return;
        Release_MonthCardData.Ins.UpdateMonthCard(vo.card);
        if (Row<Release_TipsConfigVo>(Begun) is { } tip)
            MediatorMgr.g_Ins.OpenTipsMediator(tip.textChinese.Replace("%s", Release_MonthCardData.TrialMinutes.ToString()));
    }
}

public sealed class MonthCardPushReceive : Release_BaseReceive<Release_MonthCardPushMessageVo>
{
    protected override void ProcessDataSuccess(Release_MonthCardPushMessageVo vo) => Release_MonthCardData.Ins.UpdateMonthCard(vo.card);
}
