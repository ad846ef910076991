/// <summary>Base of the process-wide managers. The instance is made on first use and outlives a restart of the game.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static readonly T g_Ins = new();
}
