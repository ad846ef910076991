using Game.Guide;

namespace Game.Chat;

public enum EChatType { None = 0, System = 1, World = 2, Country = 3, Private = 4 }
public enum EChatSystemType { None = 0, Hearsay = 1, CountryEvent = 2, SystemInfo = 3 }

/// <summary>A line as the client holds it.</summary>
public sealed class Release_ChatVo(Release_ChatMessageVo record)
{
    public readonly Release_ChatMessageVo messageVo = record;
    public Release_ChatTipConfigVo? chatTipConfigVo;
    /// <summary>So long after the line before it that its time is shown.</summary>
    public bool includeTime;

    /// <summary>A line to be sent by the player.</summary>
    public Release_ChatVo(EChatType type, string text, long receiver, string receiverName) : this(new Release_ChatMessageVo
    {
        sendDateTime = TimeSystemMgr.g_Ins.ServerTime, chatType = (int)type, sendText = text, receiveRoleId = receiver, receiveRoleName = receiverName,
    })
    {
        if (Role is not { } role) return;
        (messageVo.sendRoleId, messageVo.sendRoleName, messageVo.sendRoleImageId) = (role.roleid, role.rolename, role.imageId);
        (messageVo.sendRoleLevel, messageVo.sendRoleCamp, messageVo.sendRoleVipLevel) = (role.level, role.camp, role.vipLevel);
        messageVo.sendRoleOfficialPosition = role.officialPosition;
    }

    public long id => messageVo.chatId;
}

/// <summary>The lines of the four channels, what is new in each, and those that wait for the news ticker.</summary>
public sealed class Release_ChatData : Release_BaseData
{
    const int MARQUEE_SHOW_TIMESPAN = 5, EmojiLength = 3;

    sealed class Channel
    {
        public readonly Queue<Release_ChatVo> Lines = [];
        public DateTime Last;
        public bool HasNews;
    }

    readonly Dictionary<long, Release_ChatVo> dicChatId_Vo = [];
    readonly Dictionary<EChatType, Channel> channels = new()
    {
        [EChatType.System] = new(), [EChatType.World] = new(), [EChatType.Country] = new(), [EChatType.Private] = new(),
    };
    readonly Dictionary<string, string> dicEmojiName_Icon = [];
    readonly Queue<Release_ChatVo> marqueeQueue = [];
    readonly OrderedDictionary<long, Release_BlacklistMessageVo> dicBlacklistId_Vo = [];

    public static Release_ChatData Ins => DataMgr.g_Ins.GetBaseData<Release_ChatData>()!;

    /// <summary>A line was dropped for a new one, then the new one was added.</summary>
    public Action<Release_ChatVo>? chatDequeueDelegate, chatEnqueueDelegate;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_EmojiConfigVo>() ?? []) dicEmojiName_Icon[row.name] = row.icon;
    }

    public override void Reset()
    {
        dicChatId_Vo.Clear();
        dicEmojiName_Icon.Clear();
        marqueeQueue.Clear();
        dicBlacklistId_Vo.Clear();
        foreach (var channel in channels.Values)
        {
            channel.Lines.Clear();
            (channel.Last, channel.HasNews) = (default, false);
        }
        (chatDequeueDelegate, chatEnqueueDelegate) = (null, null);
    }

    // ---- lines ------------------------------------------------------------------------------------------------

    public void UpdateChat(List<Release_ChatMessageVo> records)
    {
        foreach (var record in records) UpdateChat(record, false);
    }

    /// <summary>Takes in a line that isn't held yet. What comes as history is no news.</summary>
    public void UpdateChat(Release_ChatMessageVo? record, bool needRedPoint)
    {
        if (record == null)
        {
            Log.Error("UpdateChat Error！chatMessageVo = null");
            return;
        }
        var type = (EChatType)record.chatType;
        if (!channels.TryGetValue(type, out var channel) || dicChatId_Vo.ContainsKey(record.chatId)) return;
        var line = new Release_ChatVo(record) { includeTime = (record.sendDateTime - channel.Last).TotalMinutes > CurConfigManager.g_Ins.ChatShowTimeInterval };
        channel.HasNews |= needRedPoint && Screen<Release_ChatMediator>()?.IsOpenChecked(type) != true;
        channel.Last = record.sendDateTime;
        channel.Lines.Enqueue(line);
        dicChatId_Vo.Add(line.id, line);
        var dropped = channel.Lines.Count > Most(type) ? channel.Lines.Dequeue() : null;
        if (dropped != null) dicChatId_Vo.Remove(dropped.id);
        if (type == EChatType.System)
        {
            line.chatTipConfigVo = Row<Release_ChatTipConfigVo>(record.chatTipId);
            if (line.chatTipConfigVo is { isMarquee: true } && IsFresh(line)) MarqueeEnqueue(line);
        }
        if (dropped != null) chatDequeueDelegate?.Invoke(dropped);
        chatEnqueueDelegate?.Invoke(line);
    }

    static int Most(EChatType type) => type switch
    {
        EChatType.System => CurConfigManager.g_Ins.ChatSystemQueueCount,
        EChatType.Private => CurConfigManager.g_Ins.ChatPrivateQueueCount,
        _ => CurConfigManager.g_Ins.ChatWorldCountryQueueCount,
    };

    public List<Release_ChatVo> GetChatVoList() => [.. dicChatId_Vo.Values.OrderBy(static line => line.messageVo.sendDateTime)];

    public bool HasRedPoint() => channels.Values.Any(static channel => channel.HasNews);
    public bool HasRedPoint(EChatType type) => channels[type].HasNews;
    public void MarkRead(EChatType type) => channels[type].HasNews = false;

    public static string GetChatTypeText(EChatType chatType) => chatType switch
    {
        EChatType.System => Text(599),
        EChatType.World => Text(597),
        EChatType.Country => Text(598),
        EChatType.Private => Text(600),
        _ => "",
    };

    // ---- the news ticker --------------------------------------------------------------------------------------

    public void MarqueeEnqueue(Release_ChatVo line)
    {
        if (!Release_GuideMgr.Ins.isGuideComplete) return;
        if (marqueeQueue.Count > CurConfigManager.g_Ins.MaxMarqueeQueueCount) marqueeQueue.Dequeue();
        marqueeQueue.Enqueue(line);
    }

    /// <summary>What a window has held up for too long is no news any more.</summary>
    public Release_ChatVo? MarqueeDequeue()
    {
        while (marqueeQueue.TryDequeue(out var line)) if (IsFresh(line)) return line;
        return null;
    }

    public static bool IsFresh(Release_ChatVo line) =>
        (TimeSystemMgr.g_Ins.ServerTime - line.messageVo.sendDateTime).TotalMinutes < MARQUEE_SHOW_TIMESPAN;

    // ---- emoji ------------------------------------------------------------------------------------------------

    /// <summary>Shows pictures where a text has their codes, and returns the text's size. What players write has no colours of its own.</summary>
    public System.Numerics.Vector2 PrintEmoji(Release_Label? label, bool removeEncoding)
    {
        if (label == null || label.Text == "") return default;
        if (removeEncoding && label.uiLabel.Markup) label.Text = TextMarkup.Strip(label.Text);
        label.uiLabel.Pictures = FindEmoji;
        return label.uiLabel.PrintedSize;
    }

    ImagePart? FindEmoji(ReadOnlySpan<char> text, out int length)
    {
        length = EmojiLength;
        if (text.Length < EmojiLength || text[0] != '/') return null;
        return dicEmojiName_Icon.TryGetValue(text[..EmojiLength].ToString(), out var icon) ? Sprite.Book.Find(icon) : null;
    }

    // ---- the blacklist ----------------------------------------------------------------------------------------

    public void UpdateBlacklist(List<Release_BlacklistMessageVo> records)
    {
        foreach (var record in records) UpdateBlacklist(record);
    }

    public void UpdateBlacklist(Release_BlacklistMessageVo? record)
    {
        if (record == null) return;
        if (record.operate == 1)
        {
            if (!dicBlacklistId_Vo.Remove(record.id)) Log.Info("Del Blacklist Error : " + record.id);
        }
        else if (dicBlacklistId_Vo.TryGetValue(record.id, out var held)) held.UpdateData(record);
        else dicBlacklistId_Vo.Add(record.id, record);
    }

    public List<Release_BlacklistMessageVo> GetBlacklistList() => [.. dicBlacklistId_Vo.Values];

    public Release_BlacklistMessageVo? GetBlacklist(int id)
    {
        if (dicBlacklistId_Vo.TryGetValue(id, out var record)) return record;
        Log.Info("GetBlacklist Error : " + id);
        return null;
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendChatUserInfo(int serverId, int camp, long roleId) =>
        NetManager.Ins.SendSocket(new BChatUserInfoSendVo { serverId = serverId, camp = camp, roleId = roleId });
    public void SendGetChats() => NetManager.Ins.SendSocket(new Release_GetChatsSendVo());
    public void SendBlackListsGet() => NetManager.Ins.SendSocket(new Release_BlackListsGetSendVo());
    public void SendBlackListAdd(long roleId) => NetManager.Ins.SendSocket(new Release_BlackListAddSendVo { roleId = roleId });
    /// <summary>Takes the number of an entry.</summary>
    public void SendBlackListDel(long blackRoleId) => NetManager.Ins.SendSocket(new Release_BlackListDelSendVo { blackRoleId = blackRoleId });

    public void SendChat(Release_ChatMessageVo line) => NetManager.Ins.SendSocket(new Release_SendChatSendVo
    {
        sendUserId = Role?.userid ?? 0, sendRoleId = line.sendRoleId, sendRoleName = line.sendRoleName,
        sendRoleImageId = line.sendRoleImageId, sendRoleLevel = line.sendRoleLevel, sendRoleCamp = line.sendRoleCamp,
        sendRoleOfficeaPosition = line.sendRoleOfficialPosition, sendRoleVipLevel = line.sendRoleVipLevel,
        chatType = line.chatType, sendText = line.sendText, receiveRoleId = line.receiveRoleId, receiveRoleName = line.receiveRoleName,
    });
}

public sealed class BChatUserInfoReceive : Release_BaseReceive<BChatUserInfoMessageVo>
{
    protected override void ProcessDataSuccess(BChatUserInfoMessageVo vo) => Release_ChatData.Ins.SendGetChats();
}

public sealed class Release_GetChatsReceive : Release_BaseReceive<Release_GetChatsMessageVo>
{
    const int LowExperience = 30;

    /// <summary>Who earns less than all of his experience is told how to mend that.</summary>
    protected override void ProcessDataSuccess(Release_GetChatsMessageVo vo)
    {
        if (Role is { expRate: < 1 } role)
            vo.chats.Add(new()
            {
                chatId = 1, sendDateTime = TimeSystemMgr.g_Ins.ServerTime, chatType = (int)EChatType.System, chatTipId = LowExperience,
                sendText = Row<Release_ChatTipConfigVo>(LowExperience)?.text ?? "",
                receiveRoleId = role.roleid, receiveRoleName = role.rolename,
            });
        Release_ChatData.Ins.UpdateChat(vo.chats);
    }
}

public sealed class Release_SendChatReceive : Release_BaseReceive<Release_SendChatMessageVo>
{
    /// <summary>The line itself comes back as a push.</summary>
    protected override void ProcessDataSuccess(Release_SendChatMessageVo vo) { }
}

public sealed class Release_PushChatDataReceive : Release_BaseReceive<Release_PushChatDataMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushChatDataMessageVo vo) => Release_ChatData.Ins.UpdateChat(vo.chat, true);
}
