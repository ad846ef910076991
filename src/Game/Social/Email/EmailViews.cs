using Game.Email;

namespace Game.Email
{
    /// <summary>A mail in the list.</summary>
    public sealed class Release_ComponentEmailView : Release_BaseComponentView
    {
        const string New = "icon_yx_0001_01", Opened = "icon_yx_0001_02", Gifts = "icon_yx_0001_03", Read = "word_yx_0001_02", Limited = "word_yx_0001_03";

        public Release_Checkbox cb_email = null!;
        Release_Sprite sp_email_icon = null!, sp_email_read = null!;
        Release_Label lbl_email_title = null!;

        public EmailVo emailVo = null!;

        public override void GetCom() => panel!.Fill(this);

        public void UpdateInfo()
        {
            var mail = emailVo.messageVo;
            var read = mail.emailState is (int)EEmailState.read or (int)EEmailState.itemGet;
            var waits = !read || mail.HasGifts;
            SetActive(!mail.IsOver(TimeSystemMgr.g_Ins.ServerTime));
            sp_email_icon.SetSpriteName(mail.HasGifts ? Gifts : read ? Opened : New);
            sp_email_read.SetActive(read || mail.isTimeLimit == 1);
            sp_email_read.SetSpriteName(mail.isTimeLimit == 1 && waits ? Limited : Read);
            lbl_email_title.Text = mail.title;
        }
    }
}

public static partial class SortUtil
{
    /// <summary>Unread ones first, then those with attachments, then the newest.</summary>
    public static int CompareEmailVo(EmailVo a, EmailVo b) => Chain(
        First(a.messageVo.emailState == (int)EEmailState.notRead, b.messageVo.emailState == (int)EEmailState.notRead),
        First(a.messageVo.adjunctContent != "", b.messageVo.adjunctContent != ""), b.messageVo.sendTime.CompareTo(a.messageVo.sendTime));

    public static void Sort(List<EmailVo> list) => list.Sort(CompareEmailVo);
}
