using Game.Handbook;

namespace Game.General;

/// <summary>The generals who are being courted, and what the tavern has brought today.</summary>
public sealed class Release_RecruitData : Release_BaseData
{
    const int Gone = 1, Away = -1, BanquetLimit = 1820;

    public static Release_RecruitData Ins => DataMgr.g_Ins.GetBaseData<Release_RecruitData>()!;

    public readonly OrderedDictionary<int, Release_RecruitGeneralInfoMessageVo> dicLeaderId_RecruitGeneralInfo = [];
    public Release_RecruitRenownInfoMessageVo? recruitRenownInfoMessageVo;
    /// <summary>The general whom the event just raised is about.</summary>
    public int m_TempRecruitId;
    /// <summary>How far he had been won before.</summary>
    public float m_TempProgress;

    public override void Reset()
    {
        dicLeaderId_RecruitGeneralInfo.Clear();
        (recruitRenownInfoMessageVo, m_TempRecruitId, m_TempProgress) = (null, 0, 0);
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public Release_RecruitGeneralInfoMessageVo? UpdateRecruitGeneralInfo(Release_RecruitGeneralInfoMessageVo? record)
    {
        if (record == null) return null;
        if (record.operate == Gone)
        {
            DeleteRecruitGeneralInfo(record);
            return null;
        }
        var kept = GetRecruitGeneralInfo(record.leaderId);
        m_TempProgress = kept?.Progress ?? 0;
        if (kept != null) kept.UpdateData(record);
        else dicLeaderId_RecruitGeneralInfo.Add(record.leaderId, kept = record);
        m_TempRecruitId = record.leaderId;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_RECRUIT_GENERAL_INFO);
        return kept;
    }

    public void UpdateRecruitGeneralInfo(List<Release_RecruitGeneralInfoMessageVo>? records)
    {
        foreach (var record in records ?? []) UpdateRecruitGeneralInfo(record);
    }

    public void DeleteRecruitGeneralInfo(Release_RecruitGeneralInfoMessageVo record)
    {
        if (!dicLeaderId_RecruitGeneralInfo.Remove(record.leaderId)) return;
        m_TempRecruitId = record.leaderId;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_DEL_RECRUIT_GENERAL_INFO);
    }

    public void UpdateRecruitRenownInfo(Release_RecruitRenownInfoMessageVo? record)
    {
        if (record == null) return;
        if (recruitRenownInfoMessageVo is { } kept) kept.UpdateData(record);
        else recruitRenownInfoMessageVo = record;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_RECRUIT_RENOWN);
    }

    public Release_RecruitGeneralInfoMessageVo? GetRecruitGeneralInfo(int leaderId) => dicLeaderId_RecruitGeneralInfo.GetValueOrDefault(leaderId);
    public List<Release_RecruitGeneralInfoMessageVo> GetRecruitGeneralInfoList() => [.. dicLeaderId_RecruitGeneralInfo.Values];
    public Release_RecruitRenownInfoMessageVo? GetRecruitRenownInfo() => recruitRenownInfoMessageVo;
    public int GetTempRecruitId() => m_TempRecruitId;

    public static int BanquetsADay => (int)CurConfigManager.g_Ins.GetCurConfigValue(BanquetLimit);

    /// <summary>How many more the player may give today; null until the realm has told of those he gave.</summary>
    public int? BanquetsLeft => BanquetsADay - recruitRenownInfoMessageVo?.goldRecruitCount;

    // ---- red points -------------------------------------------------------------------------------------------

    /// <summary>Somebody there has been paid something, but not all.</summary>
    bool Waits(ERecruitType tab) => dicLeaderId_RecruitGeneralInfo.Values.Any(record => record.costCoin > 0 && record.CardOn(tab) != Away);

    public bool HasTavernRedPoint() => Waits(ERecruitType.tavern);
    public bool HasBanquetRedPoint() => Waits(ERecruitType.banquet);

    /// <summary>The renown level allows more today. Once the player has looked, he knows.</summary>
    public bool HasRenownRedPoint() => IsHasRenownRedPoint() && Screen<Release_RecruitMediator>() is not { IsFirstOpen: true };

    public bool IsHasRenownRedPoint()
    {
        if (Row<Release_ReputationConfigVo>(Role?.fame ?? 0) is not { } most) return false;
        var had = recruitRenownInfoMessageVo ?? new();
        return most.gem > had.gem || most.material > had.material || most.strategics > had.stra;
    }

    public bool HasRedPoint() => HasTavernRedPoint() || HasBanquetRedPoint() || HasRenownRedPoint() || Release_HandbookData.Ins.HasRedPoint();

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGeneralGetRecruits() => NetManager.Ins.SendSocket(new Release_GetGeneralRecruitInfosSendVo());
    public void SendGeneralRecruit(ERecruitType type) => NetManager.Ins.SendSocket(new Release_GeneralRecruitSendVo { type = (int)type });
    public void SendGeneralCoinRecruit(int leaderId) => NetManager.Ins.SendSocket(new Release_GeneralCoinRecruitSendVo { leaderId = leaderId });
    public void SendGeneralGiftRecruit(int leaderId) => NetManager.Ins.SendSocket(new Release_GeneralGiftRecruitSendVo { leaderId = leaderId });
    public void SendGeneralRelieveColumn(int index, ERecruitType type) =>
        NetManager.Ins.SendSocket(new Release_GeneralRelieveColumnSendVo { index = index, type = (int)type });
    public void SendGeneralSeniorRecruit(int generalType, int index) =>
        NetManager.Ins.SendSocket(new Release_GeneralSeniorRecruitSendVo { generalType = generalType, index = index });
}

static class Courted
{
    /// <summary>His card on a tab, -1 for none.</summary>
    public static int CardOn(this Release_RecruitGeneralInfoMessageVo record, ERecruitType tab) =>
        (int)tab <= record.indexArr.Length ? record.indexArr[(int)tab - 1] : -1;
}

// ---- answers

/// <summary>What the answers of the tavern have in common.</summary>
public abstract class TavernReceive<T> : Release_BaseReceive<T> where T : Release_BaseMessageVo
{
    protected static Release_RecruitMediator? Tavern => Screen<Release_RecruitMediator>();

    /// <summary>A general has joined, and waits to be introduced.</summary>
    protected static void Join(Release_GeneralMessageVo general)
    {
        Release_GeneralData.Ins.UpdateGeneral(general, true);
        Screen<Release_RecruitSuccessMediator>()?.EnqueueNewGeneral(general.leaderId / 100);
    }

    protected static void Introduce()
    {
        Release_GeneralData.Ins.UpdateTeamFighting(false);
        Screen<Release_RecruitSuccessMediator>()?.Open();
    }

    /// <summary>Silver or a gift has pleased a general, and perhaps won him.</summary>
    protected static void Please(
        Release_CurrencyMessageVo? resource, Release_RecruitGeneralInfoMessageVo? guest, Release_GeneralMessageVo? general, Action courted)
    {
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_recruit_general_invest);
        Release_CurrencyData.Ins.UpdateResource(resource);
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(guest);
        if (general == null)
        {
            courted();
            return;
        }
        Join(general);
        Introduce();
        Tavern?.Won();
    }
}

public sealed class Release_GetGeneralRecruitInfosReceive : TavernReceive<Release_GetGeneralRecruitInfosMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetGeneralRecruitInfosMessageVo vo)
    {
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(vo.recruitGeneralInfos);
        Release_RecruitData.Ins.UpdateRecruitRenownInfo(vo.recruitRenownInfo);
        Tavern?.ShowSelected();
    }
}

public sealed class Release_GeneralRecruitReceive : TavernReceive<Release_GeneralRecruitMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralRecruitMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(vo.recruitGeneralInfos);
        Release_RecruitData.Ins.UpdateRecruitRenownInfo(vo.recruitRenownInfo);
        var joined = false;
        foreach (var card in vo.recruitItemInfos)
            if (card is { itemType: (int)ERecruitItemType.general, general: { } newcomer })
            {
                Join(newcomer);
                joined = true;
            }
            else if (card.itemType == (int)ERecruitItemType.generalLoyal) Release_GeneralData.Ins.UpdateGeneral(card.general, true);
        if (joined) Introduce();
        else Release_GeneralData.Ins.UpdateTeamFighting(false); // a card may have made one of the team more loyal
        Tavern?.ShowRecruitInfo((ERecruitType)vo.type, vo.recruitItemInfos);
        Tavern?.Refresh();
    }

    protected override void ProcessDataRefused(Release_GeneralRecruitMessageVo vo) => Tavern?.EnableDraws(true);
}

public sealed class Release_GeneralCoinRecruitReceive : TavernReceive<Release_GeneralCoinRecruitMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralCoinRecruitMessageVo vo) =>
        Please(vo.resource, vo.recruitGeneralInfo, vo.general, () => Tavern?.CoinRecruit(vo.recruitGeneralInfo));
}

public sealed class Release_GeneralGiftRecruitReceive : TavernReceive<Release_GeneralGiftRecruitMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralGiftRecruitMessageVo vo) =>
        Please(vo.resource, vo.recruitGeneralInfo, vo.general, () => Tavern?.GiftRecruit(vo.recruitGeneralInfo, vo.critMultiple));
}

public sealed class Release_GeneralRelieveColumnReceive : TavernReceive<Release_GeneralRelieveColumnMessageVo>
{
    const int Remembers = 5200;

    protected override void ProcessDataSuccess(Release_GeneralRelieveColumnMessageVo vo)
    {
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(vo.recruitGeneralInfo);
        Tavern?.RelieveView((ERecruitType)vo.type, vo.index);
        Tavern?.Refresh();
        if (vo.recruitGeneralInfo is { costCoin: > 0 } guest && Row<Release_LeaderConfigVo>(guest.leaderId) is { } general)
            MediatorMgr.g_Ins.OpenTipsMediator(Text(Remembers, general.nameChinese));
    }
}

public sealed class Release_GeneralSeniorRecruitReceive : TavernReceive<Release_GeneralSeniorRecruitMessageVo>
{
    protected override void ProcessDataSuccess(Release_GeneralSeniorRecruitMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_RecruitData.Ins.UpdateRecruitGeneralInfo(vo.recruitGeneralInfo);
        Tavern?.Refresh();
    }
}
