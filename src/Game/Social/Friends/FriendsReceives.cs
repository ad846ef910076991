public sealed class BSearchFriendResp : Release_BaseReceive<Release_SearchFriendMessageVo>
{
    protected override void ProcessDataSuccess(Release_SearchFriendMessageVo vo) => Show(vo.friendList, 3066);

    internal static void Show(List<Release_FriendMessageVo> found, int nobody)
    {
        Release_FriendsData.Ins.SetSearchFriendVoList(found);
        if (found.Count == 0) MediatorMgr.g_Ins.OpenTipsMediator(nobody);
        Release_FriendsData.Ins.UpdateSearchFriendsUIDelagate?.Invoke(true);
    }
}

public sealed class Release_GetRecommendFriendListResp : Release_BaseReceive<Release_GetRecommendFriendListMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetRecommendFriendListMessageVo vo) => BSearchFriendResp.Show(vo.friendList, 3055);
}

public sealed class BGetFriendListResp : Release_BaseReceive<Release_GetFriendListMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetFriendListMessageVo vo)
    {
        Release_FriendsData.Ins.UpdateFriendsList(vo.friendList);
        Release_FriendsData.Ins.UpdateFriendsUIDelagate?.Invoke(true);
    }
}

/// <summary>The application is on its way.</summary>
public sealed class Release_AddFriendResp : Release_BaseReceive<Release_AddFriendMessageVo>
{
    const int Applied = 3011;

    protected override void ProcessDataSuccess(Release_AddFriendMessageVo vo)
    {
        var friends = Release_FriendsData.Ins;
        if (friends.NameOfAsked(vo.friendId) is { } name) MediatorMgr.g_Ins.OpenTipsMediator(Text(Applied, name));
        friends.DeleteSearchFriendVoById(vo.friendId);
        friends.UpdateSearchFriendsUIDelagate?.Invoke(true);
    }
}

public sealed class BDeleteFriendResp : Release_BaseReceive<Release_DeleteFriendMessageVo>
{
    protected override void ProcessDataSuccess(Release_DeleteFriendMessageVo vo)
    {
        if (Release_FriendsData.Ins.GetFriendVoById(vo.friendId)?.messageVo is { } friend) MediatorMgr.g_Ins.OpenTipsMediator(Text(3015, friend.friendName));
        Release_FriendsData.Ins.DeleteFriendById(vo.friendId);
        Release_FriendsData.Ins.UpdateFriendsUIDelagate?.Invoke(true);
    }
}

/// <summary>The player's own answer to an applicant has arrived.</summary>
public sealed class Release_OperatingFriendApplyResp : Release_BaseReceive<Release_OperatingFriendApplyMessageVo>
{
    protected override void ProcessDataSuccess(Release_OperatingFriendApplyMessageVo vo)
    {
        var friends = Release_FriendsData.Ins;
        friends.DeleteFriendApply(vo.friendId);
        if (vo is { agress: true, friendMessgaeVo: { } friend })
        {
            friends.UpdateFriend(friend);
            MediatorMgr.g_Ins.OpenTipsMediator(Text(3017, friend.friendName));
        }
        friends.UpdateFriendsUIDelagate?.Invoke(true);
        friends.UpdateFriendApplyDelagate?.Invoke(vo.friendId);
    }
}

public sealed class Release_FriendDeleteNotify : Release_BaseReceive<Release_FriendDeleteNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_FriendDeleteNotifyMessageVo vo)
    {
        Log.Info("服务器推送好友删除通知： " + vo.friendId);
        Release_FriendsData.Ins.DeleteFriendById(vo.friendId);
        Release_FriendsData.Ins.UpdateFriendsUIDelagate?.Invoke(true);
    }
}

public sealed class Release_FriendApplyNotify : Release_BaseReceive<Release_FriendApplyNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_FriendApplyNotifyMessageVo vo)
    {
        if (vo.friendApplyMessageVo is not { } applicant) return;
        MediatorMgr.g_Ins.OpenTipsMediator(Text(3018, applicant.friendName));
        Release_FriendsData.Ins.UpdateFriendApply(applicant);
    }
}

/// <summary>Somebody has decided about the player. Whoever becomes his friend no longer waits for an answer himself.</summary>
public sealed class Release_FriendApplyResultNotify : Release_BaseReceive<Release_FriendApplyResultNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_FriendApplyResultNotifyMessageVo vo)
    {
        var friends = Release_FriendsData.Ins;
        if (vo is { agree: true, friendMessageVo: { } friend })
        {
            friends.UpdateFriend(friend);
            friends.DeleteFriendApply(friend.friendId);
            friends.UpdateFriendApplyDelagate?.Invoke(friend.friendId);
        }
        friends.UpdateFriendsUIDelagate?.Invoke(true);
        MediatorMgr.g_Ins.OpenTipsMediator(Text(vo.agree ? 3046 : 3047, vo.friendName));
    }
}

public sealed class Release_FriendOnOfflineNotify : Release_BaseReceive<Release_FriendOnOfflineNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_FriendOnOfflineNotifyMessageVo vo)
    {
        Release_FriendsData.Ins.UpdateFriend(vo.friendMessageVo);
        Release_FriendsData.Ins.UpdateFriendsUIDelagate?.Invoke(true);
    }
}

public sealed class Release_FriendHelpNotify : Release_BaseReceive<Release_FriendHelpNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_FriendHelpNotifyMessageVo vo)
    {
        Release_FriendsData.Ins.UpdateRecourseFriendVo(new() { friendId = vo.friendId, cityId = vo.cityid, startRecourseTime = vo.startRecourseTime });
        Release_FriendsData.Ins.UpdateFriendsUIDelagate?.Invoke(true);
    }
}
