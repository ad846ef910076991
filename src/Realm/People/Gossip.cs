using Game.Chat;
using Game.World;
using Realm.Chat;
using Realm.World;

namespace Realm.People;

/// <summary>The invented people talk, as long as somebody is there to read it: of the sieges that go on, or of nothing much.</summary>
public sealed class Gossip : Feature
{
    const int Shortest = 25, Longest = 110, Boasts = 8, Opening = 4;

    static readonly ILookup<Talk, SayingConfigVo> s_sayings = OwnTable.Read<SayingConfigVo>("sayings").ToLookup(static row => (Talk)row.kind);

    sealed record Word;
    sealed record Reply(long To, string Text);

    sealed class Unheard { public Dictionary<long, string> Answers = []; }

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
        if (Get<Chats>().Silent) for (var i = 0; i < Opening; i++) Chat(Any(people));
        if (!Realm.Online.Any()) return;
        if (Realm.Random.Next(Boasts) == 0) Get<Fame>().Boast(people, Realm.Random.Next(2) == 0);
        var speaker = Any(people);
        var sieges = Get<Towns>().Forts.Values.Select(static fort => fort.Record)
            .Where(town => town.status == (int)EM_CityStatus.NationalDefense && (town.camp == speaker.Camp || town.atkCamp == speaker.Camp)).ToArray();
        if (sieges.Length == 0 || Realm.Random.Next(2) == 0) Chat(speaker);
        else
        {
            var town = Any(sieges);
            var call = Any(Sayings(town.camp == speaker.Camp ? Talk.Defence : Talk.Attack, speaker));
            Get<Chats>().Say(speaker, EChatType.Country, string.Format(call, Get<Towns>().RowOf(town.cityid).nameChinese));
        }
    }

    void Chat(Role speaker)
    {
        if (Sayings(Talk.Idle, speaker).Where(text => !Get<Chats>().WasJustSaid(text)).ToArray() is { Length: > 0 } news)
            Get<Chats>().Say(speaker, EChatType.World, Any(news));
    }

    /// <summary>Nobody speaks of what he can't have seen yet.</summary>
    string[] Sayings(Talk talk, Role speaker) =>
        [.. s_sayings[talk].Where(row => row.level <= speaker.Level && row.day <= Get<Login.Servers>().Day).Select(static row => row.textChinese)];

    /// <summary>Whoever is spoken to answers once he has read it, however many lines there were.</summary>
    public void Hear(Role person, Role speaker, string text)
    {
        var answer = "打攻守城战兵".Any(text.Contains) ? Talk.War : "?？吗呢么".Any(text.Contains) ? Talk.Answer
            : "好嗨哈早晚在".Any(text.Contains) ? Talk.Greeting : Talk.Remark;
        person.Cancel<Reply>(reply => reply.To == speaker.Id);
        person.At(Get<People>().NextAwake(person).AddSeconds(Realm.Random.Next(4, 18)), new Reply(speaker.Id, Any(Sayings(answer, person))));
    }

    /// <summary>For who has left meanwhile it waits until he is back: what is said while he is away stands there as long known.</summary>
    [Timer]
    void Answer(Role person, Reply reply)
    {
        if (Realm.Find(reply.To) is not { } speaker || Blacklists.IsBlocked(speaker, person.Id)) return;
        if (speaker.Chat == null) speaker.State<Unheard>().Answers[person.Id] = reply.Text;
        else Get<Chats>().Say(person, EChatType.Private, reply.Text, speaker);
    }

    public override void Settled(Role role)
    {
        var answers = role.State<Unheard>().Answers;
        foreach (var (person, text) in answers) Realm.Find(person)?.At(Now.AddSeconds(Shortest), new Reply(role.Id, text));
        answers.Clear();
    }

    T Any<T>(T[] of) => of[Realm.Random.Next(of.Length)];
}
