using Engine;

/// <summary>
/// All messages by number, in protocols.txt: number, class, and the handler of what the server sends by itself or in answer.
/// A message takes part by its class existing anywhere in this assembly.
/// </summary>
public static class ConnectMessages
{
    public sealed record Entry(int Number, string ClassName, string HandlerName)
    {
        public Type? Class => s_types.GetValueOrDefault(ClassName);
        public Type? Handler => s_types.GetValueOrDefault(HandlerName);
        public bool IsComplete => Class != null && (HandlerName == "" || Handler != null);
    }

    static readonly Dictionary<string, Type> s_types = typeof(ConnectMessages).Assembly.GetTypes()
        .Where(t => !t.IsAbstract && (t.IsSubclassOf(typeof(Release_BaseSendVo)) || t.IsSubclassOf(typeof(Release_BaseMessageVo)) || t.IsSubclassOf(typeof(Release_BaseReceive))))
        .ToDictionary(t => t.Name);

    public static IReadOnlyList<Entry> All { get; } = Read();

    static List<Entry> Read()
    {
        using var file = new StreamReader(typeof(ConnectMessages).Assembly.GetManifestResourceStream("protocols.txt")!);
        return [.. from line in file.ReadToEnd().Split('\n') where line != "" let words = line.Split(' ')
            select new Entry(int.Parse(words[0]), words[1], words.ElementAtOrDefault(2) ?? "")];
    }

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
