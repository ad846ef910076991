using Game.Item;
using Realm.Chat;
using Realm.Email;

namespace Realm.Item;

/// <summary>Pays what was earned outside a request, and says why. Who is away finds both in his mail.</summary>
public sealed class Awards : Feature
{
    const int Why = 107;

    public void Pay(Role role, string reason, IEnumerable<(int Id, int Count)> awards)
    {
        if (!role.Invented && !role.Online)
        {
            if (awards.Where(static award => award.Count > 0).ToList() is { Count: > 0 } all) Get<Mails>().Send(role, Mails.Pay, all, reason);
        }
        else if (role.Reward(awards) is { Count: > 0 } got)
        {
            Show(role, got);
            if (!role.Invented) Get<Chats>().Tell(role, Why, "", reason);
        }
    }

    /// <summary>What is shown has to be his by then: a general introduces himself.</summary>
    internal static void Show(Role role, List<Release_ShowItemMessageVo> got)
    {
        role.PushChanges();
        role.Push(new Release_PushShowItemsMessageVo { showItems = got });
    }

    [Operator("award", "pays a role for something: the reason, and what he gets, such as 1000002|500")]
    void Pay(Role role, string reason, string awards) => Pay(role, reason, Cells.Amounts(awards));
}
