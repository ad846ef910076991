using Game.Chat;
using Game.World;
using Realm.Chat;
using Realm.World;

namespace Realm.People;

/// <summary>The invented people talk, as long as somebody is there to read it: of the sieges that go on, or of nothing much.</summary>
public sealed class Gossip : Feature
{
    const int Shortest = 25, Longest = 110, Boasts = 8;

    static readonly string[] s_calls = ["{0}缺人，速来支援！", "一起打{0}吗？", "{0}快破了，再来几个！", "守住{0}！别让他们得手", "{0}见"];

    static readonly string[] s_talk =
    [
        "有人知道酒馆什么时候刷新吗？", "终于招到赵云了！", "新人报到，请多关照", "农田产量翻倍了，舒服", "谁有多余的粮草", "今晚谁在？", "刚升了城墙，银币见底", "装备强化又失败了……",
        "求带副本", "攻城别忘了带器械", "这把打得漂亮", "太守大人，俸禄发了吗", "先升市场还是先升农田？", "远征连胜七场！", "礼包码TAOYUAN，亲测有效", "谋略要先点哪个？", "大家早上收一次资源，晚上再收一次",
    ];

    static readonly string[] s_greetings = ["主公安好！", "幸会幸会！", "来了来了", "久仰大名"];
    static readonly string[] s_answers = ["我也不清楚，去世界频道问问？", "应该可以，我上次就是这样", "看情况吧", "问得好，我也想知道", "先把等级升上去再说"];
    static readonly string[] s_battles = ["好，算我一个！", "我的兵还没补满，稍等", "走！一起去", "这仗不好打，多叫几个人"];
    static readonly string[] s_remarks = ["有道理", "哈哈", "嗯，我记下了", "改日一起攻城", "多谢主公", "先去收一趟粮草，回头聊"];

    sealed record Word;
    sealed record Reply(long To, string Text);

    public override void Start()
    {
        Realm.Cancel<Word>();
        Realm.At(Now.AddSeconds(5), new Word());
    }

    [Timer]
    void Speak(Word word)
    {
        Realm.At(Now.AddSeconds(Realm.Random.Next(Shortest, Longest)), word);
        var people = Realm.Roles.Where(r => r.Invented && Get<People>().IsAwake(r)).ToArray();
        if (people.Length == 0) return;
        // Who comes first finds people talking already.
        if (Get<Chats>().Silent) foreach (var text in s_talk.OrderBy(_ => Realm.Random.Next()).Take(4)) Get<Chats>().Say(Any(people), EChatType.World, text);
        if (!Realm.Online.Any()) return;
        if (Realm.Random.Next(Boasts) == 0) Get<Fame>().Boast(people, Realm.Random.Next(2) == 0);
        var speaker = Any(people);
        var sieges = Get<Towns>().Forts.Values.Select(static fort => fort.Record)
            .Where(town => town.status == (int)EM_CityStatus.NationalDefense && (town.camp == speaker.Camp || town.atkCamp == speaker.Camp)).ToArray();
        if (sieges.Length > 0 && Realm.Random.Next(2) == 0)
            Get<Chats>().Say(speaker, EChatType.Country, string.Format(Any(s_calls), Get<Towns>().RowOf(Any(sieges).cityid).nameChinese));
        else if (s_talk.Where(text => !Get<Chats>().WasJustSaid(text)).ToArray() is { Length: > 0 } news) Get<Chats>().Say(speaker, EChatType.World, Any(news));
    }

    /// <summary>Whoever is spoken to answers once he has read it, however many lines there were.</summary>
    public void Hear(Role person, Role speaker, string text)
    {
        var answers = "打攻守城战兵".Any(text.Contains) ? s_battles : "?？吗呢么".Any(text.Contains) ? s_answers : "好嗨哈早晚在".Any(text.Contains) ? s_greetings : s_remarks;
        person.Cancel<Reply>(reply => reply.To == speaker.Id);
        person.At(Get<People>().NextAwake(person).AddSeconds(Realm.Random.Next(4, 18)), new Reply(speaker.Id, Any(answers)));
    }

    [Timer]
    void Answer(Role person, Reply reply)
    {
        if (Realm.Find(reply.To) is { } speaker && !Blacklists.IsBlocked(speaker, person.Id)) Get<Chats>().Say(person, EChatType.Private, reply.Text, speaker);
    }

    T Any<T>(T[] of) => of[Realm.Random.Next(of.Length)];
}
