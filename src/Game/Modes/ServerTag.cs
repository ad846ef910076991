using Game.Login;

/// <summary>Follows the name of somebody from another server.</summary>
public static class ServerTag
{
    public static string Of(int server) => server == -1 || server == Release_RoleData.Ins.curRoleMessageVo?.serverId
        ? "" : Release_Const.GetColorString(Text(782, "[" + server), Release_Const.yellowTextColorStr) + Release_Const.GetColorString("]", Release_Const.yellowTextColorStr);
}
