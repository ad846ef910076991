/// <summary>The client's codec, and the way of every packet to the handler of its number.</summary>
public sealed class ReceiveMgr : MessageCodec
{
    public static readonly ReceiveMgr g_Ins = new();

    readonly Dictionary<int, Release_BaseReceive> dicProtocol_Receive = [];

    public void AddReceive(int pProtocol, Release_BaseReceive pReceive)
    {
        pReceive.protocol = pProtocol;
        if (!dicProtocol_Receive.TryAdd(pProtocol, pReceive)) Log.Error("AddReceive Error！Protocol = " + pProtocol);
    }

    public Release_BaseReceive? GetReceive(int pProtocol) => dicProtocol_Receive.GetValueOrDefault(pProtocol);

    public override void Clear()
    {
        base.Clear();
        dicProtocol_Receive.Clear();
    }

    /// <summary>A handler that fails is reported and keeps none of the packets behind it.</summary>
    public void ProcessProtocol(ASocketNetPack pPack)
    {
        EventMgr.g_Ins.RefreshGlobal(EventID.E_HIDE_WAIT);
        var message = UnSerialize(pPack.baseMessageVo, out pPack.protocol);
        if (GetReceive(pPack.protocol) is not { } receive)
        {
            Log.Error("protocol receive error:" + pPack.protocol);
            return;
        }
        try { receive.ProcessData(pPack, message); }
        catch (Exception e) { Log.Error($"{receive.GetType().Name}: {e}"); }
    }
}
