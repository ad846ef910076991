/// <summary>Questions that wait for seals.</summary>
public static partial class LaterFeatures
{
    public static void UpdateSeals(List<Game.GrainPrinting.Release_GrainPrintingMessageVo> seals) { }
    /// <summary>0 is about the seals themselves, 1 about the wheels that hold them.</summary>
    public static bool SealRedPoint(int type) => false;
    public static (bool Common, bool Advanced) AppraisalRedPoints => default;
    public static void OpenSynthesis(int fragment) => MediatorMgr.g_Ins.OpenScreen("Release_GrainPrintLevyASynthesisMediator");
    public static void StonesChanged() { }
}
