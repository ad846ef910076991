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
}
