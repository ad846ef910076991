using System.Net.NetworkInformation;

public enum NetworkKind { None, Mobile, Local }

/// <summary>What the machine is connected through. A desktop counts as a local-area network; the kind can be set to try the others.</summary>
public static class Network
{
    static NetworkKind? s_set;

    public static NetworkKind Kind
    {
        get => s_set ?? (IsConnected ? NetworkKind.Local : NetworkKind.None);
        set => s_set = value;
    }

    static bool IsConnected => NetworkInterface.GetIsNetworkAvailable() || NetworkInterface.GetAllNetworkInterfaces().Length > 0;
}
