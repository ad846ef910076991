using Game.Chat;
using Game.World;
using Realm.Chat;
using Realm.World;

namespace Realm.People;

/// <summary>The invented people talk, as long as somebody is there to read it: of the sieges that go on, or of nothing much.</summary>
public sealed class Gossip : Feature
{
    const int Shortest = 25, Longest = 110;

    static readonly string[] s_calls = ["{0}缺人　速来支援！", "一起打{0}吗？", "{0}快破了　再来几个！", "守住{0}！别让他们得手", "{0}见"];

    static readonly string[] s_talk =
    [
        "有人知道酒馆什么时候刷新吗？", "终于招到赵云了！", "新人报到　请多关照", "农田产量翻倍了　舒服", "谁有多余的粮草", "今晚谁在？", "刚升了城墙　银币见底", "装备强化又失败了……",
        "求带副本", "骑兵克弓兵　别再送了", "这把打得漂亮", "太守大人　俸禄发了吗", "先升市场还是先升农田？", "远征连胜七场！", "谋略要先点哪个？", "大家早上收一次资源　晚上再收一次",
    ];

    sealed record Word;

    public override void Start()
    {
        Realm.Cancel<Word>();
        Realm.At(Now.AddSeconds(5), new Word());
    }

    [Timer]
    void Speak(Word word)
    {
        Realm.At(Now.AddSeconds(Realm.Random.Next(Shortest, Longest)), word);
        var people = Realm.Roles.Where(static r => r.Invented).ToArray();
        if (people.Length == 0) return;
        // Who comes first finds people talking already.
        if (Get<Chats>().Silent) foreach (var text in s_talk.OrderBy(_ => Realm.Random.Next()).Take(4)) Get<Chats>().Say(Any(people), EChatType.World, text);
        if (!Realm.Online.Any()) return;
        var speaker = people[Realm.Random.Next(people.Length)];
        var sieges = Get<Towns>().Forts.Values.Where(f => f.Record.status == (int)EM_CityStatus.NationalDefense && (f.Record.camp == speaker.Camp || f.Record.atkCamp == speaker.Camp)).ToArray();
        if (sieges.Length > 0 && Realm.Random.Next(2) == 0)
            Get<Chats>().Say(speaker, EChatType.Country, string.Format(Any(s_calls), Get<Towns>().RowOf(Any(sieges).Record.cityid).nameChinese));
        else Get<Chats>().Say(speaker, EChatType.World, Any(s_talk));
    }

    T Any<T>(T[] of) => of[Realm.Random.Next(of.Length)];
}
