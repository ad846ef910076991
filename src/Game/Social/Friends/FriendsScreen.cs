using Game.Assistant;

public enum FriendTabType { Search = 0, Friend = 1, Apply = 2 }

/// <summary>Friends, who would like to be one, and the search for more.</summary>
public sealed class Release_FriendMediator : Release_BaseMediator
{
    const int Rows = 5, Nameless = 3004;

    /// <summary>A long list that five rows show.</summary>
    sealed class RowList(Release_FriendMediator screen, Release_GameObject place, Release_ScrollPanel panel)
    {
        public readonly List<Release_ComponentFriendView> Views = [];
        readonly BCMultiWarp _warp = new() { Go = place.Go, Panel = place.Panel };

        public void Init()
        {
            for (var i = 0; i < Rows; i++)
            {
                if (place.AddItem<Release_ComponentFriendView>() is not { } view) return;
                view.go!.Name = i.ToString();
                Views.Add(view);
            }
            _warp.InitMultiWarp(Rows, (view, entry, _) => Views[view].Show(screen.tempDataList.ElementAtOrDefault(entry), screen.selectTabType), panel);
        }

        public void Fill(int mostWithoutScrolling, bool stays)
        {
            if (stays) _warp.RenewContent(screen.tempDataList.Count);
            else _warp.InitContent(screen.tempDataList.Count);
            if (panel.uiScrollView is { } view) view.Enabled = screen.tempDataList.Count > mostWithoutScrolling;
        }
    }

    readonly List<Release_Checkbox> tabCheckBox = [];
    List<BBaseFriendVo> tempDataList = [];
    FriendTabType selectTabType;

    Release_Label lbl_count = null!, lbl_empty_tip_friends = null!, lbl_empty_tip_apply = null!, lbl_empty_search = null!;
    Release_Checkbox cb_search = null!, cb_friend = null!, cb_application = null!;
    Release_Sprite sp_redpoint_application = null!;
    Release_ScrollPanel spl_search = null!, spl_friend_a_application = null!;
    Release_GameObject warp_search = null!, warp_friend_a_apply = null!, go_search = null!, go_friend_a_application = null!;
    BCInput input_search = null!;
    RowList searchViewList = null!, friendApplyViewList = null!;

    static Release_FriendsData Friends => Release_FriendsData.Ins;
    static int maxFriendCount => (int)CurConfigManager.g_Ins.GetCurConfigValue(136);

    /// <summary>No friend more fits into the list; the player has been told.</summary>
    public static bool IsFull()
    {
        if (Friends.GetFriendCount() < maxFriendCount) return false;
        MediatorMgr.g_Ins.OpenTipsMediator(3013);
        return true;
    }

    // ---- what the walkthroughs point at
    public System.Numerics.Vector2 CheckBoxFriendsPos => Guidance.GetGoPos(cb_friend.Go);
    public System.Numerics.Vector2 CheckBoxApplyPos => Guidance.GetGoPos(cb_application.Go);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        (searchViewList, friendApplyViewList) = (new(this, warp_search, spl_search), new(this, warp_friend_a_apply, spl_friend_a_application));
        searchViewList.Init();
        friendApplyViewList.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_search").SetClickDelegate(_ => Search());
        Com<Release_Button>("btn_recommend").SetClickDelegate(_ => Friends.SendReCommondFriendListReq());
        Com<Release_Sprite>("sp_redpoint_search").SetActive(false);
        Com<Release_Sprite>("sp_redpoint_firend").SetActive(false);
        BindTab(cb_search, FriendTabType.Search, null);
        BindTab(cb_friend, FriendTabType.Friend, AssistantStepTypes.ClickFriendPage);
        BindTab(cb_application, FriendTabType.Apply, AssistantStepTypes.ClickFriendApply);
    }

    /// <summary>Only the player's own click is a step of a walkthrough, not the list that shows itself.</summary>
    void BindTab(Release_Checkbox box, FriendTabType tab, AssistantStepTypes? step)
    {
        box.SetGroup(tabCheckBox);
        box.SetStateChange((_, chosen) => { if (chosen) ShowTab(tab); });
        if (step is { } clicked) box.SetOnClick(_ => Guidance.CheckAssistantStep(clicked));
    }

    protected override void FirstOpen()
    {
        Friends.UpdateFriendsUIDelagate += _ => Refresh(FriendTabType.Friend);
        Friends.UpdateSearchFriendsUIDelagate += _ => Refresh(FriendTabType.Search);
        Friends.UpdateFriendApplyDelagate += _ => Refresh(FriendTabType.Apply);
        BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);
    }

    public override void UpdateWin() => (Friends.GetFriendCount() == 0 ? cb_search : cb_friend).IsChecked = true;

    void Tick()
    {
        if (!IsOpen) return;
        foreach (var view in (selectTabType == FriendTabType.Search ? searchViewList : friendApplyViewList).Views) view.Tick();
    }

    void Refresh(FriendTabType tab)
    {
        if (!IsOpen) return;
        var befriends = (tab, selectTabType) == (FriendTabType.Friend, FriendTabType.Search); // nobody can be asked once more
        if (tab == selectTabType || befriends) ShowTab(selectTabType, stays: true);
        else ShowCount();
    }

    void ShowCount()
    {
        lbl_count.Text = $"{Friends.GetFriendCount()}/{maxFriendCount}";
        sp_redpoint_application.SetActive(Friends.ShowApplyRedPoint());
    }

    void ShowTab(FriendTabType tab, bool stays = false)
    {
        selectTabType = tab;
        go_search.SetActive(tab == FriendTabType.Search);
        go_friend_a_application.SetActive(tab != FriendTabType.Search);
        var fetches = tab == FriendTabType.Friend && Friends.IsCanGetFriendList();
        tempDataList = tab switch
        {
            FriendTabType.Search => Friends.GetSearchFriendVoList(),
            FriendTabType.Friend => fetches ? [] : Friends.GetFriendVoList(),
            _ => Friends.GetFriendApplyVoList(),
        };
        if (fetches) Friends.SendGetFriendListReq();
        (tab == FriendTabType.Search ? searchViewList : friendApplyViewList).Fill(tab == FriendTabType.Apply ? 3 : 2, stays);
        lbl_empty_tip_friends.SetActive(tab == FriendTabType.Friend && !fetches && tempDataList.Count == 0);
        lbl_empty_search.SetActive(tab == FriendTabType.Search && tempDataList.Count == 0);
        lbl_empty_tip_apply.SetActive(tab == FriendTabType.Apply && tempDataList.Count == 0);
        ShowCount();
    }

    void Search()
    {
        if (input_search.Text.Trim() is "" || input_search.Text == Text(Nameless)) MediatorMgr.g_Ins.OpenTipsMediator(Nameless);
        else Friends.SendSearchFriendListReq(input_search.Text);
    }

    protected override void Destory()
    {
        tabCheckBox.Clear();
        tempDataList = [];
        selectTabType = FriendTabType.Search;
    }
}
