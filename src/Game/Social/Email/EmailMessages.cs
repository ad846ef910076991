namespace Game.Email;

/// <summary>Attachments are "item|count" joined by ";".</summary>
public sealed class Release_EmailMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public DateTime sendTime;
    [AMessageMember(3)] public DateTime receiveTime;
    [AMessageMember(4)] public string title = "";
    [AMessageMember(5)] public string content = "";
    [AMessageMember(6)] public string adjunctContent = "";
    [AMessageMember(7)] public int emailState;
    [AMessageMember(8)] public DateTime deadTime;
    [AMessageMember(9)] public int isTimeLimit;

    public bool HasGifts => adjunctContent != "" && emailState != (int)EEmailState.itemGet;
    public bool IsOver(DateTime now) => isTimeLimit == 1 && deadTime <= now;
}

public enum EEmailState { read = 1, notRead = 2, itemGet = 3 }

/// <summary>One mail or all of them.</summary>
public enum EmailScope { One = 1, All = 2 }

public sealed class Release_EmailsGetSendVo : Release_BaseSendVo;

public sealed class Release_EmailsGetMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_EmailMessageVo> mails = [];
}

public sealed class Release_DelEmailsSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public long emailId;
}

public sealed class Release_DelEmailsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_EmailMessageVo> mails = [];
}

public sealed class Release_ReceiveEmailsSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public long emailId;
}

public sealed class Release_ReceiveEmailsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_EmailMessageVo> mails = [];
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> showItems = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_EmailChangeStatSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long emailId;
}

public sealed class Release_EmailChangeStatMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_EmailMessageVo? mail;
}

public sealed class Release_PushMailDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_EmailMessageVo? mail;
}
