using Engine;

namespace HotFix_Project;

/// <summary>
/// The logic's entry. The shell reaches it only by the names of its operations, whether it is the one built in or that of an update.
/// </summary>
public static class HotGameEnter
{
    static bool m_Init;

    public static void Awake()
    {
        Log.Info("======>       HotGameEnter Awake");
        Log.Enabled = AppSetting.v_LogEnabled;
    }

    public static void Start()
    {
        Log.Info("======>  HotGameEnter Start");
        m_Init = true;
    }

    public static void Update()
    {
        if (!m_Init) return;
    }

    public static void OnApplicationQuit()
    {
        Log.Info("======>  HotGameEnter OnApplicationQuit");
        m_Init = false;
    }

    public static void OnDestory() => m_Init = false;
}
