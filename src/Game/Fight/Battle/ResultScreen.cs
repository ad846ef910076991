namespace Game.Fight;

public enum eBattleResultType { Other = 0, AlienInvasionBattleResult = 1, CountryArenaBattleResult = 2, HolyBeastBattleResult = 3 }

/// <summary>Won or lost, and the way back into the world.</summary>
public sealed class Release_TownBattleResultMediator : Release_BaseMediator
{
    Release_Label lbl_name = null!, lbl_content = null!, lbl_sure = null!;
    Release_Button btn_sure = null!;
    Release_Sprite sp_result = null!;

    static string Text(int id) => Release_Language.GetTextByLanguageId(id);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        lbl_name.Text = Text(1611);
        lbl_sure.Text = Text(1);
        btn_sure.SetClickDelegate(_ =>
        {
            Close();
            BattleMgr.g_Ins.ExitBattle(BattleMgr.g_Ins.curSceneId);
        });
    }

    public void ShowResult(bool isWin, eBattleResultType type)
    {
        Open();
        lbl_content.Text = type switch
        {
            eBattleResultType.CountryArenaBattleResult => OfMode(9005, isWin),
            eBattleResultType.AlienInvasionBattleResult => OfMode(8805, isWin),
            _ => Text(isWin ? 506 : 507),
        };
        sp_result.SetActive(true);
        sp_result.SetSpriteName(isWin ? "word_zz_0007_01" : "word_zz_0006_01");
        SoundManager.g_Ins.sePlayer.PlaySE(isWin ? "ui_win" : "ui_lose");
    }

    /// <summary>The text of a mode: "won;lost".</summary>
    static string OfMode(int id, bool isWin)
    {
        if (CurConfigManager.g_Ins.GetCurCurConfigValue(id) is not { Length: > 0 } text) return "";
        if (text.Split(';') is [var won, var lost]) return isWin ? won : lost;
        Log.Error("配置数据错误： curconfig表, id = " + id);
        return "";
    }

    public void ShowExitWin()
    {
        Open();
        lbl_content.Text = Text(1675);
        sp_result.SetActive(false);
    }
}
