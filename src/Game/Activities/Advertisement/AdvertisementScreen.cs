namespace Game.Activity;

/// <summary>What is on today: a tab and a picture for each, which leads there. It opens by itself unless the player wants no more of it today.</summary>
public sealed class Release_AdvertisementMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_ComponentAdTagItem> dicAdTagItem = [];

    Release_Button btn_bg = null!;
    Release_ScrollPanel spl_activityType = null!;
    Release_Checkbox cb_tip = null!;

    public int CurTagID { get; set; }

    static InsideActVo? Activity => Release_InsideActivityData.Ins.GetActivityByActType(ActivityType.Advertisement);
    static Release_LocalDataMgr Local => Release_LocalDataMgr.g_Ins;

    public void OpenUI()
    {
        TimeSystemMgr.g_Ins.CheckAcrossDay(); // or yesterday's wish to see no more of it would still hold, and one of this minute be taken back
        if (Activity != null && Local.GetAdvertisementMute()) Open();
    }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_bg.SetClickDelegate(_ => BtnClickGoto());
        Com<Release_Label>("lbl_title").Text = Text(1014);
        cb_tip.canEmpty = true;
    }

    public override void UpdateWin()
    {
        cb_tip.SetStateChange(null);
        cb_tip.SetValue(!Local.GetAdvertisementMute());
        cb_tip.SetStateChange(static (_, muted) => Local.SetAdvertisementMute(muted));
        RefreshActivityTagsListUI();
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => KeepTime(), 1);

    /// <summary>The hours of all pictures are known beforehand, so nobody tells when one begins or ends.</summary>
    void KeepTime()
    {
        if (!IsOpen || dicAdTagItem.Keys.ToHashSet().SetEquals(Running().Select(static row => row.id))) return;
        var chosen = CurTagID;
        spl_activityType.Stay(RefreshActivityTagsListUI);
        if (dicAdTagItem.ContainsKey(chosen)) RefreshCurActivityTypeUI(chosen);
    }

    static IEnumerable<Release_Act_insideMessageVo> Running()
    {
        var now = (TimeSystemMgr.g_Ins.ServerTime - TimeSystemMgr.DateStart).TotalSeconds;
        return Activity?.messageVo.acts.Where(row => long.TryParse(row.details1, out var from) && long.TryParse(row.details2, out var to)
            && now >= from && now <= to && !Recharge.RechargeMgr.g_Ins.CheckRechargeActivity(row.id)) ?? [];
    }

    /// <summary>Only what runs now has a tab.</summary>
    void RefreshActivityTagsListUI()
    {
        spl_activityType.ClearItem();
        dicAdTagItem.Clear();
        CurTagID = 0;
        foreach (var row in Running())
        {
            if (spl_activityType.AddItem<Release_ComponentAdTagItem>() is not { } tab) continue;
            (dicAdTagItem[row.id] = tab).UpdateUI(row);
            tab.Chosen = () => RefreshCurActivityTypeUI(row.id);
            if (CurTagID == 0) RefreshCurActivityTypeUI(row.id);
        }
        btn_bg.SetActive(CurTagID != 0);
        spl_activityType.Reposition(true, false);
    }

    void RefreshCurActivityTypeUI(int tagId)
    {
        if (tagId == CurTagID || Activity?.messageVo.dicActs.GetValueOrDefault(tagId) is not { } row) return;
        dicAdTagItem.GetValueOrDefault(CurTagID)?.RefreshSelectIconShow(false);
        dicAdTagItem.GetValueOrDefault(tagId)?.RefreshSelectIconShow(true);
        btn_bg.SetSpriteName(row.text.Split(';')[0]);
        CurTagID = tagId;
    }

    /// <summary>
    /// The hub and the offer below it make way for what its picture leads to, which would lie below them. Who can't go there yet goes on looking.
    /// </summary>
    void BtnClickGoto()
    {
        if (Activity?.messageVo.dicActs.GetValueOrDefault(CurTagID)?.text.Split(';') is not [_, var link] || !int.TryParse(link, out var id)) return;
        if (Release_ActivityData.Ins.get(id) is not { } activity)
        {
            UpdateWin(); // it has ended while its picture was looked at
            return;
        }
        var kind = ActivityKind.Of(activity.type);
        if (Role is { } role && kind.Admits(role))
        {
            Close();
            if (MediatorMgr.g_Ins.GetBaseMediator("Release_LimitTimeGiftBagMediator") is { IsOpen: true } offer) offer.Close();
        }
        kind.Open(id);
    }

    protected override void Destory()
    {
        dicAdTagItem.Clear();
        CurTagID = 0;
    }
}

public sealed class Release_ComponentAdTagItem : Release_BaseComponentView
{
    Release_Button btn_tag = null!;
    Release_Sprite sp_selected = null!;
    Release_Label lbl_name_uncheck = null!, lbl_name_selected = null!;

    public Action? Chosen;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        RefreshSelectIconShow(false);
        btn_tag.SetClickDelegate(_ => Chosen?.Invoke());
    }

    public void UpdateUI(Release_Act_insideMessageVo row) => lbl_name_uncheck.Text = lbl_name_selected.Text = row.name;

    public void RefreshSelectIconShow(bool isShow)
    {
        sp_selected.SetActive(isShow);
        lbl_name_selected.SetActive(isShow);
        lbl_name_uncheck.SetActive(!isShow);
    }
}
