namespace Game.Email;

/// <summary>The mails, and the one that is being read, with what it brings.</summary>
public sealed class Release_EmailMediator : Release_BaseMediator
{
    readonly List<Release_Checkbox> checkboxList = [];
    readonly Dictionary<long, Release_ComponentEmailView> dicEmailId_View = [];

    Release_ScrollPanel spl_email_list = null!, spl_info_read_content = null!, spl_info_read_item = null!;
    Release_GameObject go_info_read = null!, go_info_read_item = null!, go_empty = null!;
    Release_Label lbl_info_read_title = null!, lbl_info_read_time = null!, lbl_info_read_content = null!, lbl_d_empty = null!, lbl_limit_remind_expire = null!;
    Release_Button btn_info_get = null!, btn_info_delete = null!, btn_receive_all = null!, btn_delete_all = null!;
    long curSelectEmailId;

    static Release_EmailData Data => Release_EmailData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(
            ("lbl_d_title", 716), ("lbl_d_theme", 717), ("lbl_d_content", 718), ("lbl_d_extra", 719), ("lbl_d_empty", 778),
            ("lbl_d_deleteall", 720), ("lbl_d_receiveall", 721), ("lbl_d_get", 16), ("lbl_d_delete", 722));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_receive_all.SetClickDelegate(_ => Data.SendReceiveEmails(EmailScope.All, 0));
        btn_delete_all.SetClickDelegate(_ =>
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(551), () => Data.SendDelEmails(EmailScope.All, 0), Text(63)));
        btn_info_delete.SetClickDelegate(_ => Data.SendDelEmails(EmailScope.One, curSelectEmailId));
        btn_info_get.SetClickDelegate(_ => Data.SendReceiveEmails(EmailScope.One, curSelectEmailId));
    }

    protected override void FirstOpen()
    {
        Data.addEmailDelegate += AddEmail;
        Data.updateEmailDelegate += UpdateEmail;
        Data.deleteEmailDelegate += DeleteEmail;
        BTimerMgr.Ins.AddTimerRepeat(_ => CountDown(), 1);
    }

    public override void UpdateWin() => RefreshEmailList();

    // ---- the list ---------------------------------------------------------------------------------------------

    void RefreshEmailList()
    {
        Choose(0);
        checkboxList.Clear();
        dicEmailId_View.Clear();
        spl_email_list.ClearItem();
        var mails = Data.GetEmailList();
        SortUtil.Sort(mails);
        foreach (var mail in mails) AddRow(mail);
        ShowRows(true);
    }

    Release_ComponentEmailView? AddRow(EmailVo mail)
    {
        if (spl_email_list.AddItem<Release_ComponentEmailView>() is not { } row) return null;
        row.emailVo = mail;
        row.cb_email.Follow(false);
        row.cb_email.SetGroup(checkboxList);
        row.cb_email.SetStateChange((_, chosen) => { if (chosen) Choose(row.emailVo.id); });
        row.UpdateInfo();
        dicEmailId_View.Add(mail.id, row);
        return row;
    }

    void ShowRows(bool fromTop)
    {
        spl_email_list.Reposition(fromTop, false);
        var none = dicEmailId_View.Values.All(static row => !row.ActiveSelf);
        go_empty.SetActive(none);
        lbl_d_empty.SetActive(!none && curSelectEmailId == 0);
        OfferAll();
    }

    void OfferAll()
    {
        var mails = Data.GetEmailList();
        btn_receive_all.SetEnable(mails.Exists(static mail => mail.messageVo.HasGifts));
        btn_delete_all.SetEnable(mails.Exists(static mail => !mail.messageVo.HasGifts));
    }

    /// <summary>A new mail stands first. Who has scrolled down goes on reading where he was.</summary>
    void AddEmail(long id)
    {
        if (!IsOpen || Data.GetEmail(id) is not { } mail || AddRow(mail) is not { } row) return;
        row.go!.SiblingIndex = 0;
        var (scrolled, height) = (spl_email_list.dragOffset, spl_email_list.uiGrid?.CellHeight ?? 0);
        ShowRows(scrolled.Length() <= height);
        if (scrolled.Length() > height) spl_email_list.dragOffset = scrolled with { Y = scrolled.Y - height };
    }

    void UpdateEmail(long id)
    {
        if (!IsOpen) return;
        dicEmailId_View.GetValueOrDefault(id)?.UpdateInfo();
        OfferAll();
        if (id == curSelectEmailId) ShowEmailInfo();
    }

    void DeleteEmail(long id)
    {
        if (!IsOpen) return;
        if (id == curSelectEmailId) Choose(0);
        if (!dicEmailId_View.Remove(id, out var row)) return;
        checkboxList.Remove(row.cb_email);
        spl_email_list.RemoveItem(row);
        ShowRows(false);
    }

    // ---- the chosen mail --------------------------------------------------------------------------------------

    /// <summary>0 for none.</summary>
    void Choose(long id)
    {
        curSelectEmailId = id;
        if (id == 0) go_info_read.SetActive(false);
        else ShowEmailInfo();
    }

    void ShowEmailInfo()
    {
        var mail = Data.GetEmail(curSelectEmailId)?.messageVo;
        lbl_d_empty.SetActive(mail == null);
        go_info_read.SetActive(mail != null);
        if (mail == null) return;
        if (mail.emailState == (int)EEmailState.notRead) Data.SendEmailChangeStat(mail.id);
        lbl_info_read_title.Text = mail.title;
        lbl_info_read_time.Text = GameUtil.GetReadDateString(mail.sendTime);
        lbl_info_read_content.Text = mail.content.Replace("\\n", "\n");
        spl_info_read_content.Reposition(true, false);
        ShowGifts(mail);
        lbl_limit_remind_expire.SetActive(mail.isTimeLimit == 1);
        CountDown();
    }

    void ShowGifts(Release_EmailMessageVo mail)
    {
        btn_info_get.SetActive(mail.HasGifts);
        go_info_read_item.SetActive(mail.adjunctContent != "");
        spl_info_read_item.ClearItem();
        foreach (var gift in mail.adjunctContent.Split(';'))
        {
            if (gift.Split('|') is not [var item, var count] || spl_info_read_item.AddItem<Release_ComponentItemView>() is not { } tile) continue;
            tile.ShowItem(GameUtil.IntParse(item), GameUtil.IntParse(count), 0.9f);
            tile.sp_already_bg.SetActive(!mail.HasGifts);
            tile.lbl_already_label.Text = Text(15);
        }
        spl_info_read_item.Reposition(true, false);
    }

    /// <summary>What is left of the time of a mail that won't stay; once it is over, the mail goes.</summary>
    void CountDown()
    {
        if (!IsOpen || curSelectEmailId == 0 || Data.GetEmail(curSelectEmailId)?.messageVo is not { isTimeLimit: 1 } mail) return;
        var left = mail.deadTime - TimeSystemMgr.g_Ins.ServerTime;
        if (left <= TimeSpan.Zero)
        {
            RefreshEmailList();
            return;
        }
        var time = GameUtil.GetHMSDateString(left);
        lbl_limit_remind_expire.Text = Text(3065, $"{mail.deadTime:yyyy.MM.dd  HH:mm:ss}", left.Days < 1 ? $"  {time}  " : $" {left.Days}{Text(6)} {time} ");
    }

    protected override void Destory()
    {
        checkboxList.Clear();
        dicEmailId_View.Clear();
        curSelectEmailId = 0;
    }
}
