namespace Game.World;

public sealed class Release_TradeQueueMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int size;
    [AMessageMember(2)] public int curlevel;
    [AMessageMember(3)] public string curName = "";
    [AMessageMember(4)] public int imageid;
    [AMessageMember(5)] public bool isTrading;
    [AMessageMember(6)] public DateTime endTime;
}
