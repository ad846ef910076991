using Game.Chat;

namespace Realm.Chat;

/// <summary>Whose words a player doesn't want to read.</summary>
public sealed class Blacklists : Feature
{
    const int Limit = 3105;

    public sealed class Blocked
    {
        public long Next = 1;
        /// <summary>Roles by the numbers of their entries.</summary>
        public Dictionary<long, long> Roles = [];
    }

    static Dictionary<long, long> Of(Role role) => role.State<Blocked>().Roles;

    public static bool IsBlocked(Role by, long role) => Of(by).ContainsValue(role);
    public bool IsBetween(Role one, Role other) => IsBlocked(one, other.Id) || IsBlocked(other, one.Id);

    Release_BlacklistMessageVo? Describe(KeyValuePair<long, long> entry) => Realm.Find(entry.Value) is not { } role ? null : new()
    {
        id = entry.Key, blackRoleId = role.Id, blackRoleName = role.Name, blackRoleCamp = role.Camp, isOline = Get<People.People>().IsAwake(role),
    };

    [Request(314001)]
    void List(Session s) => s.Reply(new Release_BlackListsGetMessageVo { blacklists = [.. Of(s.Role).Select(Describe).OfType<Release_BlacklistMessageVo>()] });

    [Request(314003)]
    void Add(Session s, Release_BlackListAddSendVo request)
    {
        var (role, blocked) = (s.Role, Of(s.Role));
        Refused.If(request.roleId == role.Id || Realm.Find(request.roleId) == null, Codes.NotFound);
        if (blocked.FirstOrDefault(entry => entry.Value == request.roleId) is not { Key: not 0 } entry)
        {
            Refused.If(blocked.Count >= Realm.Constants.GetCurConfigValue(Limit), Codes.Full);
            entry = new(role.State<Blocked>().Next++, request.roleId);
            blocked.Add(entry.Key, entry.Value);
        }
        s.Reply(new Release_BlackListAddMessageVo { blacklist = Describe(entry) });
    }

    [Request(314005)]
    void Remove(Session s, Release_BlackListDelSendVo request)
    {
        Refused.If(!Of(s.Role).Remove(request.blackRoleId), Codes.NotFound);
        var gone = Realm.Messages.Blank<Release_BlacklistMessageVo>();
        (gone.id, gone.operate) = (request.blackRoleId, 1);
        s.Reply(new Release_BlackListDelMessageVo { blacklist = gone });
    }
}
