using System.Numerics;
using Game.World;

/// <summary>Another player in one of the lists, by his role's id.</summary>
public class BBaseFriendVo
{
    public long id;
}

public sealed class BFriendVo : BBaseFriendVo
{
    public Release_FriendMessageVo? messageVo;
}

public sealed class BFriendApplyVo : BBaseFriendVo
{
    public Release_FriendApplyMessageVo? messageVo;
}

public sealed class BFriendRecourseVo : BBaseFriendVo
{
    public BFriendRecourseMessageVo? messageVo;
}

/// <summary>Where a town's icon stands in a friend's row; size 0 for nowhere.</summary>
public struct TownIconStruct
{
    public Vector3 townPos;
    public int townIconSize;
}

/// <summary>The player's friends, who would like to be one, whom he has looked up, and who calls him for help.</summary>
public sealed class Release_FriendsData : Release_BaseData
{
    const int OpenLevel = 135, SecondsBetweenLists = 300, Minute = 60, Hour = 3600, Day = 86400, Week = 7 * Day;

    readonly OrderedDictionary<long, BFriendVo> friendsDic_Vo = [], searchFriendsDic_Vo = [];
    readonly OrderedDictionary<long, BFriendApplyVo> applyFriendsDic_Vo = [];
    readonly OrderedDictionary<long, BFriendRecourseVo> friendRecourseDic_Vo = [];
    (long Id, string Name) m_Asked;

    public static Release_FriendsData Ins => DataMgr.g_Ins.GetBaseData<Release_FriendsData>()!;

    public DateTime lastGetFriendListTime;
    public Action<long>? UpdateFriendDelagate, UpdateFriendApplyDelagate;
    public Action<bool>? UpdateFriendsUIDelagate, UpdateSearchFriendsUIDelagate;

    public override void Reset()
    {
        friendsDic_Vo.Clear();
        searchFriendsDic_Vo.Clear();
        applyFriendsDic_Vo.Clear();
        friendRecourseDic_Vo.Clear();
        (UpdateFriendDelagate, UpdateFriendApplyDelagate, UpdateFriendsUIDelagate, UpdateSearchFriendsUIDelagate) = (null, null, null, null);
    }

    // ---- what arrives -----------------------------------------------------------------------------------------

    public BFriendVo? UpdateFriend(Release_FriendMessageVo? record)
    {
        if (record == null) return null;
        var friend = Merge(friendsDic_Vo, record);
        UpdateFriendDelagate?.Invoke(friend.id);
        return friend;
    }

    static BFriendVo Merge(OrderedDictionary<long, BFriendVo> into, Release_FriendMessageVo record)
    {
        if (!into.TryGetValue(record.friendId, out var held)) into.Add(record.friendId, held = new() { id = record.friendId });
        if (held.messageVo == null) held.messageVo = record;
        else held.messageVo.UpdateData(record);
        return held;
    }

    /// <summary>Friends who are missing from a list stay: they are told off one by one.</summary>
    public void UpdateFriendsList(List<Release_FriendMessageVo> list)
    {
        lastGetFriendListTime = TimeSystemMgr.g_Ins.ServerTime;
        foreach (var record in list) UpdateFriend(record);
    }

    public BFriendApplyVo? UpdateFriendApply(Release_FriendApplyMessageVo? record)
    {
        if (record == null) return null;
        if (!applyFriendsDic_Vo.TryGetValue(record.friendId, out var held)) applyFriendsDic_Vo.Add(record.friendId, held = new() { id = record.friendId });
        if (held.messageVo == null) held.messageVo = record;
        else held.messageVo.UpdateData(record);
        UpdateFriendApplyDelagate?.Invoke(held.id);
        return held;
    }

    public void UpdateFriendApplyList(List<Release_FriendApplyMessageVo> list)
    {
        foreach (var record in list) UpdateFriendApply(record);
    }

    public void SetSearchFriendVoList(List<Release_FriendMessageVo> list)
    {
        searchFriendsDic_Vo.Clear();
        foreach (var record in list) Merge(searchFriendsDic_Vo, record);
    }

    public void UpdateRecourseFriendVo(BFriendRecourseMessageVo record)
    {
        if (!friendRecourseDic_Vo.TryGetValue(record.friendId, out var held)) friendRecourseDic_Vo.Add(record.friendId, held = new() { id = record.friendId });
        held.messageVo = record;
    }

    /// <summary>Nobody else calls for help.</summary>
    public void DeleteFriendById(long id)
    {
        friendsDic_Vo.Remove(id);
        DeleteRecourseFriendVoById(id);
    }

    public void DeleteFriendApply(long id) => applyFriendsDic_Vo.Remove(id);
    public void DeleteSearchFriendVoById(long id) => searchFriendsDic_Vo.Remove(id);
    public void DeleteRecourseFriendVoById(long id) => friendRecourseDic_Vo.Remove(id);

    // ---- what is asked ----------------------------------------------------------------------------------------

    public BFriendVo? GetFriendVoById(long id) => friendsDic_Vo.GetValueOrDefault(id);
    public BFriendVo? GetSearchFriendVo(long id) => searchFriendsDic_Vo.GetValueOrDefault(id);
    public BFriendApplyVo? GetFriendApplyVoById(long id) => applyFriendsDic_Vo.GetValueOrDefault(id);
    public BFriendRecourseVo? GetRecourseFriendVoById(long id) => friendRecourseDic_Vo.GetValueOrDefault(id);
    public bool IsFriend(long id) => friendsDic_Vo.ContainsKey(id);
    public int GetFriendCount() => friendsDic_Vo.Count;

    /// <summary>Somebody waits for his answer. An application stands for a day.</summary>
    public bool ShowApplyRedPoint() =>
        applyFriendsDic_Vo.Values.Any(static entry => entry.messageVo?.applyTime.AddSeconds(Day) > TimeSystemMgr.g_Ins.ServerTime);

    public List<BBaseFriendVo> GetFriendVoList() => InOrder(friendsDic_Vo);
    public List<BBaseFriendVo> GetSearchFriendVoList() => InOrder(searchFriendsDic_Vo);
    public List<BBaseFriendVo> GetFriendApplyVoList() =>
        [.. applyFriendsDic_Vo.Values.Where(static entry => entry.id != Game.Login.Release_RoleData.Ins.GetCurRoleID())];
    public List<BFriendRecourseVo> GetRecourseFriendVoList() => [.. friendRecourseDic_Vo.Values];

    static List<BBaseFriendVo> InOrder(OrderedDictionary<long, BFriendVo> entries)
    {
        List<BFriendVo> list = [.. entries.Values];
        list.Sort(SortUtil.CompareFriendVo);
        return [.. list];
    }

    /// <summary>The list is fetched anew after five minutes at the earliest.</summary>
    public bool IsCanGetFriendList() => Release_WorldData.Ins.GetDeltaTime(lastGetFriendListTime.AddSeconds(SecondsBetweenLists)) < 1;

    public string GetFriendOffTimeStr(float offTime)
    {
        var seconds = (int)offTime;
        return Text(3021) + (offTime > Week ? Text(3024)
            : seconds >= Day ? seconds / Day + Text(6)
            : seconds >= 2 * Hour ? seconds / Hour + Text(253)
            : seconds >= 2 * Minute ? seconds / Minute + Text(254) : "");
    }

    /// <summary>The icon's name tells how large the town is in its third part.</summary>
    public TownIconStruct GetTownIconStruct(string iconName) => iconName.Split('_') is not [_, _, var kind, _] ? default : GameUtil.IntParse(kind) switch
    {
        1 or 2 => new() { townPos = new(100, 3, 0), townIconSize = 1 },
        3 or 4 => new() { townPos = new(90, -9, 0), townIconSize = 1 },
        _ => default,
    };

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendSearchFriendListReq(string name) => NetManager.Ins.SendSocket(new Release_SearchFriendReq { name = name });
    public void SendGetFriendListReq() => NetManager.Ins.SendSocket(new Release_GetFriendListReq());
    public void SendReCommondFriendListReq() => NetManager.Ins.SendSocket(new Release_GetRecommendFriendListReq());

    /// <summary>The name is for the answer, where it can't be looked up.</summary>
    public void SendAddFriendReq(long id, string name = "")
    {
        var level = (int)CurConfigManager.g_Ins.GetCurConfigValue(OpenLevel);
        if (Game.Login.Release_RoleData.Ins.curLevel < level)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(Text(77, level));
            return;
        }
        m_Asked = (id, name);
        NetManager.Ins.SendSocket(new Release_AddFriendReq { friendId = id });
    }

    public string? NameOfAsked(long id) => GetSearchFriendVo(id)?.messageVo?.friendName ?? (m_Asked.Id == id && m_Asked.Name != "" ? m_Asked.Name : null);

    public void SendDeleteFriendReq(long id) => NetManager.Ins.SendSocket(new Release_DeleteFriendReq { friendId = id });
    public void SendOperatingFriendApplyReq(long id, bool agree) =>
        NetManager.Ins.SendSocket(new Release_OperatingFriendApplyReq { friendId = id, agress = agree });
}

public static partial class SortUtil
{
    /// <summary>Who calls for help, then who is there; among those the one who was there last, and of the others who has been away longest.</summary>
    public static int CompareFriendVo(BFriendVo? a, BFriendVo? b)
    {
        if (a == null || b == null) return First(a != null, b != null);
        if (a.messageVo is not { } one || b.messageVo is not { } other) return 0;
        var help = Release_FriendsData.Ins.GetRecourseFriendVoById(a.id)?.messageVo;
        var otherHelp = Release_FriendsData.Ins.GetRecourseFriendVoById(b.id)?.messageVo;
        var stronger = other.friendCombat.CompareTo(one.friendCombat);
        if (help != null && otherHelp != null) return Chain(otherHelp.startRecourseTime.CompareTo(help.startRecourseTime), stronger);
        var later = other.lastLogOutTime.CompareTo(one.lastLogOutTime);
        return Chain(First(help != null, otherHelp != null), First(one.online, other.online), one.online ? later : -later, stronger);
    }
}
