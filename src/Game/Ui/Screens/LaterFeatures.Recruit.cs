/// <summary>Questions that wait for recruiting.</summary>
public static partial class LaterFeatures
{
    public static void UpdateRecruit(Game.General.Release_RecruitGeneralInfoMessageVo? recruit) { }
    public static void NewGeneral(int generalType) { }
    public static void ShowNewGenerals() { }
    public static void OpenTavern() => MediatorMgr.g_Ins.OpenScreen("Release_RecruitMediator");
    public static bool TavernRedPoint => false;
}
