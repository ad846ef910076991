namespace Game.Login;

/// <summary>A face and a name for a new lord.</summary>
public sealed class Release_RoleCreateMediator : Release_BaseMediator
{
    const int Portraits = 5, FirstFemale = 4, MostWidth = 12;

    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<string> firstName = [], maleName = [], femaleName = [];
    BCInput input_name = null!;
    int sex, imageId;
    Node? bg_eff;

    protected override void GetCom()
    {
        for (var i = 1; i <= Portraits; i++) Com<Release_Checkbox>($"cb_role_0{i}").SetGroup(checkboxGroup);
        input_name = Com<BCInput>("input_name");
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        input_name.defaultText = Release_Language.GetTextByLanguageId(3068);
        input_name.SetChange(OnInputChange);
        foreach (var box in checkboxGroup) box.SetStateChange(RoleImageSelect);
        Com<Release_Button>("btn_random_name").SetClickDelegate(RandomName);
        var enter = Com<Release_Button>("btn_enter");
        enter.SetClickDelegate(EnterGame);
        bg_eff = Release_EffectManager.g_Ins.PlayUiEffect("xinshouyindao_xiaoyan", mRelease_Panel!.go, enter.GetWidget(), 0, true);
        for (var i = 1; i <= Portraits; i++)
            Release_EffectManager.g_Ins.PlayUiEffect("dl_xuanjue", Com<Release_GameObject>($"go_role_0{i}").Go, enter.GetWidget(), 0, true);
    }

    protected override void FirstOpen()
    {
        foreach (var names in (ReadOnlySpan<List<string>>)[firstName, maleName, femaleName]) names.Clear();
        sex = imageId = 0;
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_RandomNameConfigVo>() ?? [])
        {
            Add(firstName, row.firstnameChinese);
            Add(maleName, row.maleChinese);
            Add(femaleName, row.femaleChinese);
        }
        checkboxGroup[RandomUtil.RandomInt(Portraits)].IsChecked = true;
        RandomName(null);

        static void Add(List<string> names, string name) { if (name != "0") names.Add(name); }
    }

    public void RoleImageSelect(Release_Checkbox checkbox, bool state)
    {
        if (!state || checkboxGroup.IndexOf(checkbox) is not (>= 0 and var portrait)) return;
        imageId = portrait + 1;
        sex = imageId >= FirstFemale ? 1 : 0;
    }

    public void RandomName(Release_Button? source)
    {
        var given = sex != 0 ? femaleName : maleName;
        if (firstName.Count > 0 && given.Count > 0) input_name.Text = firstName[RandomUtil.RandomInt(firstName.Count)] + given[RandomUtil.RandomInt(given.Count)];
    }

    public void OnInputChange()
    {
        var (text, fits) = (input_name.Text, Fitting(input_name.Text));
        if (fits < text.Length) input_name.Text = text[..fits];
    }

    /// <summary>How much of a name fits, a Chinese character being as wide as two others. Nothing is cut inside a character.</summary>
    public static int Fitting(string text)
    {
        var (width, at) = (0, 0);
        while (at < text.Length)
        {
            var length = char.IsSurrogatePair(text, at) ? 2 : 1;
            width += text[at] is >= '\u4E00' and <= '\u9FBB' ? 2 : length;
            if (width > MostWidth) break;
            at += length;
        }
        return at;
    }

    void EnterGame(Release_Button source)
    {
        if (Release_RoleData.Ins.GetCurServer() is { } server)
            Release_RoleData.Ins.SendPlayerCreate(Release_LoginData.g_Ins.GetCurUser()?.userid ?? 0, server.serverId, imageId, input_name.Text, server.sortIndex, server.serverAreaId);
    }

    protected override void Destory()
    {
        foreach (var names in (ReadOnlySpan<List<string>>)[firstName, maleName, femaleName]) names.Clear();
        checkboxGroup.Clear();
        bg_eff = null;
        sex = imageId = 0;
    }
}
