using Game.Item;
using Realm.Chat;

namespace Realm.Item;

/// <summary>Pays what was earned outside a request, also to who is away: he finds it, and why he got it, when he comes back.</summary>
public sealed class Awards : Feature
{
    public sealed class Waiting { public List<Letter> Letters = []; }
    public sealed class Letter
    {
        public string Reason = "";
        public Dictionary<int, int> Things = [];
    }

    public void Pay(Role role, string reason, IEnumerable<(int Id, int Count)> awards)
    {
        if (role.Invented || role.Online) Show(role, role.Reward(awards));
        else if (awards.ToList() is { Count: > 0 } all)
        {
            var letter = new Letter { Reason = reason };
            foreach (var (id, count) in all) letter.Things[id] = letter.Things.GetValueOrDefault(id) + count;
            role.State<Waiting>().Letters.Add(letter);
        }
    }

    static void Show(Role role, List<Release_ShowItemMessageVo> got)
    {
        if (got.Count > 0) role.Push(new Release_PushShowItemsMessageVo { showItems = got });
    }

    public override void Settled(Role role)
    {
        var letters = role.State<Waiting>().Letters;
        if (letters.Count == 0) return;
        foreach (var letter in letters) Get<Chats>().Tell(role, Chats.Paid, "", letter.Reason);
        Show(role, role.Reward(letters.SelectMany(l => l.Things.Select(t => (t.Key, t.Value)))));
        letters.Clear();
    }
}
