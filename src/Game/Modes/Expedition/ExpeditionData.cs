using Game.Activity;
using Game.Building;
using Game.Fight;
using Game.Instance;
using Game.Vip;

namespace Game.Expedition;

/// <summary>How one of those to choose from stands: he waits, he has to wait for another's duel, or the player's challenge is on its way to him.</summary>
public enum ExpePlayerState { NormalState, GrayState, CountDownState }

/// <summary>How far the player's expeditions are, whom he can challenge, and who challenges him.</summary>
public sealed class Release_ExpeditionData : Release_BaseData
{
    public const int Idle = 0, Challenged = 2, Answered = 3, Defends = 4;

    public static Release_ExpeditionData Ins => DataMgr.g_Ins.GetBaseData<Release_ExpeditionData>()!;

    public Action? updateExpedInfoDelegate, updateExpedPlayerDelegate, updateCurExpedPlayerDelegate;
    public Release_ExpedInfoMessageVo? curExpedInfoMessageVo;
    public Release_ExpedPlayerMessageVo? curExpedPlayerMessageVo = new();
    public readonly OrderedDictionary<long, Release_ExpedPlayerMessageVo> dicExpedPlayer_Vo = [];
    public bool isWin;
    public List<Release_ShowItemMessageVo> pillageItems = [], itemRewardList = [];
    double counted;

    public static Release_ExpeditionFieldConfigVo? Field => Row<Release_ExpeditionFieldConfigVo>(ExpeditionSpoils.Field);

    /// <summary>A challenge of his own is under way, so that he can't look for others.</summary>
    public bool IsOut => curExpedInfoMessageVo is { state: 1 or 3 or 5 };

    public override void Reset()
    {
        (updateExpedInfoDelegate, updateExpedPlayerDelegate, updateCurExpedPlayerDelegate) = (null, null, null);
        (curExpedInfoMessageVo, curExpedPlayerMessageVo, isWin) = (null, null, false);
        dicExpedPlayer_Vo.Clear();
        itemRewardList.Clear();
    }

    public void UpdateCurExpedInfo(Release_ExpedInfoMessageVo? record)
    {
        if (record == null) return;
        if (curExpedInfoMessageVo == null) curExpedInfoMessageVo = record;
        else curExpedInfoMessageVo.UpdateData(record);
        counted = FrameClock.Current.GameTime;
        updateExpedInfoDelegate?.Invoke();
    }

    /// <summary>Between the server's reports the meter is counted here, whichever screen shows it. True when it has moved.</summary>
    public bool CountUp()
    {
        if (curExpedInfoMessageVo is not { canexpedcount: 0, state: 0, increasespeed: > 0 } status) return false;
        var points = (int)((FrameClock.Current.GameTime - counted) / status.increasespeed); // several after a battle, which shows it nowhere
        if (points == 0) return false;
        counted += points * status.increasespeed;
        status.progress = Math.Min(status.progress + points, status.maxProgress);
        return true;
    }

    public void UpdateExpedPlayerInfo(List<Release_ExpedPlayerMessageVo> players)
    {
        dicExpedPlayer_Vo.Clear();
        foreach (var player in players) dicExpedPlayer_Vo.TryAdd(player.roleid, player);
        updateExpedPlayerDelegate?.Invoke();
    }

    /// <summary>He has challenged one of them; the others have to wait.</summary>
    public void UpdateExpedPlayerInfo(Release_ExpedPlayerMessageVo? challenged)
    {
        if (challenged == null) return;
        foreach (var player in dicExpedPlayer_Vo.Values)
            if (player.roleid == challenged.roleid) (player.state, player.challStartTime) = (challenged.state, challenged.challStartTime);
            else player.state = (int)ExpePlayerState.GrayState;
        updateExpedPlayerDelegate?.Invoke();
    }

    /// <summary>Also for who comes back while a challenger still waits for his answer.</summary>
    public void UpdateCurExpedPlayer(Release_ExpedPlayerMessageVo? challenger)
    {
        curExpedPlayerMessageVo = challenger;
        updateCurExpedPlayerDelegate?.Invoke();
        if (challenger != null) MediatorMgr.g_Ins.Tell(News.Challenge, () =>
        {
            if (curExpedInfoMessageVo is { state: Challenged }) MediatorMgr.g_Ins.OpenScreen("Release_ExpeditionAcceptMediator");
        });
    }

    public void UpdateBattleResult(bool isWin, List<Release_ShowItemMessageVo> pillageItems, List<Release_ShowItemMessageVo> itemRewardList)
    {
        (this.isWin, this.pillageItems, this.itemRewardList) = (isWin, pillageItems, itemRewardList);
        Release_InstanceData.Ins.resultScene = ExpeditionSpoils.Field;
        BattleMgr.g_Ins.LeaveUnseen(ExpeditionSpoils.Field);
        Screen<Release_InstanceBattleResultMediator>()?.OpenUIByBattleType((int)ESceneType.expedition);
        Release_InstanceData.Ins.UpdateMenuDoubleIcon?.Invoke((int)ActivityType.ExpeditionDouble);
    }

    // ---- what it brings ---------------------------------------------------------------------------------------

    ExpeditionSpoils Spoils
    {
        get
        {
            var arts = Release_BuildingTechnologyData.Ins;
            var books = arts.HasExpeditionStrategicBookRewardTech ? arts.ExpeditionStrategicBookRewardMultiplying : 1;
            return new(books, arts.ExpeditionStrategicBookRewardPlayerLevel, Math.Max(1, curExpedInfoMessageVo?.technologyRewardMui ?? 1));
        }
    }

    public (int Id, float Count)[] RewardsFor(Release_ExpedPlayerMessageVo opponent)
    {
        var row = Row<Release_ExpeditionConfigVo>(opponent.winCount);
        var levelUnit = (int)CurConfigManager.g_Ins.GetCurConfigValue(ExpeditionSpoils.LevelUnit);
        return Spoils.OfVictory(row, Field, levelUnit, opponent.level, Role?.level ?? opponent.level);
    }

    public (int Id, float Count)[] RewardsForDefence(Release_ExpedPlayerMessageVo challenger) => Spoils.OfDefence(Field, challenger.level);

    /// <summary>The factor of a festive day for the next fight, or for the one just fought.</summary>
    public float GetExpeditionDoubleDelta(bool result) =>
        Release_DBOActivityData.Ins.GetMultiplier(ActivityType.ExpeditionDouble, (curExpedInfoMessageVo?.victorycount ?? 0) + (result ? 0 : 1));

    // ---- wine before the fight --------------------------------------------------------------------------------

    /// <summary>Who sets out without all the wine he can carry is offered some.</summary>
    public void OfferWine(bool asksForGold)
    {
        const int wine = Release_Const.ITEM_WINE, consumeTip = 1;
        if (Role is not { } role || Field is not { } field || field.wine.Split(';') is not [var price, var amount]) return;
        if (Row<Release_VipConfigVo>(role.vipLevel) is not { } vip) return;
        if (Row<Release_ItemConfigVo>(wine) is not { } row) return;
        if (Release_ItemData.g_Ins.GetItem(wine)?.messageVo is not { } held || held.itemNum >= row.max + vip.Alc_max) return;
        const string colour = "fdc500";
        var words = field.dialogue
            .Replace("%s1", Release_Const.GetColorString(role.rolename, colour))
            .Replace("%s2", Release_Const.GetColorString(amount, colour));
        Screen<Release_DialogPopUpMediator>()?.Show(
            "pic_rwyh_0003_01", Text(268), words, Text(269), asksForGold ? AskAndBuy : Buy, "icon_ty_0004_01", price);

        static void Buy() => Release_ItemData.g_Ins.SendBuyReq(wine, 1);
        void AskAndBuy() => MediatorMgr.g_Ins.AskWhile(() => curExpedInfoMessageVo is not { state: Idle }, () => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
            Buy, Release_Const.ITEM_GOLD, GameUtil.IntParse(price), true, words, Text(1116), consumeTipId: consumeTip));
    }

    /// <summary>
    /// The fight waits until he has answered, unless his opponent gives up. Whoever has accepted a challenge and leaves the offer open stands up to it
    /// without the wine, before his challenger goes.
    /// </summary>
    public void SetOut(int scene, float waited = 0)
    {
        const float Step = 0.2f, MostForDefender = 20;
        var (speaker, question) = (Screen<Release_DialogPopUpMediator>(), Screen<Release_PopInfoMediator>());
        if (waited >= MostForDefender && curExpedInfoMessageVo is { state: Defends }) speaker?.Close();
        if (speaker is not { IsOpen: true } && question is not { IsOpen: true }) Release_BattleData.Ins.SendPlayerEnterScene(scene, 1);
        else if (curExpedInfoMessageVo is not { state: Idle }) BTimerMgr.Ins.AddTimer(_ => SetOut(scene, waited + Step), Step);
        else
        {
            speaker?.Close();
            MediatorMgr.g_Ins.OpenTipsMediator(5132);
        }
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetCanAtkPlayersReq() => NetManager.Ins.SendSocket(new Release_GetCanAtkPlayersReqSendVo());
    public void SendChallengeReq(long playerid, int serverid) =>
        NetManager.Ins.SendSocket(new Release_ChallengeReqSendVo { playerid = playerid, serverid = serverid });
    public void SendAgainstReq() => NetManager.Ins.SendSocket(new Release_AgainstReqSendVo());
    public void SendRetreatReq() => NetManager.Ins.SendSocket(new Release_RetreatReqSendVo());
}

// ---- answers --------------------------------------------------------------------------------------------------

public sealed class BGetCanAtkPlayersRespReceive : Release_BaseReceive<Release_GetCanAtkPlayersRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetCanAtkPlayersRespMessageVo vo) => Release_ExpeditionData.Ins.UpdateExpedPlayerInfo(vo.players);
}

public sealed class Release_ChallengeRespReceive : Release_BaseReceive<Release_ChallengeRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ChallengeRespMessageVo vo)
    {
        Release_ExpeditionData.Ins.UpdateCurExpedInfo(vo.ei);
        Release_ExpeditionData.Ins.UpdateExpedPlayerInfo(vo.ep);
        Release_ExpeditionData.Ins.OfferWine(true);
    }
}

public sealed class Release_AgainstRespReceive : Release_BaseReceive<Release_AgainstRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_AgainstRespMessageVo vo)
    {
        Release_ExpeditionData.Ins.UpdateCurExpedInfo(vo.ei);
        Release_ExpeditionData.Ins.OfferWine(false);
    }
}

public sealed class Release_RetreatRespReceive : Release_BaseReceive<Release_RetreatRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_RetreatRespMessageVo vo)
    {
        Release_ExpeditionData.Ins.UpdateCurExpedInfo(vo.ei);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
    }
}

public sealed class Release_BeChallengeNotifyReceive : Release_BaseReceive<Release_BeChallengeNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_BeChallengeNotifyMessageVo vo)
    {
        Release_ExpeditionData.Ins.UpdateCurExpedInfo(vo.ei);
        Release_ExpeditionData.Ins.UpdateCurExpedPlayer(vo.defier);
    }
}

public sealed class Release_ExpedFightFinishNotifyReceive : Release_BaseReceive<Release_ExpedFightFinishNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_ExpedFightFinishNotifyMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_ExpeditionData.Ins.UpdateCurExpedInfo(vo.ei);
        Release_ExpeditionData.Ins.UpdateBattleResult(vo.isWin, vo.pillageItems, vo.rewards);
    }
}

public sealed class Release_ExpedInfoPushReceive : Release_BaseReceive<Release_ExpedInfoPushMessageVo>
{
    /// <summary>Who lets a challenger wait until he goes pays as much as who refuses, but hasn't been told the price.</summary>
    protected override void ProcessDataSuccess(Release_ExpedInfoPushMessageVo vo)
    {
        var data = Release_ExpeditionData.Ins;
        var price = data.curExpedInfoMessageVo is { state: Release_ExpeditionData.Challenged } status
            ? Row<Release_ExpeditionConfigVo>(status.victorycount)?.decrease ?? 0 : 0;
        data.UpdateCurExpedInfo(vo.ei);
        price = Math.Min(price, Release_ItemData.g_Ins.GetItemCount(ExpeditionSpoils.Prestige)); // nobody loses more than he has
        if (price > 0 && data.curExpedInfoMessageVo is { state: Release_ExpeditionData.Idle }) MediatorMgr.g_Ins.OpenTipsMediator(Text(5152, price));
    }
}

public sealed class Release_ExpedFightStartNofityReceive : Release_BaseReceive<Release_ExpedFightStartNofityMessageVo>
{
    protected override void ProcessDataSuccess(Release_ExpedFightStartNofityMessageVo vo) => Release_ExpeditionData.Ins.SetOut(vo.sceneId);
}
