using System.Numerics;
using Game.Assistant;
using Game.Chat;
using Game.Else;
using Game.Email;
using Game.Fight;
using Game.Guide;
using Game.Military;

namespace Game.Home;

/// <summary>The lower left corner: the last lines of the chat, mail, friends, and the pledges, which show themselves from time to time.</summary>
public sealed class MianLeftBottomView : Release_BaseView
{
    enum militaryPledgeWinState { Normal = 0, Show = 1, DelayHide = 2 }

    static readonly Vector2 s_besideFlags = new(234, 30); // which a siege offers at the left, and the scores of a country war

    const float PulseEvery = 30, PulseLife = 3;
    const int MAX_MAIN_CHAT_TEXT_COUNT = 4;

    Release_GameObject go_military_pledge_tasks = null!, go_military_pledge_effect = null!, go_chat = null!, go_chat_frame = null!;
    Release_ScrollPanel spl_military_pledge_tasks = null!;
    Release_Button btn_chat_small = null!, btn_chat = null!, btn_email = null!, btn_military_pledge_tasks = null!;
    Release_Sprite sp_redpoint_military_pledge = null!, sp_redpoint_chat = null!,
        sp_redpoint_email = null!, sp_redpoint_friends = null!, sp_friend_recourse = null!;
    Release_Grid go_right = null!;

    readonly Queue<Release_ComponentChatMainTextView> chatTextQueue = [];
    militaryPledgeWinState state;
    float tempPersistTime, tempShowTime, tempBtnTime, militaryPledgeWinPersistTime, militaryPledgeWinShowTime, militaryPledgeOpenLevel, recourseMaxLife;
    bool isActiveMilitaryPledgeBtn;
    Node? m_MilitaryPledgeEffect;
    Vector2 pledgePlace;

    public Release_Button btn_friends = null!, btn_military_pledge = null!;

    static Release_MilitaryPledgeData Pledges => Release_MilitaryPledgeData.Ins;
    static int Level => Release_RoleData.Ins.curLevel;

    public override void GetCom() => mRelease_Panel.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        pledgePlace = go_military_pledge_tasks.Position;
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_military_pledge, btn_military_pledge_tasks])
            button.SetClickDelegate(static _ =>
            {
                Screen<Release_MilitaryPledgeMediator>()?.ShowMilitaryPledgeWin(false);
                Guidance.CheckAssistantStep(AssistantStepTypes.ClickMilitary);
            });
        btn_email.SetClickDelegate(_ => OpenUnlit("Release_EmailMediator"));
        btn_chat.SetClickDelegate(_ => OpenUnlit("Release_ChatMediator"));
        btn_chat_small.SetClickDelegate(_ => OpenUnlit("Release_ChatMediator"));
        btn_friends.SetClickDelegate(_ =>
        {
            MediatorMgr.g_Ins.OpenScreen("Release_FriendMediator");
            Guidance.CheckAssistantStep(AssistantStepTypes.ClickFriendsIcon);
        });
        recourseMaxLife = CurConfigManager.g_Ins.GetCurConfigValue(137);
    }

    static void OpenUnlit(string screen)
    {
        Release_BattleData.Ins.IsLightingState = false;
        MediatorMgr.g_Ins.OpenScreen(screen);
    }

    public void FirstOpen()
    {
        isActiveMilitaryPledgeBtn = true;
        (militaryPledgeWinPersistTime, militaryPledgeWinShowTime) = CurConfigManager.g_Ins.GetCurCurConfigValue(8901).Split(';') is [var persist, var show]
            ? (GameUtil.IntParse(persist), GameUtil.IntParse(show)) : (0, 0);
        state = militaryPledgeWinState.Normal;
        militaryPledgeOpenLevel = CurConfigManager.g_Ins.GetCurConfigValue(8905);
        Pledges.dicMilitaryPledge_Vo.Changed += _ => RefreshPledges();
        RefreshPledgeRedPoint();
        Release_FriendsData.Ins.UpdateFriendApplyDelagate += RefreshFriendsRedPoint;
        RefreshFriendsRedPoint(0);
        chatTextQueue.Clear();
        go_chat.ClearItem();
        Release_ChatData.Ins.chatEnqueueDelegate += ChatEnqueue;
        foreach (var line in Release_ChatData.Ins.GetChatVoList()) ChatEnqueue(line);
        RefreshChatRedPoint();
        Release_EmailData.Ins.addEmailDelegate += RefreshEmailRedPoint;
        Release_EmailData.Ins.updateEmailDelegate += RefreshEmailRedPoint;
        Release_EmailData.Ins.deleteEmailDelegate += RefreshEmailRedPoint;
        RefreshEmailRedPoint(0);
        sp_friend_recourse.SetActive(false);
        BTimerMgr.Ins.AddTimerRepeat(_ => RefreshPledgeButton(), 1);
    }

    void RefreshEmailRedPoint(long changed) => sp_redpoint_email.SetActive(Release_EmailData.Ins.HasRedPoint());

    void RefreshFriendsRedPoint(long changed) => sp_redpoint_friends.SetActive(Release_FriendsData.Ins.ShowApplyRedPoint());

    // ---- the last lines of the chat ---------------------------------------------------------------------------

    public void RefreshChatRedPoint() => sp_redpoint_chat.SetActive(Release_ChatData.Ins.HasRedPoint());

    /// <summary>The newest line stands at the foot and lifts the others, which go when they no longer fit.</summary>
    void ChatEnqueue(Release_ChatVo chatVo)
    {
        if (go_chat.AddItem<Release_ComponentChatMainTextView>() is not { } view) return;
        (view.lbl_chat_text.Text, view.lbl_chat_text.Color) = Describe(chatVo.messageVo);
        var height = Release_ChatData.Ins.PrintEmoji(view.lbl_chat_text, true).Y;
        chatTextQueue.Enqueue(view);
        foreach (var line in chatTextQueue) line.go!.LocalPosition += new System.Numerics.Vector3(0, height, 0);
        var room = go_chat.Go.GetComponentAbove<Panel>()?.ClipSize.Y ?? float.MaxValue;
        while (chatTextQueue.Count > MAX_MAIN_CHAT_TEXT_COUNT || chatTextQueue.Count > 1 && chatTextQueue.Peek().go!.LocalPosition.Y > room + 1)
            go_chat.RemoveItem(chatTextQueue.Dequeue());
        RefreshChatRedPoint();
    }

    static (string Text, Color Color) Describe(Release_ChatMessageVo line)
    {
        var own = line.sendRoleId == Release_RoleData.Ins.GetCurRoleID();
        return (EChatType)line.chatType switch
        {
            EChatType.System => (Text(536) + line.sendText, Release_Const.greenTextColor),
            EChatType.World => (own ? Text(537) + line.sendText
                : Text(538) + Speaker(Release_Language.GetEPlayerCampDesc((ENationCamp)line.sendRoleCamp)), Release_Const.whiteTextColor),
            EChatType.Country => (own ? Text(539) + line.sendText
                : Text(540) + Speaker(Release_Language.GetEOfficialPositionDesc((EOfficialPosition)line.sendRoleOfficialPosition)),
                Release_Const.whiteTextColor),
            _ => (own ? Text(541, line.receiveRoleName, line.sendText)
                : Text(542, line.sendRoleName, line.sendText), new Color(0, 1, 1)),
        };

        string Speaker(string rank) => $"{rank}·{line.sendRoleName}:{line.sendText}";
    }

    // ---- what the level and the tutorial open -----------------------------------------------------------------

    static bool FriendsOpen => CurConfigManager.g_Ins.GetCurConfigValue(135) <= Level;

    public void UpdateRoleLevel()
    {
        btn_friends.SetActive(FriendsOpen);
        go_right.Reposition();
    }

    public void IsGuideComplete(bool complete)
    {
        btn_chat_small.SetActive(false);
        btn_email.SetActive(complete);
        go_chat_frame.SetActive(complete);
        btn_chat.SetActive(complete && !AppSetting.v_IsCloseRecharge);
        if (complete && AppSetting.v_IsCloseRecharge) go_right.Position = new(34.59998f, 32.07f);
        btn_friends.SetActive(complete && FriendsOpen);
        if (!complete) btn_military_pledge.SetActive(false);
        go_right.Reposition();
    }

    /// <summary>Those that lie open may have waited below the very window in which their rewards were fetched.</summary>
    void RefreshPledges()
    {
        RefreshPledgeRedPoint();
        foreach (var pledge in spl_military_pledge_tasks.viewList) pledge.UpdateData();
    }

    void RefreshPledgeRedPoint() => sp_redpoint_military_pledge.SetActive(Pledges.HasRedPointByType(0));

    void RefreshPledgeButton()
    {
        if (!go.ActiveSelf || !Release_GuideMgr.Ins.isGuideComplete) return;
        var open = Level >= militaryPledgeOpenLevel;
        btn_military_pledge.SetActive(open);
        if (!open || !isActiveMilitaryPledgeBtn) return;
        isActiveMilitaryPledgeBtn = false;
        go_right.Reposition();
    }

    // ---- pledges ----------------------------------------------------------------------------------------------

    public void OnDestoryMilitaryPledgeEffect()
    {
        m_MilitaryPledgeEffect?.Destroy();
        m_MilitaryPledgeEffect = null;
    }

    public bool CheckMilitaryPledgeIsOpen(float deltaTime)
    {
        if (Role is not { } role || role.level < militaryPledgeOpenLevel || !Release_GuideMgr.Ins.isGuideComplete)
        {
            go_military_pledge_tasks.SetActive(false);
            return false;
        }
        Pulse(deltaTime);
        switch (state)
        {
            case militaryPledgeWinState.Normal:
                if ((tempPersistTime += deltaTime) <= militaryPledgeWinPersistTime) break;
                tempPersistTime = 0;
                state = militaryPledgeWinState.Show;
                break;
            case militaryPledgeWinState.Show:
                spl_military_pledge_tasks.ClearItem();
                var count = ShowPledges();
                spl_military_pledge_tasks.Reposition(true, false);
                if (spl_military_pledge_tasks.uiScrollView is { } view) view.Enabled = count > 2;
                state = militaryPledgeWinState.DelayHide;
                break;
            default:
                if (!MediatorMgr.g_Ins.IsViewClear || (tempShowTime += deltaTime) <= militaryPledgeWinShowTime) break;
                tempShowTime = 0;
                spl_military_pledge_tasks.ClearItem();
                state = militaryPledgeWinState.Normal;
                break;
        }
        var battle = Screen<Release_BattleMediator>();
        var reads = battle is { IsOpen: true, TellsStory: true };
        go_military_pledge_tasks.Position = battle is { IsOpen: true } ? pledgePlace + s_besideFlags : pledgePlace;
        go_military_pledge_tasks.SetActive(state == militaryPledgeWinState.DelayHide && spl_military_pledge_tasks.viewList.Count > 0 && !reads);
        return true;
    }

    /// <summary>Those of the day; once they are done, those of the week.</summary>
    int ShowPledges()
    {
        if (Pledges.GetListByType(0).TrueForAll(static pledge => pledge.messageVo is { state: true })) return 0; // all that they bring has been fetched
        var weekly = Pledges.IsFinishAllTask(Release_MilitaryPledgeData.Daily) && !Pledges.IsFinishAllTask(Release_MilitaryPledgeData.Weekly);
        var list = Pledges.GetListByType(weekly ? Release_MilitaryPledgeData.Weekly : Release_MilitaryPledgeData.Daily);
        // Two are to be seen: those that still bring something.
        foreach (var pledge in list.OrderBy(static pledge => pledge.messageVo?.state).ThenByDescending(static pledge => pledge.configVo?.desperate))
        {
            if (spl_military_pledge_tasks.AddItem<Release_ComponentMilitaryPledgeSmallView>() is not { } view) continue;
            view.militaryPledgeVo = pledge;
            view.UpdateData();
        }
        return list.Count;
    }

    void Pulse(float deltaTime)
    {
        if (!Pledges.HasNotFinishTask())
        {
            tempBtnTime = 0;
            return;
        }
        if ((tempBtnTime += deltaTime) <= PulseEvery) return;
        tempBtnTime = 0;
        if (Screen<Release_ProgressMediator>() is { IsOpen: true }) return;
        m_MilitaryPledgeEffect = Release_EffectManager.g_Ins.PlayUiEffect(
            "junlingzhuang_rukou", go_military_pledge_effect.Go, btn_military_pledge.GetWidget(), PulseLife, true);
    }

    // ---- friends who ask for help -----------------------------------------------------------------------------

    /// <summary>The mark beats while anybody asks; one request runs out a second.</summary>
    public void RefreshFriendRecourse()
    {
        var friends = Release_FriendsData.Ins;
        RefreshFriendsRedPoint(0);
        var requests = friends.GetRecourseFriendVoList();
        sp_friend_recourse.SetActive(requests.Count > 0);
        var now = TimeSystemMgr.g_Ins.ServerTime;
        if (requests.Find(request => request.messageVo?.startRecourseTime.AddSeconds(recourseMaxLife) <= now) is not { } over) return;
        friends.DeleteRecourseFriendVoById(over.id);
        friends.UpdateFriendsUIDelagate?.Invoke(true);
    }
}
