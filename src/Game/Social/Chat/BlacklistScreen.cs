namespace Game.Chat;

/// <summary>Whose lines the player doesn't want to read.</summary>
public sealed class Release_ChatBlacklistMediator : Release_BaseMediator
{
    Release_ScrollPanel spl_blacklist = null!;
    Release_Label lbl_blacklist_count = null!, lbl_empty = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("title").Text = Text(1538);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public void ShowBlacklist() => Open();

    public override void UpdateWin()
    {
        var entries = Release_ChatData.Ins.GetBlacklistList();
        spl_blacklist.ClearItem();
        foreach (var entry in entries) spl_blacklist.AddItem<Release_ComponentChatBlacklistView>()?.Show(entry);
        spl_blacklist.Reposition(true, false);
        lbl_blacklist_count.Text = $"{entries.Count}/{CurConfigManager.g_Ins.MaxBlacklistCount}";
        lbl_empty.SetActive(entries.Count == 0);
    }
}

public sealed class Release_ComponentChatBlacklistView : Release_BaseComponentView
{
    Release_Sprite sp_role_online = null!;
    Release_Label lbl_role_name = null!;
    Release_Button btn_delete = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Com<Release_Label>("label_delete").Text = Text(722);
    }

    public void Show(Release_BlacklistMessageVo entry)
    {
        sp_role_online.SetActive(entry.isOline);
        lbl_role_name.Text = Release_Language.GetEPlayerCampDesc((ENationCamp)entry.blackRoleCamp) + "·" + entry.blackRoleName;
        btn_delete.SetClickDelegate(_ => Release_ChatData.Ins.SendBlackListDel(entry.id));
    }
}

public sealed class Release_BlackListsGetReceive : Release_BaseReceive<Release_BlackListsGetMessageVo>
{
    protected override void ProcessDataSuccess(Release_BlackListsGetMessageVo vo)
    {
        Release_ChatData.Ins.UpdateBlacklist(vo.blacklists);
        Screen<Release_ChatBlacklistMediator>()?.ShowBlacklist();
    }
}

public sealed class Release_BlackListAddReceive : Release_BaseReceive<Release_BlackListAddMessageVo>
{
    protected override void ProcessDataSuccess(Release_BlackListAddMessageVo vo) => Release_ChatData.Ins.UpdateBlacklist(vo.blacklist);
}

public sealed class BBlackListDelReceive : Release_BaseReceive<Release_BlackListDelMessageVo>
{
    protected override void ProcessDataSuccess(Release_BlackListDelMessageVo vo)
    {
        Release_ChatData.Ins.UpdateBlacklist(vo.blacklist);
        Screen<Release_ChatBlacklistMediator>()?.ShowBlacklist();
    }
}
