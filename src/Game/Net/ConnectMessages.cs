/// <summary>
/// All messages by number, in protocols.txt: number, class, and the handler of what the server sends by itself or in answer.
/// A message takes part by its class existing anywhere in this assembly.
/// </summary>
public static class ConnectMessages
{
    public sealed record Entry(int Number, string ClassName, string HandlerName)
    {
        public Type? Class => TypeNames.Find(ClassName);
        public Type? Handler => TypeNames.Find(HandlerName);
        public bool IsComplete => Class != null && (HandlerName == "" || Handler != null);
    }

    public static IReadOnlyList<Entry> All { get; } = Read();

    static List<Entry> Read() =>
        [.. Registrations.Read("protocols.txt").Select(w => new Entry(int.Parse(w[0]), w[1], w.ElementAtOrDefault(2) ?? ""))];

    /// <summary>Registers the classes. Both sides of the wire do.</summary>
    public static void Register(MessageCodec codec)
    {
        foreach (var entry in All)
            if (entry.Class is not { } type) continue;
            else if (type.IsSubclassOf(typeof(Release_BaseSendVo))) codec.AddSendVoProtocol(type, entry.Number);
            else codec.AddProtocolMessageVo(entry.Number, type);
    }
}

/// <summary>The client's side of it: classes and handlers.</summary>
public sealed class ConnectMessageMgr : Singleton<ConnectMessageMgr>
{
    /// <summary>Errors reach the player even where nothing else is done with an answer.</summary>
    sealed class ErrorsOnly : Release_BaseReceive;

    public void Init()
    {
        ConnectMessages.Register(ReceiveMgr.g_Ins);
        foreach (var entry in ConnectMessages.All)
            if (entry.HandlerName != "" && entry.Class != null)
                ReceiveMgr.g_Ins.AddReceive(entry.Number, (Release_BaseReceive)Activator.CreateInstance(entry.Handler ?? typeof(ErrorsOnly))!);
        if (ConnectMessages.All.Count(e => !e.IsComplete) is > 0 and var missing) Log.Info($"======> {missing} messages have no class or handler");
    }
}
