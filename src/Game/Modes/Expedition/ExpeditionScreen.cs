using Game.Building;
using Game.Else;
using Game.World;

namespace Game.Expedition;

/// <summary>Five lords to choose from, how far the next expedition is prepared, and how many victories in a row it follows.</summary>
public sealed class Release_ExpeditionMediator : Release_BaseMediator
{
    const int Slots = 5, NoRowLimit = 50;

    readonly Dictionary<long, Release_ComponentExpeditionView> dicExpeditionItem = [];
    Release_Label lbl_inBattleDownNum = null!, lbl_challenge_txt = null!, lbl_win_num = null!;
    BCProgressBar pb_challenge_hp = null!;
    Release_Button btn_change = null!;
    Release_ScrollPanel spl_items = null!;
    bool wasOut;

    static Release_ExpeditionData Data => Release_ExpeditionData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_change.SetClickDelegate(_ => Change());
        for (var slot = 1; slot <= Slots; slot++)
            if (spl_items.AddItem<Release_ComponentExpeditionView>() is { } view) dicExpeditionItem[slot] = view;
        spl_items.Reposition(true, false);
        foreach (var view in dicExpeditionItem.Values) view.SetActive(false);
        mRelease_Panel!.SetTexts(("lbl_title", 1010), ("lbl_tip", 1011), ("lbl_win_tip", 91), ("lbl_inBattleDownNumTip", 1012), ("lbl_btn_change", 1013));
    }

    protected override void FirstOpen()
    {
        Data.updateExpedInfoDelegate += OnStatus;
        Data.updateExpedPlayerDelegate += UpdateExpedPlayers;
        BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);
    }

    public override bool IsWithinReach()
    {
        var level = CurConfigManager.g_Ins.ExpeditionOpenPlayerLevel;
        if (Release_RoleData.Ins.curLevel >= level) return true;
        MediatorMgr.g_Ins.OpenTipsMediator(Text(71, level));
        return false;
    }

    public override void UpdateWin()
    {
        UpdateExpedInfo();
        wasOut = Data.IsOut;
        if (Data.IsOut) Log.Info("已经开启了挑战状态");
        else Data.SendGetCanAtkPlayersReq();
    }

    /// <summary>A challenge that comes to nothing leaves all five busy: others have come meanwhile.</summary>
    void OnStatus()
    {
        UpdateExpedInfo();
        if (IsOpen && wasOut && !Data.IsOut) Data.SendGetCanAtkPlayersReq();
        wasOut = Data.IsOut;
    }

    void Change()
    {
        if (Data.IsOut) MediatorMgr.g_Ins.OpenTipsMediator(Text(1167));
        else Data.SendGetCanAtkPlayersReq();
    }

    // ---- how far he is ----------------------------------------------------------------------------------------

    static string Percent(Release_ExpedInfoMessageVo status) => (int)((double)status.progress / Math.Max(1, status.maxProgress) * 100) + "%";

    void ShowMeter(string text, float share)
    {
        lbl_challenge_txt.Text = text;
        pb_challenge_hp.SetValue(share);
    }

    public void UpdateExpedInfo()
    {
        if (!isInit || Data.curExpedInfoMessageVo is not { } status) return;
        switch (status.canexpedcount)
        {
            case 0: ShowMeter(Percent(status), (float)status.progress / Math.Max(1, status.maxProgress)); break;
            case 1: ShowMeter(Text(93), 1); break;
            default: ShowMeter("X" + status.canexpedcount, 1); break;
        }
        lbl_win_num.Text = status.victorycount.ToString();
        lbl_inBattleDownNum.Text = (Row<Release_ExpeditionConfigVo>(status.victorycount)?.army_limit ?? NoRowLimit).ToString();
        UpdateExpedPlayers();
    }

    public void SetExpedProgress(Release_ExpedInfoMessageVo? status)
    {
        if (status is not { state: 0, canexpedcount: 0 } || status.progress > status.maxProgress) return;
        var menu = Screen<Release_MenuMediator>()?.expeditionView;
        if (status.progress < status.maxProgress)
        {
            ShowMeter(Percent(status), (float)status.progress / status.maxProgress);
            menu?.RefreshExpProgerssShow(Percent(status));
            return;
        }
        ShowMeter(Text(93), 1);
        foreach (var view in dicExpeditionItem.Values) view.btn_challenge.SetEnable(true);
        status.canexpedcount += Release_BuildingTechnologyData.Ins.ExpeditionCount;
        foreach (var view in dicExpeditionItem.Values) view.ShowReady();
        menu?.RefreshExpeditionState();
        menu?.RefreshExpProgerssShow(Text(93));
    }

    void Tick()
    {
        if (!IsOpen) return;
        foreach (var view in dicExpeditionItem.Values) view.RefreshCountDownTime();
        if (Data.CountUp()) SetExpedProgress(Data.curExpedInfoMessageVo);
    }

    // ---- whom he can challenge --------------------------------------------------------------------------------

    public void UpdateExpedPlayers()
    {
        if (!isInit) return;
        var players = Data.dicExpedPlayer_Vo.Values.ToList();
        foreach (var (slot, view) in dicExpeditionItem)
        {
            var player = players.ElementAtOrDefault((int)slot - 1);
            view.SetActive(player != null);
            view.UpdateUI(player);
        }
    }

    protected override void Destory() => dicExpeditionItem.Clear();
}

/// <summary>A lord who can be challenged, and what a victory over him brings.</summary>
public sealed class Release_ComponentExpeditionView : Release_BaseComponentView
{
    const int NoneLeft = 88;

    Release_Button btn_role = null!;
    Release_Sprite sp_role_portrait = null!, sp_line_icon = null!, sp_reward1 = null!, sp_reward2 = null!, sp_reward_icon1 = null!, sp_reward_icon2 = null!, sp_accept_chanllengeBg = null!;
    Release_Label lbl_role_level = null!, lbl_role_name = null!, lbl_reward1 = null!, lbl_reward2 = null!, lbl_win_num = null!,
        lbl_battle_numTip = null!, lbl_battle_num = null!, lbl_countDown_time = null!, lbl_accept_chanllenge = null!;
    Release_GameObject go_countDown_effect = null!;

    public Release_Button btn_challenge = null!;
    public Release_ExpedPlayerMessageVo? curMessageVo;

    static Release_ExpeditionData Data => Release_ExpeditionData.Ins;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_challenge.SetClickDelegate(_ => Challenge());
        btn_role.SetClickDelegate(_ => { if (curMessageVo is { } player) Release_RoleData.Ins.SendGetRoleDetail(player.roleid, player.serverid); });
        Release_EffectManager.g_Ins.PlayUiEffect("zhanqipiaodong_001", go_countDown_effect.Go, sp_reward_icon2.uiSprite, 0, true);
        var anger = Release_EffectManager.g_Ins.AddUiEffect("yuanzheng_nuhuo", sp_accept_chanllengeBg.Go, sp_role_portrait.uiSprite, false, 0);
        if (anger != null) anger.LocalPosition = new(-55, -40, 0);
        panel.SetTexts(("lbl_win_tip", 91), ("lbl_challenge", 1002), ("lbl_countDown", 1003), ("lbl_second", 255));
        lbl_battle_numTip.Text = Text(168) + ":";
    }

    void Challenge()
    {
        if (Data.curExpedInfoMessageVo is not { state: 0 } status || curMessageVo is not { } player) return;
        if (status.canexpedcount == 0) MediatorMgr.g_Ins.OpenTipsMediator(Text(NoneLeft));
        else Data.SendChallengeReq(player.roleid, player.serverid);
    }

    /// <summary>A click says that his troops still rest.</summary>
    public void ShowReady() =>
        btn_challenge.SetSpriteName(Data.curExpedInfoMessageVo is { canexpedcount: 0 } ? "ui_button_red_disabled" : "ui_button_red");

    public void UpdateUI(Release_ExpedPlayerMessageVo? player)
    {
        if (player == null) return;
        curMessageVo = player;
        lbl_role_name.Text = player.name + ServerTag.Of(player.serverid);
        (lbl_role_level.Text, lbl_win_num.Text, lbl_battle_num.Text) = (player.level.ToString(), player.winCount.ToString(), player.fp.ToString());
        sp_role_portrait.SetSpriteName("pic_ty_0005_0" + player.imageId);
        if (Data.RewardsFor(player) is [var first, var second])
        {
            ShowReward(first, sp_reward1, sp_reward_icon1, lbl_reward1);
            ShowReward(second, sp_reward2, sp_reward_icon2, lbl_reward2);
        }
        sp_line_icon.SetSpriteColor(player.isOnline ? Color.White : Release_Const.ColorGray);
        var called = player.state == (int)ExpePlayerState.CountDownState;
        btn_challenge.SetActive(!called);
        btn_challenge.SetEnable(player.state == (int)ExpePlayerState.NormalState);
        ShowReady();
        go_countDown_effect.SetActive(called);
        if (Release_ExpeditionData.Field?.tips.Split(';') is { } tips) lbl_accept_chanllenge.Text = tips[RandomUtil.RandomInt(tips.Length)];
        if (Data.curExpedInfoMessageVo is { } status) sp_accept_chanllengeBg.SetActive(status.state == Release_ExpeditionData.Answered && called);
        RefreshCountDownTime();
    }

    internal static void ShowReward((int Id, float Count) reward, Release_Sprite tile, Release_Sprite icon, Release_Label count)
    {
        if (BIdSectionUtil.g_Ins.GetConfigVo(reward.Id) is not Release_ItemConfigVo row) return;
        icon.SetSpriteName(row.icon);
        tile.Tells(reward.Id);
        count.Tells(reward.Id);
        count.Text = reward.Count.ToString("0.##", System.Globalization.CultureInfo.InvariantCulture);
    }

    public void RefreshCountDownTime()
    {
        if (curMessageVo is { state: (int)ExpePlayerState.CountDownState } player && Release_ExpeditionData.Field is { } field)
            lbl_countDown_time.Text = GameUtil.GetTimeStringFilterHourMin(Release_WorldData.Ins.GetDeltaTime(player.challStartTime.AddSeconds(field.lasttime)));
    }
}
