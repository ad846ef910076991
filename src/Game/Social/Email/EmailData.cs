namespace Game.Email;

public sealed class EmailVo(Release_EmailMessageVo record)
{
    public readonly long id = record.id;
    public readonly Release_EmailMessageVo messageVo = record;
}

/// <summary>The player's mailbox.</summary>
public sealed class Release_EmailData : Release_BaseData
{
    readonly Dictionary<long, EmailVo> dicEmailId_Vo = [];

    public static Release_EmailData Ins => DataMgr.g_Ins.GetBaseData<Release_EmailData>()!;

    public Action<long>? addEmailDelegate, updateEmailDelegate, deleteEmailDelegate;

    public override void Reset()
    {
        dicEmailId_Vo.Clear();
        (addEmailDelegate, updateEmailDelegate, deleteEmailDelegate) = (null, null, null);
    }

    public void UpdateEmail(List<Release_EmailMessageVo> records)
    {
        foreach (var record in records) UpdateEmail(record, true);
    }

    public void UpdateEmail(Release_EmailMessageVo? record, bool callback)
    {
        if (record == null) return;
        Action<long>? changed;
        if (record.operate == 1) changed = dicEmailId_Vo.Remove(record.id) ? deleteEmailDelegate : null;
        else if (dicEmailId_Vo.TryGetValue(record.id, out var held))
        {
            held.messageVo.UpdateData(record);
            changed = updateEmailDelegate;
        }
        else
        {
            dicEmailId_Vo.Add(record.id, new(record));
            changed = addEmailDelegate;
        }
        if (callback) changed?.Invoke(record.id);
    }

    public EmailVo? GetEmail(long id)
    {
        if (dicEmailId_Vo.TryGetValue(id, out var mail)) return mail;
        Log.Info("GetEmail Error : " + id);
        return null;
    }

    public List<EmailVo> GetEmailList() => [.. dicEmailId_Vo.Values];

    /// <summary>Something waits to be read or taken.</summary>
    public bool HasRedPoint() => dicEmailId_Vo.Values.Any(static mail =>
        (mail.messageVo.emailState == (int)EEmailState.notRead || mail.messageVo.HasGifts) && !mail.messageVo.IsOver(TimeSystemMgr.g_Ins.ServerTime));

    public void SendEmailsGet() => NetManager.Ins.SendSocket(new Release_EmailsGetSendVo());
    public void SendEmailChangeStat(long emailId) => NetManager.Ins.SendSocket(new Release_EmailChangeStatSendVo { emailId = emailId });
    public void SendReceiveEmails(EmailScope type, long emailId) =>
        NetManager.Ins.SendSocket(new Release_ReceiveEmailsSendVo { type = (int)type, emailId = emailId });
    public void SendDelEmails(EmailScope type, long emailId) => NetManager.Ins.SendSocket(new Release_DelEmailsSendVo { type = (int)type, emailId = emailId });
}

public sealed class Release_EmailsGetReceive : Release_BaseReceive<Release_EmailsGetMessageVo>
{
    protected override void ProcessDataSuccess(Release_EmailsGetMessageVo vo) => Release_EmailData.Ins.UpdateEmail(vo.mails);
}

public sealed class Release_DelEmailsReceive : Release_BaseReceive<Release_DelEmailsMessageVo>
{
    protected override void ProcessDataSuccess(Release_DelEmailsMessageVo vo) => Release_EmailData.Ins.UpdateEmail(vo.mails);
}

public sealed class Release_ReceiveEmailsReceive : Release_BaseReceive<Release_ReceiveEmailsMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveEmailsMessageVo vo)
    {
        Release_EmailData.Ins.UpdateEmail(vo.mails);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.showItems);
    }
}

public sealed class Release_EmailChangeStatReceive : Release_BaseReceive<Release_EmailChangeStatMessageVo>
{
    protected override void ProcessDataSuccess(Release_EmailChangeStatMessageVo vo) => Release_EmailData.Ins.UpdateEmail(vo.mail, true);
}

public sealed class Release_PushMailDataReceive : Release_BaseReceive<Release_PushMailDataMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushMailDataMessageVo vo) => Release_EmailData.Ins.UpdateEmail(vo.mail, true);
}
