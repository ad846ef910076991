/// <summary>One question or message for a pop-up.</summary>
public sealed class Release_PopUpVo
{
    public bool isTwo;
    /// <summary>Empty texts show the usual ones.</summary>
    public string strTitle = "", content = "", strSure = "", strCancel = "";
    public int fontSize, consumeTipId;
    /// <summary>The confirm button ends the request; else it stays, to be asked again.</summary>
    public bool isCloseCurWin = true;
    public Action? delegateSure, delegateCanel;
    /// <summary>Once it is false nobody needs an answer any more.</summary>
    public Func<bool> matters = static () => true;
}

/// <summary>What the queued pop-ups share: requests wait until the one before them is answered.</summary>
public abstract class QueuedPopUp : Release_BaseMediator
{
    readonly Queue<Release_PopUpVo> queue = [];

    protected Release_PopUpVo vo { get; private set; } = new();

    public void OpenPupUp(Release_PopUpVo request)
    {
        if (isOpen)
        {
            queue.Enqueue(request);
            return;
        }
        vo = request;
        Open();
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => { if (isOpen && !vo.matters()) Process(); }, 0.2f);

    public void UpdateWin(Release_PopUpVo request)
    {
        vo = request;
        UpdateWin();
    }

    public void ClickSureDelegate(Release_Button? button)
    {
        vo.delegateSure?.Invoke();
        if (!isOpen) return; // the answer restarted the game or closed everything
        if (vo.isCloseCurWin) Process();
        else UpdateWin();
    }

    public void ClickCanelDelegate(Release_Button? button)
    {
        vo.delegateCanel?.Invoke();
        if (isOpen) Process();
    }

    /// <summary>The question with that title is the one that is shown.</summary>
    public bool Asks(string title) => isOpen && vo.strTitle == title;

    /// <summary>Takes back a question that has lost its sense. False when another one is shown, or none.</summary>
    public bool Withdraw(string title)
    {
        if (!Asks(title)) return false;
        Process();
        return true;
    }

    /// <summary>For a box that says "don't ask again today" under a question about spending.</summary>
    public void TipStateChange(Release_Checkbox checkbox, bool state)
    {
        if (vo.consumeTipId == MediatorMgr.BuildingSpeedUp) Release_LocalDataMgr.g_Ins.SetBuildingAddSpeedMute(state);
        else if (vo.consumeTipId == MediatorMgr.OtherSpending) Release_LocalDataMgr.g_Ins.SetOtherConsumeMute(state);
    }

    protected void Process()
    {
        while (queue.TryDequeue(out var next))
        {
            if (!next.matters()) continue;
            UpdateWin(next);
            return;
        }
        Close();
    }

    public override void DestoryWin()
    {
        queue.Clear();
        base.DestoryWin();
    }

    protected static string Or(string text, string usual) => text == "" ? usual : text;
}

public class Release_PopInfoMediator : QueuedPopUp
{
    protected Release_Button btn_sure = null!, btn_canel = null!, btn_ok = null!;
    Release_Label lbl_title = null!, lbl_content = null!, lbl_sure = null!, lbl_canel = null!, lbl_ok = null!;

    protected override void GetCom()
    {
        lbl_title = Com<Release_Label>("lbl_title");
        lbl_content = Com<Release_Label>("lbl_content");
        btn_sure = Com<Release_Button>("btn_sure");
        lbl_sure = Com<Release_Label>("lbl_sure");
        btn_canel = Com<Release_Button>("btn_canel");
        lbl_canel = Com<Release_Label>("lbl_canel");
        btn_ok = Com<Release_Button>("btn_ok");
        lbl_ok = Com<Release_Label>("lbl_ok");
    }

    protected override void Init()
    {
        base.Init();
        btn_sure.SetClickDelegate(ClickSureDelegate);
        btn_ok.SetClickDelegate(ClickSureDelegate);
        btn_canel.SetClickDelegate(ClickCanelDelegate);
    }

    public override void UpdateWin()
    {
        lbl_title.Text = Or(vo.strTitle, Release_Language.tip);
        lbl_content.SetActive(true);
        lbl_content.Text = vo.content;
        btn_sure.SetActive(vo.isTwo);
        btn_canel.SetActive(vo.isTwo);
        btn_ok.SetActive(!vo.isTwo);
        (vo.isTwo ? lbl_sure : lbl_ok).Text = Or(vo.strSure, Release_Language.sure);
        if (vo.isTwo) lbl_canel.Text = Or(vo.strCancel, Text(2));
    }
}

/// <summary>The same above everything else, for lost connections and the like.</summary>
public sealed class Release_SysPopUpMediator : Release_PopInfoMediator
{
    protected override void Init()
    {
        base.Init();
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_sure, btn_canel, btn_ok]) button.MuteClick();
    }
}

public sealed class Release_PopHelpMediator : QueuedPopUp
{
    Release_Label lbl_title = null!, lbl_content = null!, lbl_ok = null!;
    Release_ScrollPanel spl_content = null!;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_ok").SetClickDelegate(ClickSureDelegate);
    }

    public override void UpdateWin()
    {
        lbl_title.Text = Or(vo.strTitle, Release_Language.tip);
        lbl_content.Text = vo.content;
        lbl_ok.Text = Or(vo.strSure, Release_Language.sure);
        spl_content.Reposition(true, false);
    }
}

/// <summary>Somebody speaks: portrait, name, text, a button with an answer, and what it costs.</summary>
public sealed class Release_DialogPopUpMediator : Release_BaseMediator
{
    Release_Sprite sp_role_image = null!, sp_cost_icon = null!;
    Release_Label lbl_role_name = null!, lbl_content = null!, lbl_cost_num = null!, lbl_sure = null!;
    Release_ScrollPanel spl_content = null!;
    Release_GameObject go_cost = null!;
    Action? sureBtnClickDelegate;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_sure").SetClickDelegate(SureBtnClick);
        Com<Release_Button>("btn_cancel").SetClickDelegate(Close);
    }

    public void Show(string spriteName, string speakerName, string contentText, string sureText, Action? sureDelegate,
        string costSpriteName = "", string costNum = "")
    {
        Open();
        sureBtnClickDelegate = sureDelegate;
        if (!isInit) return;
        sp_role_image.SetSpriteName(spriteName);
        sp_role_image.Snap();
        lbl_role_name.Text = speakerName;
        lbl_content.Text = contentText;
        spl_content.Reposition(true, false);
        lbl_sure.Text = sureText;
        go_cost.SetActive(costSpriteName != "" && costNum != "");
        sp_cost_icon.SetSpriteName(costSpriteName);
        lbl_cost_num.Text = costNum;
    }

    public void SureBtnClick(Release_Button? button)
    {
        Close();
        sureBtnClickDelegate?.Invoke();
    }
}
