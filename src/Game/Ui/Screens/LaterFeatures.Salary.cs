/// <summary>Questions that wait for offices and their pay.</summary>
public static partial class LaterFeatures
{
    public static bool ArmySalaryWaits => false;
    public static bool SalaryWaits => false;
}
