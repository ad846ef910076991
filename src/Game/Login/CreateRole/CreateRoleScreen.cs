namespace Game.Login;

/// <summary>A face and a name for a new lord.</summary>
public sealed class Release_RoleCreateMediator : Release_BaseMediator
{
    const int Portraits = 5, FirstFemale = 4;

    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<Release_GameObject> go_roles = [];
    BCInput input_name = null!;
    int sex, imageId;
    string drawn = "";
    Node? bg_eff;

    /// <summary>Fetches the large pictures while the player still reads, so that the stage stands when it opens.</summary>
    public static void FetchPictures()
    {
        Picture.Open?.Invoke("bg/stage")?.Image.Load();
        for (var i = 1; i <= Portraits; i++) Sprite.Book.Find("pic_rwyh_0001_0" + i).Image.Load();
    }

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        for (var i = 1; i <= Portraits; i++) Com<Release_Checkbox>($"cb_role_0{i}").SetGroup(checkboxGroup);
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        input_name.defaultText = Text(3068);
        input_name.SetChange(() => RoleNames.Cut(input_name));
        foreach (var box in checkboxGroup) box.SetStateChange(RoleImageSelect);
        Com<Release_Button>("btn_random_name").SetClickDelegate(RandomName, repeats: true);
        var enter = Com<Release_Button>("btn_enter");
        enter.SetClickDelegate(EnterGame);
        bg_eff = Release_EffectManager.g_Ins.PlayUiEffect("xinshouyindao_xiaoyan", Com<Release_GameObject>("go_smoke").Go, enter.GetWidget(), 0, true);
        for (var i = 1; i <= Portraits; i++)
        {
            var frame = Com<Release_GameObject>($"go_role_0{i}");
            Release_EffectManager.g_Ins.PlayUiEffect("dl_xuanjue", frame.Go, enter.GetWidget(), 0, true);
            frame.SetActive(false);
            go_roles.Add(frame);
        }
    }

    protected override void FirstOpen()
    {
        sex = imageId = 0;
        checkboxGroup[RandomUtil.RandomInt(Portraits)].IsChecked = true;
        RandomName(null);
    }

    public void RoleImageSelect(Release_Checkbox checkbox, bool state)
    {
        if (!state || checkboxGroup.IndexOf(checkbox) is not (>= 0 and var portrait)) return;
        imageId = portrait + 1;
        for (var i = 0; i < go_roles.Count; i++) go_roles[i].SetActive(i == portrait);
        var before = sex;
        sex = imageId >= FirstFemale ? 1 : 0;
        if (sex != before) RedrawName();
    }

    public void RandomName(Release_Button? source)
    {
        RoleNames.Draw(input_name, sex != 0);
        drawn = input_name.Text;
    }

    /// <summary>Somebody has this name, or it doesn't suit the face. One that the player thought of himself is his to change.</summary>
    public void RedrawName()
    {
        if (input_name.Text == drawn) RandomName(null);
    }

    void EnterGame(Release_Button source)
    {
        if (Release_RoleData.Ins.GetCurServer() is not { } server) return;
        var user = Release_LoginData.g_Ins.GetCurUser()?.userid ?? 0;
        Release_RoleData.Ins.SendPlayerCreate(user, server.serverId, imageId, input_name.Text, server.sortIndex, server.serverAreaId);
    }

    protected override void Destory()
    {
        checkboxGroup.Clear();
        go_roles.Clear();
        bg_eff = null;
        sex = imageId = 0;
    }
}
