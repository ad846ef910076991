using System.Globalization;
using Game.Email;
using Game.Login;

namespace Realm.Email;

/// <summary>The players' mailboxes: what the realm owes somebody who is away, greetings and gifts.</summary>
public sealed class Mails : Feature
{
    /// <summary>Rows of the table "letters".</summary>
    public const int Pay = 1, Welcome = 2, Forgotten = 3, FiefLost = 4;
    const int Most = 100;

    public sealed class Box
    {
        public long Next = 1;
        public List<Release_EmailMessageVo> Mails = [];
    }

    sealed record Expiry(long Mail);

    static readonly Dictionary<int, LetterConfigVo> s_letters = OwnTable.Read<LetterConfigVo>("letters").ToDictionary(static row => row.id);

    static List<Release_EmailMessageVo> Of(Role role) => role.State<Box>().Mails;

    public override void Created(Role role) => Send(role, Welcome, [], role.Name);

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.mails = Of(role);

    /// <summary>A letter after its row in "letters", with attachments beyond those of the row, each kind once.</summary>
    public void Send(Role role, int letter, IEnumerable<(int Id, int Count)> gifts, params object[] words)
    {
        if (role.Invented) return;
        var row = s_letters[letter];
        var all = gifts.GroupBy(static gift => gift.Id, static gift => gift.Count).Select(static same => $"{same.Key}|{same.Sum()}")
            .Prepend(row.gifts).Where(static gift => gift != "");
        Send(role, Fill(row.titleChinese), Fill(row.contentChinese), string.Join(';', all), TimeSpan.FromDays(row.days));

        string Fill(string text) => string.Format(CultureInfo.InvariantCulture, text, words);
    }

    /// <summary>What was earned and not fetched in time.</summary>
    public void SendForgotten(Role role, string of, IEnumerable<(int Id, int Count)> awards)
    {
        if (awards.ToList() is { Count: > 0 } all) Send(role, Forgotten, all, of);
    }

    void Send(Role role, string title, string content, string gifts, TimeSpan stays)
    {
        var (box, limited) = (role.State<Box>(), stays > TimeSpan.Zero);
        var mail = new Release_EmailMessageVo
        {
            id = box.Next++, title = title, content = content, adjunctContent = gifts, emailState = (int)EEmailState.notRead,
            sendTime = Now, receiveTime = Now, deadTime = Now + stays, isTimeLimit = limited ? 1 : 0,
        };
        box.Mails.Add(mail);
        if (limited) role.At(mail.deadTime, new Expiry(mail.id));
        role.Push(new Release_PushMailDataMessageVo { mail = mail });
        if (box.Mails.Count > Most && box.Mails.Find(static old => old.emailState != (int)EEmailState.notRead && !old.HasGifts) is { } read) Remove(role, read);
    }

    void Remove(Role role, Release_EmailMessageVo mail)
    {
        Of(role).Remove(mail);
        role.Push(new Release_PushMailDataMessageVo { mail = Gone(mail) });
    }

    [Timer]
    void Expire(Role role, Expiry expiry)
    {
        if (Of(role).Find(mail => mail.id == expiry.Mail) is { } mail) Remove(role, mail);
    }

    // ---- what the player does with them

    [Request(310001)]
    void List(Session s) => s.Reply(new Release_EmailsGetMessageVo { mails = Of(s.Role) });

    static Release_EmailMessageVo Find(Role role, long id) => Of(role).Find(mail => mail.id == id) ?? throw new Refused(Codes.NotFound);

    [Request(310007)]
    void Read(Session s, Release_EmailChangeStatSendVo request)
    {
        var mail = Find(s.Role, request.emailId);
        if (mail.emailState == (int)EEmailState.notRead) mail.emailState = (int)EEmailState.read;
        s.Reply(new Release_EmailChangeStatMessageVo { mail = State(mail) });
    }

    [Request(310005)]
    void Take(Session s, Release_ReceiveEmailsSendVo request)
    {
        var mails = Asked(s.Role, request.type, request.emailId).Where(static mail => mail.HasGifts).ToList();
        Refused.If(mails.Count == 0, Codes.NoGifts);
        var gifts = mails.SelectMany(static mail => Cells.Amounts(mail.adjunctContent)).Select(static gift => (gift.id, gift.count)).ToList();
        foreach (var mail in mails) mail.emailState = (int)EEmailState.itemGet;
        s.Reply(new Release_ReceiveEmailsMessageVo { mails = [.. mails.Select(State)], showItems = s.Role.Reward(gifts), resource = s.Role.Changes() });
    }

    /// <summary>Attachments that wait to be taken keep their mail.</summary>
    [Request(310003)]
    void Delete(Session s, Release_DelEmailsSendVo request)
    {
        var mails = Asked(s.Role, request.type, request.emailId).Where(static mail => !mail.HasGifts).ToList();
        Refused.If(mails.Count == 0 && Of(s.Role).Count > 0, Codes.GiftsWait);
        Of(s.Role).RemoveAll(mails.Contains);
        s.Reply(new Release_DelEmailsMessageVo { mails = [.. mails.Select(Gone)] });
    }

    static List<Release_EmailMessageVo> Asked(Role role, int scope, long id) => (EmailScope)scope switch
    {
        EmailScope.One => [Find(role, id)],
        EmailScope.All => [.. Of(role)],
        _ => throw new Refused(Codes.BadRequest),
    };

    Release_EmailMessageVo State(Release_EmailMessageVo mail)
    {
        var record = Realm.Messages.Blank<Release_EmailMessageVo>();
        (record.id, record.emailState) = (mail.id, mail.emailState);
        return record;
    }

    Release_EmailMessageVo Gone(Release_EmailMessageVo mail)
    {
        var record = Realm.Messages.Blank<Release_EmailMessageVo>();
        (record.id, record.operate) = (mail.id, 1);
        return record;
    }

    [Operator("mail", "a letter: its title, attachments such as 1000001|500;1000002|20 or -, and the seconds until it is gone")]
    void Write(Role role, string title, string gifts = "-", int seconds = 0) =>
        Send(role, title, title, gifts == "-" ? "" : gifts, TimeSpan.FromSeconds(seconds));
}
