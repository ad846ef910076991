using System.Numerics;

namespace Game.Chat;

/// <summary>A line of the chat window.</summary>
public abstract class BComponentChatBaseView : Release_BaseComponentView
{
    protected const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    public Release_ChatVo? chatVo;
    public float componentHeight { get; protected set; }

    public abstract void UpdateInfo();
}

/// <summary>What a player has said: strangers at the left, himself at the right.</summary>
public sealed class Release_ComponentChatRoleView : BComponentChatBaseView
{
    const float TimeHeight = 30, NameHeight = 28, Gap = 8, BadgeWidth = 48;
    const string Theirs = "border_lt_0001_01", Own = "border_lt_0001_03";

    static readonly Vector2 chatTextLabelOffset = new(20, -10), chatTextBorderMargin = new(40, 20), s_smallest = new(72, 46);

    Release_Label lbl_time = null!, lbl_role_name = null!, lbl_role_vip = null!, lbl_chat_text = null!;
    Release_GameObject go_anchor_portrait = null!, go_anchor_role_info = null!, go_anchor_role_vip = null!, go_anchor_chat_text = null!;
    Release_Button btn_portrait = null!;
    Release_Sprite sp_portrait = null!, sp_chat_text = null!, sp_friend_anchor = null!;

    float m_Width;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        m_Width = panel.go!.GetComponent<Widget>()?.Width ?? 0;
        Com<Release_Label>("lbl_friend").Text = Text(3002);
        (lbl_role_name.uiLabel.Touchable, lbl_role_name.uiLabel.TouchesAt) = (true, btn_portrait.Go);
        btn_portrait.SetClickDelegate(_ =>
        {
            if (chatVo is { } line && line.messageVo.sendRoleId != Release_RoleData.Ins.GetCurRoleID())
                Screen<Release_ChatRoleInfoMediator>()?.OpenAtPosition(line, Guidance.GetGoPos(btn_portrait.Go));
        });
    }

    public override void UpdateInfo()
    {
        if (chatVo is not { messageVo: { } line }) return;
        var own = line.sendRoleId == Release_RoleData.Ins.GetCurRoleID();
        var vip = line.sendRoleVipLevel >= 1 && (EChatType)line.chatType != EChatType.Private && !AppSetting.v_IsCloseRecharge;
        sp_portrait.SetSpriteName("pic_ty_0003_0" + line.sendRoleImageId);
        lbl_time.SetActive(chatVo.includeTime);
        lbl_time.Text = line.sendDateTime.ToString(TimeFormat);
        lbl_role_name.Text = NameOf(line, own);
        go_anchor_role_vip.SetActive(vip);
        lbl_role_vip.Text = vip ? "VIP" + line.sendRoleVipLevel : "";
        sp_friend_anchor.SetActive(Release_FriendsData.Ins.IsFriend(own ? line.receiveRoleId : line.sendRoleId));

        lbl_chat_text.Text = line.sendText;
        var bubble = Vector2.Max(Release_ChatData.Ins.PrintEmoji(lbl_chat_text, true) + chatTextBorderMargin, s_smallest);
        sp_chat_text.Size = bubble;
        sp_chat_text.SetSpriteName(own ? Own : Theirs);
        Arrange(own, bubble);
    }

    static string NameOf(Release_ChatMessageVo line, bool own) => (EChatType)line.chatType switch
    {
        EChatType.Private => own ? Text(545, line.receiveRoleName) : line.sendRoleName + Text(547),
        _ when own => Text(532),
        EChatType.Country => $"{Release_Language.GetEOfficialPositionDesc((EOfficialPosition)line.sendRoleOfficialPosition)} {line.sendRoleName}",
        _ => Release_Language.GetEPlayerCampDesc((ENationCamp)line.sendRoleCamp) + Text(546) + line.sendRoleName,
    };

    /// <summary>All places are set anew each time, as a row serves now a stranger, now the player.</summary>
    void Arrange(bool own, Vector2 bubble)
    {
        var (top, portrait) = (chatVo!.includeTime ? -TimeHeight : 0, btn_portrait.Size);
        var x = portrait.X + Gap;
        Place(go_anchor_portrait, 0, portrait.X, top);
        Place(go_anchor_chat_text, x, bubble.X, top - NameHeight);
        lbl_chat_text.Position = chatTextLabelOffset;
        ReadOnlySpan<(Release_GameObject, float)> heading =
        [
            (sp_friend_anchor, BadgeWidth), (go_anchor_role_vip, BadgeWidth), (go_anchor_role_info, lbl_role_name.uiLabel.PrintedSize.X),
        ];
        foreach (var (part, width) in heading)
        {
            if (!part.GetActive()) continue;
            Place(part, x, width, top);
            x += width + Gap;
        }
        componentHeight = Math.Max(NameHeight + bubble.Y, portrait.Y) - top;

        void Place(Release_GameObject part, float from, float width, float y) => part.Position = new(own ? m_Width - from - width : from, y);
    }
}

/// <summary>What the realm tells. The whole line is a link.</summary>
public sealed class Release_ComponentChatSystemView : BComponentChatBaseView
{
    const string HearsaySpriteName = "border_lt_0002_02", CountryEventSpriteName = "border_lt_0002_01", SystemInfoSpriteName = "border_lt_0002_03";
    const float TimeHeight = 30, Margin = 20;

    Release_Label lbl_time = null!, lbl_chat_system_type = null!, lbl_chat_text = null!;
    Release_GameObject go_anchor_chat_text = null!;
    Release_Button btn_chat_text = null!;
    Release_Sprite sp_chat_system_type = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_chat_text.StateColor(false);
        btn_chat_text.SetClickDelegate(_ => { if (chatVo != null) ChatLinks.Follow(chatVo.messageVo); });
    }

    public override void UpdateInfo()
    {
        if (chatVo is not { messageVo: { } line }) return;
        var row = chatVo.chatTipConfigVo;
        var (sprite, text) = (EChatSystemType?)row?.view switch
        {
            null => ("", 0),
            EChatSystemType.Hearsay => (HearsaySpriteName, 285),
            EChatSystemType.CountryEvent => (CountryEventSpriteName, 286),
            _ => (SystemInfoSpriteName, 287),
        };
        sp_chat_system_type.SetActive(row != null);
        sp_chat_system_type.SetSpriteName(sprite);
        lbl_chat_system_type.Text = row == null ? "" : Text(text);
        lbl_chat_text.Text = line.sendText + row?.linktext;
        var height = Release_ChatData.Ins.PrintEmoji(lbl_chat_text, false).Y + Margin;
        if (btn_chat_text.GetWidget() is { } button) button.Height = (int)height;
        lbl_time.SetActive(chatVo.includeTime);
        lbl_time.Text = line.sendDateTime.ToString(TimeFormat);
        go_anchor_chat_text.Position = new(0, chatVo.includeTime ? -TimeHeight : 0);
        componentHeight = height + (chatVo.includeTime ? TimeHeight : 0);
    }
}

/// <summary>Somebody who has whispered to the player.</summary>
public sealed class Release_ComponentChatTargetView : Release_BaseComponentView
{
    Release_Button btn_chat_target = null!;
    Release_Label lbl_chat_target_name = null!;

    public Release_ChatVo? chatVo;

    public override void GetCom() => panel!.Fill(this);

    public void Show(Release_ChatVo line, Action chosen)
    {
        chatVo = line;
        lbl_chat_target_name.Text = line.messageVo.sendRoleName;
        btn_chat_target.SetClickDelegate(_ => chosen());
    }
}

public sealed class Release_ComponentChatEmojiView : Release_BaseComponentView
{
    Release_Button btn_chat_emoji = null!;
    Release_Sprite sp_chat_emoji = null!;

    public override void GetCom() => panel!.Fill(this);

    public void Show(Release_EmojiConfigVo row, Action chosen)
    {
        sp_chat_emoji.SetSpriteName(row.icon);
        btn_chat_emoji.SetClickDelegate(_ => chosen());
    }
}
