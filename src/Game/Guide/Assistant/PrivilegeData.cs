using Game.World;

namespace Game.Assistant;

public enum PrivilegeAssistantType { AutoStartAffair = 1, AutoGetAtkWallReward, AutoAddLevelBuilding, AutoFight }

/// <summary>The aide's services: which are open, what he is to leave alone, and the shares in sieges that he keeps.</summary>
public sealed class Release_PrivilegeAssistantData : Release_BaseData
{
    public const int Affairs = 1, Buildings = 3, Everything = -1;
    const int TownTaken = 104;
    static readonly int[] s_affairs = [2, 3, 1, 9];

    public static Release_PrivilegeAssistantData Ins => DataMgr.g_Ins.GetBaseData<Release_PrivilegeAssistantData>()!;

    public readonly Dictionary<int, bool> dicOpenPrivilegeTab = [], dicOpenBuildingType = [], dicOpenAffairType = [];
    public readonly Dictionary<long, Release_AtkTownRewardVo> dicAtkTownRewardType_Vo = [];

    /// <summary>Get the id of a share, -1 when all are gone.</summary>
    public Action<long>? AddAtkTownRewardDelegate, DeleteAtkTownRewardDelegate;
    public Action? OpenPrivilegeTabDelegate;

    public override void Init()
    {
        base.Init();
        foreach (var service in System.Enum.GetValues<PrivilegeAssistantType>()) dicOpenPrivilegeTab[(int)service] = false;
        UpdateOpenBuildingTypeData(null);
        UpdateOpenAffairTypeData(null);
    }

    public override void Reset()
    {
        (AddAtkTownRewardDelegate, DeleteAtkTownRewardDelegate, OpenPrivilegeTabDelegate) = (null, null, null);
        dicOpenPrivilegeTab.Clear();
        dicOpenBuildingType.Clear();
        dicOpenAffairType.Clear();
        dicAtkTownRewardType_Vo.Clear();
    }

    public void InitData(Release_AideInfoMessageVo? aideInfo)
    {
        if (aideInfo == null) return;
        UpdatePrivilegeOpenTabData(aideInfo.privilege);
        UpdateOpenBuildingTypeData(aideInfo.buildSwitch);
        UpdateOpenAffairTypeData(aideInfo.goveAffSwitch);
        foreach (var award in aideInfo.atkCityAwards) UpdateAtkTownReward(award);
    }

    // ---- services and switches --------------------------------------------------------------------------------

    public bool IsOpen(PrivilegeAssistantType service) => dicOpenPrivilegeTab.GetValueOrDefault((int)service);
    public bool IsOpenPrivilegeTab => IsOpen(PrivilegeAssistantType.AutoFight);
    /// <summary>The aide may take an affair of that kind.</summary>
    public bool Handles(int affairType) => dicOpenAffairType.GetValueOrDefault(affairType);

    public void UpdatePrivilegeOpenTabData(List<int>? open)
    {
        if (open != null) foreach (var service in dicOpenPrivilegeTab.Keys.ToList()) dicOpenPrivilegeTab[service] = false;
        foreach (var service in open ?? []) dicOpenPrivilegeTab[service] = true;
        OpenPrivilegeTabDelegate?.Invoke();
    }

    public void UpdateOpenBuildingTypeData(List<int>? off) => Switch(dicOpenBuildingType, Enumerable.Range(1, 12), off);
    public void UpdateOpenAffairTypeData(List<int>? off) => Switch(dicOpenAffairType, s_affairs, off);

    static void Switch(Dictionary<int, bool> switches, IEnumerable<int> all, List<int>? off)
    {
        foreach (var id in all) switches[id] = off?.Contains(id) != true;
    }

    // ---- shares in sieges -------------------------------------------------------------------------------------

    public List<Release_AtkTownRewardVo> GetAtkTownRewardList() => [.. dicAtkTownRewardType_Vo.Values];
    public Release_AtkTownRewardVo? GetAtkTownRewardVo(long rewardId) => dicAtkTownRewardType_Vo.GetValueOrDefault(rewardId);

    public void UpdateAtkTownReward(Release_GetAtkCityAwardContentRespMessageVo? award)
    {
        if (award == null) return;
        if (!dicAtkTownRewardType_Vo.TryGetValue(award.id, out var reward)) dicAtkTownRewardType_Vo.Add(award.id, reward = new(award.id));
        reward.messageVo = new() { id = award.id, cityId = award.cityId };
        reward.Update(award);
        AddAtkTownRewardDelegate?.Invoke(award.id);
    }

    public void DeleteAtkTownReward(long rewardId)
    {
        var taken = dicAtkTownRewardType_Vo.Values.Where(reward => rewardId == Everything || reward.rewardId == rewardId).ToList();
        if (taken.Count == 0 && rewardId != Everything)
        {
            Log.Error("不存在该攻城奖励ID");
            return;
        }
        foreach (var reward in taken)
        {
            dicAtkTownRewardType_Vo.Remove(reward.rewardId);
            if (Word(reward.messageVo?.cityId ?? 0) is { } word) Release_AssistantBubbleData.Ins.bubbleList.Remove(word); // he hasn't said it yet
        }
        DeleteAtkTownRewardDelegate?.Invoke(rewardId);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendUpdateAideConfigReq(int type, List<int> switchs) =>
        NetManager.Ins.SendSocket(new Release_UpdateAideConfigReqSendVo { type = type, switchs = switchs });
    public void SendReceiveAideAtkCityAwardReq(long awardId) => NetManager.Ins.SendSocket(new Release_ReceiveAideAtkCityAwardReqSendVo { awardId = awardId });

    /// <summary>The aide tells of a town whose share he has put by.</summary>
    internal static void Tell(int town)
    {
        if (Word(town) is { } word) Release_AssistantBubbleData.Ins.UpdateBubble(word, false);
    }

    static string? Word(int town) => Row<Release_TipsConfigVo>(TownTaken) is { } tip && Row<Release_TownConfigVo>(town) is { } row
        ? tip.textChinese.Replace("%s", row.nameChinese) : null;
}

public sealed class Release_UpdateAideConfigRespReceive : Release_BaseReceive<Release_UpdateAideConfigRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_UpdateAideConfigRespMessageVo vo)
    {
        if (vo.type == Release_PrivilegeAssistantData.Buildings) Release_PrivilegeAssistantData.Ins.UpdateOpenBuildingTypeData(vo.switchs);
        else if (vo.type == Release_PrivilegeAssistantData.Affairs)
        {
            Release_PrivilegeAssistantData.Ins.UpdateOpenAffairTypeData(vo.switchs);
            Screen<World.Release_WorldMapMediator>()?.StairAutoAffair();
        }
    }
}

public sealed class Release_ReceiveAideAtkCityAwardRespReceive : Release_BaseReceive<Release_ReceiveAideAtkCityAwardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveAideAtkCityAwardRespMessageVo vo)
    {
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
        Release_CurrencyData.Ins.UpdateResource(vo.res);
        Release_PrivilegeAssistantData.Ins.DeleteAtkTownReward(vo.deleteAwardId);
    }
}

public sealed class Release_AideAtkCityAwardAddNotifyReceive : Release_BaseReceive<Release_AideAtkCityAwardAddNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AideAtkCityAwardAddNotifyMessageVo vo)
    {
        Release_PrivilegeAssistantData.Ins.UpdateAtkTownReward(vo.award);
        Release_PrivilegeAssistantData.Tell(vo.award?.cityId ?? 0);
    }
}

public sealed class Release_PrivilegeUpdateNotifyReceive : Release_BaseReceive<Release_PrivilegeUpdateNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_PrivilegeUpdateNotifyMessageVo vo) =>
        Release_PrivilegeAssistantData.Ins.UpdatePrivilegeOpenTabData(vo.privilege);
}
