using Game.Activity;
using Game.Email;
using Game.Login;
using Game.MonthLogin;
using Realm;
using Xunit;

public sealed class MailTests : WithRealm
{
    const int Silver = 1000002;

    void Tell(params ReadOnlySpan<string> commands) { foreach (var command in commands) _realm.Host.Command(command); }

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
        _realm.Host.Command($"award 国战目标 {Silver}|500;{Silver}|200");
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
    public void What_was_earned_and_not_fetched_comes_by_mail_once_its_day_or_week_is_over()
    {
        IEnumerable<string> Forgotten() => ComeBack().mails.Where(static mail => mail.title.EndsWith("奖励")).Select(static mail => mail.adjunctContent);

        _client.Enter("liubei", "刘备", 13, 2);
        Tell("pledge 1 80", "pledge 6 1", "vitality 200");
        _client.Ask<Release_ReceiveVitalityAwardMessageVo>(new Release_ReceiveVitalityAwardSendVo { type = Release_VitalityData.Box, taskID = 1 });
        _realm.Pass(TimeSpan.FromDays(1)); // he plays on
        string[] ofTuesday =
        [
            "1000002|13700;1000007|180;1030501|1;1030201|3", // three steps of a pledge
            "1000001|35;1030501|1;1000002|13000;1040101|1;1000003|6000;1030201|1;1000008|5;1060101|1",
        ];
        Assert.Equal(ofTuesday, Forgotten());
        Tell("vitality 20", "stop");
        _realm.Clock.Advance(TimeSpan.FromDays(6)); // the realm is closed on Monday
        Tell("start");
        string[] ofTheWeek = ["1000002|8000;1000007|80;1030501|2", "1000001|15;1000002|23000;1000003|3000;1000008|5;1060101|1"];
        Assert.Equal([.. ofTuesday, .. ofTheWeek], Forgotten());
    }

    /// <summary>Five days later it is June: what many signed days have earned in May comes as well.</summary>
    [Fact]
    public void Days_on_which_the_realm_was_closed_are_made_up_for()
    {
        Tell("clock 2026-05-28T12:00");
        _client.Enter("liubei", "刘备", 40, 2);
        Tell("ladder 5", "set officialPosition 4", "give 1000001 1000");
        foreach (var day in (int[])[526, 527, 528]) _client.Ask<Release_MonthLoginRespMessageVo>(new Release_MonthLoginReqSendVo { dayOfMonth = day });
        Tell("stop");
        _realm.Clock.Advance(TimeSpan.FromDays(5));
        Tell("start");
        var mails = ComeBack().mails.Select(static mail => $"{mail.title} {mail.adjunctContent}").ToList();
        Assert.Contains("竞技场每日排名奖励 1000017|750;1000002|75000", mails);
        Assert.Contains("官职俸禄奖励 1000001|240;1000002|160000;1000007|800", mails); // the fifth waits in the fief
        Assert.Contains("累计签到奖励 1000002|10000;1030101|10", mails);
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
