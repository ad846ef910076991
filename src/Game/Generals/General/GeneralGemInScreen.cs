using Game.Gem;

namespace Game.General;

/// <summary>Which gem the general gets.</summary>
public sealed class Release_GeneralGemInMediator : Release_BaseMediator
{
    readonly List<Release_Checkbox> gemCheckboxGroup = [];
    readonly Dictionary<int, Release_ComponentGemView> dicGemId_View = [];

    Release_ScrollPanel spl_general_gem = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("lbl_d_title").Text = Text(738);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    protected override void FirstOpen()
    {
        dicGemId_View.Clear();
        spl_general_gem.ClearItem();
        Release_GemData.Ins.updateGemDelegate += UpdateGemInfo;
        foreach (var gem in Release_GemData.Ins.GetGemList())
        {
            if (spl_general_gem.AddItem<Release_ComponentGemView>() is not { } view) continue;
            view.gemVo = gem;
            view.UpdateInfo();
            view.cb_gem.SetGroup(gemCheckboxGroup);
            view.cb_gem.SetStateChange((_, chosen) => { if (chosen) Choose(gem.id); });
            dicGemId_View.Add(gem.id, view);
        }
        spl_general_gem.Reposition(true, false);
    }

    public override void UpdateWin()
    {
        foreach (var view in dicGemId_View.Values) view.cb_gem.SetValue(false);
        ShowOwned();
    }

    /// <summary>The list begins where there is something to choose.</summary>
    void ShowOwned()
    {
        spl_general_gem.dragOffset = default;
        if (dicGemId_View.Values.FirstOrDefault(static view => view.gemVo?.Count > 0) is not { } owned || spl_general_gem.uiScrollView is not { } list) return;
        spl_general_gem.dragOffset = new(0, owned.go!.LocalPosition.Y - dicGemId_View.Values.First().go!.LocalPosition.Y);
        list.Move(list.Overshoot());
    }

    public void UpdateGemInfo(int gemId)
    {
        if (isInit) dicGemId_View.GetValueOrDefault(gemId)?.UpdateInfo();
    }

    void Choose(int gemId)
    {
        Screen<Release_GeneralInfoMediator>()?.GemIn(gemId);
        Close();
    }

    protected override void Destory()
    {
        gemCheckboxGroup.Clear();
        dicGemId_View.Clear();
    }
}
