using System.Numerics;

public sealed partial class MediatorMgr
{
    public const int POPUP_FONT_SIZE = 22;

    Func<bool> matters = static () => true;

    static Release_TipMediator? Tips => g_Ins.GetBaseMediator<Release_TipMediator>();

    // ---- floating tips ----------------------------------------------------------------------------------------

    public void OpenTipsMediator(int languageID) => OpenTipsMediator(Text(languageID));
    public void OpenTipsMediator(string str) => Tips?.EnqueueSysText(str, true, 0.5f, 3);
    public void OpenTipsMediator(string str, Vector2 position) => Tips?.EnqueueSysText(str, position.X, position.Y, false, 0, 2);

    public void OpenTipItemMediator(int itemId, int itemNum, float leftTime = 3, float intervalTime = 0.5f, float posX = 0, float posY = -200) =>
        Tips?.EnqueueItem(itemId, itemNum, leftTime, posX, posY, intervalTime);

    /// <summary>Lets gains float by, one after the other.</summary>
    public void OpenTipItemMediator(List<Release_ShowItemMessageVo> gains)
    {
        foreach (var gain in gains) OpenTipItemMediator(gain.itemId, gain.itemNum);
    }

    public void OpenTipItemMediator(int itemId, int itemNum, Vector2 position, float leftTime, float intervalTime) =>
        OpenTipItemMediator(itemId, itemNum, leftTime, intervalTime, position.X, position.Y);

    public void OpenTipSpriteMediator(string spriteName, Vector2 position, float leftTime, float intervalTime, float scale) =>
        Tips?.EnqueueSprite(spriteName, leftTime, position.X, position.Y, intervalTime, scale);

    public void ShowErrorTips(int errorID)
    {
        if (Row<Release_ErrorCodeConfigVo>(errorID)?.clientChinese is { Length: > 0 } text) OpenTipsMediator(text);
    }

    // ---- pop-ups ----------------------------------------------------------------------------------------------

    public void OpenSysPopMediatorOne(string content, Action? sure, string strSure) =>
        GetBaseMediator<Release_SysPopUpMediator>()?.OpenPupUp(new()
        {
            content = content, delegateSure = sure, strSure = strSure, fontSize = POPUP_FONT_SIZE,
        });

    public void OpenSysPopMediatorTwo(string content, Action? sure, Action? cancel, string strSure) =>
        GetBaseMediator<Release_SysPopUpMediator>()?.OpenPupUp(new()
        {
            isTwo = true, content = content, delegateSure = sure, delegateCanel = cancel, strSure = strSure, fontSize = POPUP_FONT_SIZE,
        });

    public void OpenPopHelpMediator(string content, Action? sure = null, string strSure = "", string strTitle = "") =>
        GetBaseMediator<Release_PopHelpMediator>()?.OpenPupUp(new() { content = content, delegateSure = sure, strSure = strSure, strTitle = strTitle });

    public void OpenPopInfoMediatorOne(string content, Action? sure, string strSure = "", string strTitle = "") =>
        GetBaseMediator<Release_PopInfoMediator>()?.OpenPupUp(new() { content = content, delegateSure = sure, strSure = strSure, strTitle = strTitle });

    /// <summary>Takes back whatever <paramref name="ask"/> asks, the way to what he lacks included, once it matters no more.</summary>
    public void AskWhile(Func<bool> matters, Action ask)
    {
        var before = this.matters;
        this.matters = matters;
        try { ask(); }
        finally { this.matters = before; }
    }

    public void OpenPopInfoMediatorTwo(string content, Action? sure, string strTitle) =>
        OpenPopInfoMediatorTwo(content, sure, null, Text(1), strTitle);

    public void OpenPopInfoMediatorTwo(string content, Action? sure, Action? cancel, string strSure, string strTitle, int fontSize = POPUP_FONT_SIZE,
        int consumeTipId = 0, bool isCloseCurWin = true, string strCancel = "") => GetBaseMediator<Release_PopInfoMediator>()?.OpenPupUp(new()
    {
        isTwo = true, content = content, delegateSure = sure, delegateCanel = cancel, strSure = strSure, strTitle = strTitle, fontSize = fontSize,
        consumeTipId = consumeTipId, isCloseCurWin = isCloseCurWin, strCancel = strCancel, matters = matters,
    });

    // ---- connecting -------------------------------------------------------------------------------------------

    public void OpenConnectMediator(string str) => GetBaseMediator<Release_ConnectMediator>()?.OpenVo(str);
    public void CloseConnectMediator() => GetBaseMediator<Release_ConnectMediator>()?.Close();
}
