/// <summary>Follows the name of somebody from another server.</summary>
public static class ServerTag
{
    public static string Of(int server)
    {
        if (server == -1 || server == Role?.serverId) return "";
        const string colour = Release_Const.yellowTextColorStr;
        return Release_Const.GetColorString(Text(782, "[" + server), colour) + Release_Const.GetColorString("]", colour);
    }
}
