using System.Globalization;
using Game.Chat;

namespace Realm.Chat;

/// <summary>The chat server: keeps the last lines, passes new ones on to whom they concern, and tells the realm's news.</summary>
public sealed class Chats : Feature
{
    /// <summary>Of each channel; fewer than clients hold, or what one has dropped would be news to him with the next history.</summary>
    const int Kept = 45;
    const int LongestText = 120, LinesAMinute = 20;

    /// <summary>Rows of "chat_tips".</summary>
    public const int
        TownAttacked = 1, TownFell = 2, WorkersCalled = 4, AliensCome = 9, TownTrades = 10, TownHeld = 26, TownRevolts = 29,
        WarBegins = 36, ArmyMarches = 37, AliensLeft = 38, WarTown = 39, WarHeld = 40, AliensWon = 44,
        Notice = 100, LevelReached = 101, NothingKept = 102, MerchantCame = 104, FiefLost = 105, ArenaOpens = 106;

    sealed class History
    {
        /// <summary>The client numbers a line of its own 1.</summary>
        public long Next = 2;
        public List<Release_ChatMessageVo> Lines = [];
    }

    sealed class Talk
    {
        public DateTime Minute;
        public int Lines;
    }

    /// <summary>Nobody has said anything to everybody yet.</summary>
    public bool Silent => !Log.Lines.Exists(static line => line.chatType == (int)EChatType.World);

    IEnumerable<Release_ChatMessageVo> Latest => Log.Lines.TakeLast(30);

    /// <summary>It still stands among the latest lines.</summary>
    public bool WasJustSaid(string text) => Latest.Any(line => line.sendText == text);

    /// <summary>The same for news of this kind about somebody.</summary>
    public bool WasJustTold(Role of, int tip) => Latest.Any(line => line.sendRoleId == of.Id && line.chatTipId == tip);

    History Log => Realm.Store.Get<History>(0);

    static bool Concerns(Release_ChatMessageVo line, Role role) => !Blacklists.IsBlocked(role, line.sendRoleId) && (EChatType)line.chatType switch
    {
        EChatType.Country => line.sendRoleCamp == role.Camp,
        EChatType.Private => line.sendRoleId == role.Id || line.receiveRoleId == role.Id,
        EChatType.System => line.receiveRoleId == role.Id || line.receiveRoleId == 0 && (line.sendRoleCamp == 0 || line.sendRoleCamp == role.Camp),
        _ => true,
    };

    [Request(600001)]
    void GetChats(Session s) => s.Reply(new Release_GetChatsMessageVo { chats = [.. Log.Lines.Where(line => Concerns(line, s.Role))] });

    /// <summary>Who speaks is known here; of what the client says about him, only the user's id counts, which nobody else can know.</summary>
    [Request(600003)]
    void Speak(Session s, Release_SendChatSendVo request)
    {
        var (role, text, type) = (s.Role, request.sendText.Trim(), (EChatType)request.chatType);
        Refused.If(text.Length is 0 or > LongestText || type is not (EChatType.World or EChatType.Country or EChatType.Private), Codes.BadRequest);
        Refused.If(request.sendUserId != role.Record.userid, Codes.NotEntered);
        var talk = role.State<Talk>();
        if (Now - talk.Minute > TimeSpan.FromMinutes(1)) (talk.Minute, talk.Lines) = (Now, 0);
        Refused.If(++talk.Lines > LinesAMinute, Codes.TooSoon);
        var receiver = type == EChatType.Private ? Realm.Find(request.receiveRoleId) ?? throw new Refused(Codes.NotFound) : null;
        s.Reply(new Release_SendChatMessageVo { sendState = true });
        Say(role, type, text, receiver);
        if (receiver is { Invented: true }) Get<People.Gossip>().Hear(receiver, role, text);
    }

    public void Say(Role role, EChatType type, string text, Role? receiver = null) => Add(new()
    {
        sendRoleId = role.Id, sendRoleName = role.Name, sendRoleImageId = role.Record.imageId, sendRoleLevel = role.Level, sendRoleCamp = role.Camp,
        sendRoleOfficialPosition = role.Record.officialPosition, sendRoleVipLevel = role.Record.vipLevel, chatType = (int)type, sendText = text,
        receiveRoleId = receiver?.Id ?? 0, receiveRoleName = receiver?.Name ?? "",
    });

    /// <summary>A line of the system after its row in "chat_tips"; its link leads to what the parameter names.</summary>
    public void Tell(int tip, string link, params object[] words) => Write(tip, link, words, new());

    /// <summary>The same for one player alone, who may be away.</summary>
    public void Tell(Role receiver, int tip, string link, params object[] words) => Write(tip, link, words, new() { receiveRoleId = receiver.Id });

    /// <summary>For the people of a camp.</summary>
    public void TellCamp(int camp, int tip, string link, params object[] words) => Write(tip, link, words, new() { sendRoleCamp = camp });

    /// <summary>Of somebody, whose general or piece of equipment the link opens.</summary>
    public void TellOf(Role sender, int tip, string link, params object[] words) =>
        Write(tip, link, words, new() { sendRoleId = sender.Id, sendRoleName = sender.Name });

    void Write(int tip, string link, object[] words, Release_ChatMessageVo line)
    {
        if (Realm.Tables.Get<Release_ChatTipConfigVo>(tip) is not { } row) return;
        (line.chatType, line.sendText) = ((int)EChatType.System, string.Format(CultureInfo.InvariantCulture, row.text, words));
        (line.chatTipId, line.chatTipParam) = (tip, link);
        Add(line);
    }

    void Add(Release_ChatMessageVo line)
    {
        (line.chatId, line.sendDateTime) = (Log.Next++, Now);
        Log.Lines.Add(line);
        while (Log.Lines.Count(l => l.chatType == line.chatType) > Kept) Log.Lines.RemoveAt(Log.Lines.FindIndex(l => l.chatType == line.chatType));
        foreach (var role in Realm.Online)
            if (Concerns(line, role)) role.Chat?.Push(new Release_PushChatDataMessageVo { chat = line });
    }

    [Operator("news", "a line that everybody reads on the news ticker")]
    void TellNews(string text) => Tell(Notice, "", text);

    [Operator("say", "lets a role speak: world or country, and the text")]
    void Say(Role role, EChatType channel, string text) => Say(role, channel, text, null);
}
