namespace Game.BattleFlag;

/// <summary>The flags that players plant in battles to gather experience and merit.</summary>
public sealed class Release_BattleFlagData : Release_BaseData
{
    public static Release_BattleFlagData? g_Ins => DataMgr.g_Ins.GetBaseData<Release_BattleFlagData>();

    /// <summary>Get the scene.</summary>
    public Action<int>? updateExpFlagDelegate, updateMilitalyFlagDelegate;

    readonly Dictionary<int, Release_ExpFlagMessageVo> dicExpFlag_Vo = [];
    readonly Dictionary<(int Scene, long Role), Release_MilitiaryFlagMessageVo> dicMilitiaryFlag_Vo = [];

    public override void Reset()
    {
        (updateExpFlagDelegate, updateMilitalyFlagDelegate) = (null, null);
        ClaerFlagInfo();
    }

    public void ClaerFlagInfo()
    {
        dicExpFlag_Vo.Clear();
        dicMilitiaryFlag_Vo.Clear();
    }

    public void SendUseExpFlagReq(int sceneid) => NetManager.Ins.SendSocket(new Release_UseExpFlagReqSendVo { sceneid = sceneid });
    public void SendUseMilitaryFlagReq(int sceneid) => NetManager.Ins.SendSocket(new Release_UseMilitaryFlagReqSendVo { sceneid = sceneid });

    public Release_ExpFlagMessageVo? GetExpFlag(int sceneid) => dicExpFlag_Vo.GetValueOrDefault(sceneid);
    public Release_MilitiaryFlagMessageVo? GetMilitiaryFlag(int sceneid, long roleId) => dicMilitiaryFlag_Vo.GetValueOrDefault((sceneid, roleId));

    /// <summary>A scene has one such flag, whoever planted it.</summary>
    public void UpdateExpFlag(Release_ExpFlagMessageVo? record)
    {
        if (record == null) return;
        if (record.operate == Release_Const.OperateDelete)
        {
            if (!dicExpFlag_Vo.Remove(record.sceneid)) Log.Error("Del BExpFlagMessageVo Error : " + record.sceneid);
        }
        else if (dicExpFlag_Vo.TryGetValue(record.sceneid, out var held)) held.UpdateData(record);
        else dicExpFlag_Vo[record.sceneid] = record;
        updateExpFlagDelegate?.Invoke(record.sceneid);
    }

    public void UpdateMilitiaryFlag(List<Release_MilitiaryFlagMessageVo> records)
    {
        foreach (var record in records) UpdateMilitiaryFlag(record);
    }

    public void UpdateMilitiaryFlag(Release_MilitiaryFlagMessageVo? record)
    {
        if (record == null) return;
        var key = (record.sceneid, record.roleid);
        if (record.operate == Release_Const.OperateDelete) dicMilitiaryFlag_Vo.Remove(key);
        else if (dicMilitiaryFlag_Vo.TryGetValue(key, out var held)) held.UpdateData(record);
        else dicMilitiaryFlag_Vo[key] = record;
        if (Role is { } role && role.roleid == record.roleid) updateMilitalyFlagDelegate?.Invoke(record.sceneid);
    }
}

public sealed class Release_UseExpFlagRespReceive : Release_BaseReceive<Release_UseExpFlagRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_UseExpFlagRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_BattleFlagData.g_Ins!.UpdateExpFlag(vo.flag);
    }
}

public sealed class Release_UseMilitaryFlagRespReceive : Release_BaseReceive<Release_UseMilitaryFlagRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_UseMilitaryFlagRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_BattleFlagData.g_Ins!.UpdateMilitiaryFlag(vo.flag);
    }
}

public sealed class BPushPropFlagsReceive : Release_BaseReceive<Release_PushPropFlagsMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushPropFlagsMessageVo vo) => Release_BattleFlagData.g_Ins!.UpdateMilitiaryFlag(vo.miliflags);
}

public sealed class Release_MilitiaryFlagReceive : Release_BaseReceive<Release_MilitiaryFlagMessageVo>
{
    protected override void ProcessDataSuccess(Release_MilitiaryFlagMessageVo vo) => Release_BattleFlagData.g_Ins!.UpdateMilitiaryFlag(vo);
}

public sealed class Release_ExpFlagReceive : Release_BaseReceive<Release_ExpFlagMessageVo>
{
    protected override void ProcessDataSuccess(Release_ExpFlagMessageVo vo) => Release_BattleFlagData.g_Ins!.UpdateExpFlag(vo);
}
