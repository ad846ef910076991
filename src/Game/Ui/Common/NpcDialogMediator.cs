/// <summary>One line of a conversation, spoken by a character or, with role 0, by the narrator.</summary>
public sealed record NpcDialog(int roleId, string dialogContent);

/// <summary>
/// A conversation with a character, whose model stands beside the words and can be turned. Whoever opens it puts the model before the
/// preview's camera, and rewards into the list.
/// </summary>
public sealed class NpcDialogMediator : Release_BaseMediator
{
    const int Depth = 207, Narrator = 634;

    Release_GameObject go_dialog = null!, go_reward = null!;
    Release_Button btn_touch = null!, btn_continue = null!;
    Release_Texture tx_role_image = null!;
    Release_Label lbl_role_name = null!, lbl_dialog_content = null!;
    int currentDialogIndex;

    public readonly List<NpcDialog> dialogList = [];
    public Release_ScrollPanel rewardPanel = null!;

    protected override void LoadWin() => LoadWinPrefab("p_npc_dialog");

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetFix(Depth);
        SetMaskActive(false);
        Release_DisplayManager.g_Ins.AddTouchEvent(btn_touch);
        Release_DisplayManager.g_Ins.renderTextureChangeDelegate += UpdateRenderTexture;
        UpdateRenderTexture();
        btn_continue.SetClickDelegate(ContinueBtnClick);
    }

    public override void UpdateWin() => ShowDialog();

    public void SetNpcDialog(NpcDialog dialog)
    {
        dialogList.Clear();
        dialogList.Add(dialog);
        currentDialogIndex = 0;
        ShowDialog();
    }

    public void ShowDialog()
    {
        if (!isInit || currentDialogIndex >= dialogList.Count) return;
        go_dialog.SetActive(true);
        go_reward.SetActive(false);
        var (speaker, words) = dialogList[currentDialogIndex];
        if (speaker == 0) lbl_role_name.Text = Text(Narrator);
        lbl_dialog_content.Text = words;
    }

    public void ShowReward()
    {
        go_reward.SetActive(true);
        go_dialog.SetActive(false);
    }

    public void ContinueBtnClick(Release_Button? button)
    {
        if (++currentDialogIndex < dialogList.Count)
        {
            ShowDialog();
            return;
        }
        currentDialogIndex = 0;
        go_dialog.SetActive(false);
        Close();
    }

    public void UpdateRenderTexture() =>
        tx_role_image.uiTexture.Show(Release_DisplayManager.g_Ins.renderTexture is { } picture ? new ImagePart(picture) : null);

    protected override void Destory()
    {
        Release_DisplayManager.g_Ins.renderTextureChangeDelegate -= UpdateRenderTexture;
        dialogList.Clear();
        currentDialogIndex = 0;
    }
}
