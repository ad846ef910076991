using Game.Email;
using Game.Login;
using Realm;
using Xunit;

public sealed class MailTests : IDisposable
{
    const int Silver = 1000002;

    readonly TestRealm _realm = new(tables: Path.Combine(ContentTables.Root, "content", "tables"));
    RealmClient _client;

    public MailTests() => _client = new(_realm.Host);

    public void Dispose()
    {
        _client.Dispose();
        _realm.Dispose();
    }

    PlayerEnterMessageVo ComeBack()
    {
        _client.Dispose();
        _realm.Pass(TimeSpan.FromSeconds(1));
        _client = new(_realm.Host);
        return _client.Enter("liubei");
    }

    Release_ReceiveEmailsMessageVo Take(EmailScope scope, long id = 0) =>
        _client.Ask<Release_ReceiveEmailsMessageVo>(new Release_ReceiveEmailsSendVo { type = (int)scope, emailId = id });

    [Fact]
    public void Who_is_away_finds_his_pay_and_its_reason_and_takes_it_once()
    {
        _client.Enter("liubei", "刘备", 9, 2);
        _client.Dispose();
        _realm.Pass(TimeSpan.FromSeconds(1));
        _realm.Host.Command($"award 国战目标 {Silver}|700");
        var mail = ComeBack().mails.Single(static mail => mail.title == "国战目标");
        Assert.Equal(((int)EEmailState.notRead, 0, $"{Silver}|700"), (mail.emailState, mail.isTimeLimit, mail.adjunctContent));
        var opened = _client.Ask<Release_EmailChangeStatMessageVo>(new Release_EmailChangeStatSendVo { emailId = mail.id });
        Assert.Equal((int)EEmailState.read, opened.mail!.emailState);
        Assert.Equal(Codes.GiftsWait, _client.Refusal(new Release_DelEmailsSendVo { type = (int)EmailScope.One, emailId = mail.id }));
        Assert.Equal([(Silver, 700)], Take(EmailScope.One, mail.id).showItems.Select(static item => (item.itemId, item.itemNum)));
        Assert.Equal(Codes.NoGifts, _client.Refusal(new Release_ReceiveEmailsSendVo { type = (int)EmailScope.One, emailId = mail.id }));
        Assert.Equal((int)EEmailState.itemGet, ComeBack().mails.Single(m => m.id == mail.id).emailState);
    }

    [Fact]
    public void Gifts_expire_and_what_waits_to_be_taken_is_never_deleted()
    {
        var welcome = Assert.Single(_client.Enter("liubei", "刘备", 9, 2).mails);
        Assert.Equal(1, welcome.isTimeLimit);
        _realm.Host.Command("mail 军报");
        var news = _client.Next<Release_PushMailDataMessageVo>().mail!;
        var deleted = Assert.Single(_client.Ask<Release_DelEmailsMessageVo>(new Release_DelEmailsSendVo { type = (int)EmailScope.All }).mails);
        Assert.Equal((news.id, 1), (deleted.id, deleted.operate));
        _realm.Pass(TimeSpan.FromDays(8));
        var gone = _client.Next<Release_PushMailDataMessageVo>().mail!;
        Assert.Equal((welcome.id, 1), (gone.id, gone.operate));
        Assert.Empty(_client.Ask<Release_EmailsGetMessageVo>(new Release_EmailsGetSendVo()).mails);
    }

    [Fact]
    public void A_full_box_lets_go_of_the_oldest_that_was_read()
    {
        _client.Enter("liubei", "刘备", 9, 2);
        for (var i = 0; i < 99; i++) _realm.Host.Command("mail 军报");
        var first = _client.Next<Release_PushMailDataMessageVo>().mail!;
        _client.Ask<Release_EmailChangeStatMessageVo>(new Release_EmailChangeStatSendVo { emailId = first.id });
        _realm.Host.Command($"mail 军饷 {Silver}|1");
        var mails = _client.Ask<Release_EmailsGetMessageVo>(new Release_EmailsGetSendVo()).mails;
        Assert.Equal(100, mails.Count);
        Assert.DoesNotContain(mails, mail => mail.id == first.id);
    }
}
