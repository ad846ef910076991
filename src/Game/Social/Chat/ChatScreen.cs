using System.Numerics;

namespace Game.Chat;

/// <summary>The four channels, one at a time, and what the player has to say.</summary>
public sealed class Release_ChatMediator : Release_BaseMediator
{
    const float COMPONENT_MARGIN = 10, BOTTOM_BUFFER = 30, ScrollTime = 0.5f;
    const int MAX_PRIVATE_TARGET_COUNT = 3, LongestName = 3, NobodyChosen = 534;

    /// <summary>A channel's tab, its red point, and where the player writes; the system alone has no such place.</summary>
    sealed record Channel(Release_Checkbox Tab, Release_Sprite News, Release_GameObject Sending, BCInput? Input, Release_Label? Hint)
    {
        public readonly List<BComponentChatBaseView> Lines = [];
    }

    /// <summary>In the order in which news are read.</summary>
    static readonly EChatType[] s_urgency = [EChatType.Private, EChatType.Country, EChatType.World, EChatType.System];

    readonly Dictionary<EChatType, Channel> channels = [];
    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<Release_ComponentChatTargetView> privateTargetQueue = [];

    Release_ScrollPanel spl_chat = null!, spl_emoji = null!;
    Release_Button btn_drag_to_bottom = null!, btn_emoji = null!, btn_send = null!;
    Release_Grid grid_chat_target = null!;
    Release_GameObject go_emoji_spl = null!;
    Release_Label lbl_chat_target_name = null!, lbl_empty = null!;

    Release_ChatVo? currentPrivateTagetChatVo;
    /// <summary>Who has whispered while the player was writing to somebody else. His turn comes once that is sent.</summary>
    Release_ChatVo? nextTarget;
    EChatType currentChatType;
    List<BComponentChatBaseView> showQueue = [];
    float currentOffset;
    Tween? twPbValue;

    static Release_ChatData Data => Release_ChatData.Ins;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        AddChannel(EChatType.System, "system");
        AddChannel(EChatType.World, "world");
        AddChannel(EChatType.Country, "country");
        AddChannel(EChatType.Private, "private");
    }

    void AddChannel(EChatType type, string name)
    {
        var writes = type != EChatType.System;
        channels[type] = new(
            Com<Release_Checkbox>("cb_chat_type_" + name), Com<Release_Sprite>("sp_redpoint_" + name), Com<Release_GameObject>("go_send_" + name),
            writes ? Com<BCInput>("ip_send_" + name) : null, writes ? Com<Release_Label>($"label_input_{name}2") : null);
    }

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        foreach (var (type, channel) in channels)
        {
            channel.Tab.SetGroup(checkboxGroup);
            channel.Tab.SetStateChange((_, chosen) => { if (chosen) ShowChannel(type); });
            channel.Input?.SetChange(OnSendChange);
            channel.Input?.SetSubmit(Send);
        }
        OnSendChange();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_blacklist").SetClickDelegate(_ => Data.SendBlackListsGet());
        Com<Release_Button>("btn_chat_target").SetClickDelegate(_ =>
        {
            if (privateTargetQueue.Count == 0) MediatorMgr.g_Ins.OpenTipsMediator(NobodyChosen);
            else grid_chat_target.SetActive(!grid_chat_target.GetActive());
        });
        Com<Release_Button>("btn_emoji_close").SetClickDelegate(_ => go_emoji_spl.SetActive(false));
        btn_emoji.SetClickDelegate(_ => go_emoji_spl.SetActive(!go_emoji_spl.GetActive()));
        btn_send.SetClickDelegate(_ => Send());
        btn_drag_to_bottom.SetClickDelegate(_ =>
        {
            DragToBottom(true);
            btn_drag_to_bottom.SetActive(false);
        });
        if (spl_chat.uiScrollView is not { } view) return;
        view.DragStarted = () => twPbValue?.Stop();
        view.Stopped = view.DragFinished = UpdateDragBottom;
    }

    protected override void FirstOpen()
    {
        Data.chatEnqueueDelegate += line => EnqueueChatVo(line, true);
        Data.chatDequeueDelegate += DequeueChatVo;
        lbl_chat_target_name.Text = Text(154);
        grid_chat_target.SetActive(false);
        go_emoji_spl.SetActive(false);
        FillEmoji();
        spl_chat.ClearItem();
        foreach (var line in Data.GetChatVoList()) EnqueueChatVo(line, false);
    }

    public override void UpdateWin()
    {
        go_emoji_spl.SetActive(false); // it would still lie over the lines
        grid_chat_target.SetActive(false);
        if (s_urgency.Where(Data.HasRedPoint).ToList() is [var news, ..]) channels[news].Tab.IsChecked = true;
        else if (!checkboxGroup.Exists(static tab => tab.IsChecked)) channels[EChatType.System].Tab.IsChecked = true;
        UpdateDragBottom();
    }

    // ---- channels ---------------------------------------------------------------------------------------------

    public bool IsOpenChecked(EChatType type) => IsOpen && channels.TryGetValue(type, out var channel) && channel.Tab.IsChecked;

    void ShowChannel(EChatType type)
    {
        foreach (var (other, channel) in channels) channel.Sending.SetActive(other == type);
        var writes = channels[type].Input != null;
        btn_emoji.SetActive(writes);
        btn_send.SetActive(writes);
        grid_chat_target.SetActive(false);
        go_emoji_spl.SetActive(false);
        Data.MarkRead(type);
        currentChatType = type;
        Reposition(true, false);
        RefreshRedPoint();
        UpdateDragBottom();
    }

    void RefreshRedPoint()
    {
        foreach (var (type, channel) in channels) channel.News.SetActive(Data.HasRedPoint(type));
        Screen<Home.Release_MainMediator>()?.mianLeftBottomView?.RefreshChatRedPoint();
    }

    // ---- lines ------------------------------------------------------------------------------------------------

    void EnqueueChatVo(Release_ChatVo line, bool reposition)
    {
        var type = (EChatType)line.messageVo.chatType;
        if (!channels.TryGetValue(type, out var channel)) return;
        BComponentChatBaseView? view = type == EChatType.System
            ? spl_chat.AddItem<Release_ComponentChatSystemView>() : spl_chat.AddItem<Release_ComponentChatRoleView>();
        if (view == null) return;
        if (type == EChatType.Private) SelectPrivateChatTarget(line, false);
        channel.Lines.Add(view);
        view.chatVo = line;
        view.UpdateInfo();
        view.SetActive(false);
        if (!reposition) return;
        var follows = IsAtBottom() || twPbValue is { Finished: false };
        Reposition(follows, true);
        btn_drag_to_bottom.SetActive(!follows);
        RefreshRedPoint();
    }

    void DequeueChatVo(Release_ChatVo line)
    {
        if (!channels.TryGetValue((EChatType)line.messageVo.chatType, out var channel)) return;
        if (channel.Lines.Find(view => view.chatVo == line) is not { } dropped) return;
        channel.Lines.Remove(dropped);
        spl_chat.RemoveItem(dropped);
    }

    void Reposition(bool needDragToBottom, bool smooth)
    {
        foreach (var view in showQueue) view.SetActive(false);
        if (channels.TryGetValue(currentChatType, out var channel)) showQueue = channel.Lines;
        currentOffset = 0;
        foreach (var view in showQueue)
        {
            view.SetActive(true);
            view.go!.LocalPosition = new(0, currentOffset, 0);
            currentOffset -= view.componentHeight + COMPONENT_MARGIN;
        }
        lbl_empty.SetActive(showQueue.Count == 0);
        spl_chat.uiScrollView?.InvalidateBounds();
        if (needDragToBottom) DragToBottom(smooth);
    }

    bool IsAtBottom() => currentOffset + BOTTOM_BUFFER > spl_chat.dragOffset.Y - spl_chat.uip.ClipSize.Y;

    void DragToBottom(bool smooth)
    {
        twPbValue?.Stop();
        var target = new Vector2(0, Math.Min(0, currentOffset + spl_chat.uip.ClipSize.Y));
        if (smooth)
            twPbValue = Stage.Current.Tweens.Start(spl_chat.dragOffset, target, ScrollTime, offset => spl_chat.dragOffset = offset).Ease(Ease.SineInOut);
        else spl_chat.dragOffset = target;
    }

    void UpdateDragBottom() => btn_drag_to_bottom.SetActive(!IsAtBottom());

    // ---- writing ----------------------------------------------------------------------------------------------

    BCInput? GetInput() => channels.Values.FirstOrDefault(static channel => channel.Tab.IsChecked)?.Input;

    void Send()
    {
        if (GetInput() is not { } input) return;
        if (input.Text.Trim() == "")
        {
            MediatorMgr.g_Ins.OpenTipsMediator(535);
            return;
        }
        var to = currentChatType == EChatType.Private ? currentPrivateTagetChatVo?.messageVo : null;
        if (currentChatType == EChatType.Private && to == null) MediatorMgr.g_Ins.OpenTipsMediator(NobodyChosen);
        else Data.SendChat(new Release_ChatVo(currentChatType, input.Text, to?.sendRoleId ?? 0, to?.sendRoleName ?? "").messageVo);
        input.Text = "";
        input.TakeKeys();
        OnSendChange();
    }

    void OnSendChange()
    {
        foreach (var channel in channels.Values)
            if (channel is { Input: { } input, Hint: { } hint }) hint.Text = input.Text == "" ? Text(3122) : "";
        if (nextTarget is { } next && !IsWhispering) Answer(next);
    }

    bool IsWhispering => currentPrivateTagetChatVo != null && channels[EChatType.Private].Input is { Text: not "" };

    void FillEmoji()
    {
        spl_emoji.ClearItem();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_EmojiConfigVo>() ?? [])
        {
            if (spl_emoji.AddItem<Release_ComponentChatEmojiView>() is not { } view) continue;
            view.Show(row, () =>
            {
                go_emoji_spl.SetActive(false);
                if (GetInput() is not { } input) return;
                input.Text += row.name;
                input.TakeKeys();
                OnSendChange();
            });
        }
        spl_emoji.Reposition(true, false);
    }

    // ---- whom the player whispers to --------------------------------------------------------------------------

    /// <summary>The sender of a line becomes the one who is answered; the last three are kept to choose from.</summary>
    public void SelectPrivateChatTarget(Release_ChatVo line, bool turnToPrivate)
    {
        if (line.messageVo.sendRoleId == Release_RoleData.Ins.GetCurRoleID()) return;
        if (turnToPrivate) channels[EChatType.Private].Tab.IsChecked = true;
        if (turnToPrivate || !IsWhispering) Answer(line);
        else nextTarget = line;
        if (privateTargetQueue.Find(target => target.chatVo?.messageVo.sendRoleId == line.messageVo.sendRoleId) is { } known)
        {
            known.chatVo = line;
            return;
        }
        if (grid_chat_target.AddItem<Release_ComponentChatTargetView>() is not { } view) return;
        view.Show(line, () =>
        {
            Answer(view.chatVo!);
            grid_chat_target.SetActive(false);
        });
        privateTargetQueue.Add(view);
        if (privateTargetQueue.Count > MAX_PRIVATE_TARGET_COUNT)
        {
            grid_chat_target.RemoveItem(privateTargetQueue[0]);
            privateTargetQueue.RemoveAt(0);
        }
        grid_chat_target.Reposition();
    }

    void Answer(Release_ChatVo line)
    {
        (currentPrivateTagetChatVo, nextTarget) = (line, null);
        var name = line.messageVo.sendRoleName;
        lbl_chat_target_name.Text = name.Length > LongestName ? name[..LongestName] + "..." : name;
    }

    protected override void Destory()
    {
        channels.Clear();
        checkboxGroup.Clear();
        privateTargetQueue.Clear();
        showQueue = [];
        (currentPrivateTagetChatVo, nextTarget, currentChatType, currentOffset) = (null, null, EChatType.None, 0);
    }
}
