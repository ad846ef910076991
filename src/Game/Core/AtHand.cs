/// <summary>What nearly every class of the game asks for, by short names.</summary>
public static class AtHand
{
    /// <summary>A text of the table "language", with one to three arguments in the places "{0}" to "{2}".</summary>
    public static string Text(int id, params object?[] args) => Release_Language.GetTextByLanguageId(id, args);

    /// <summary>A row of the table whose rows are of that class.</summary>
    public static T? Row<T>(int id) where T : Release_BaseConfigVo => Release_ConfigManager.g_Ins.Get<T>(id);

    /// <summary>A screen, whether it is open or not; null before the game has begun.</summary>
    public static T? Screen<T>() where T : Release_BaseMediator => MediatorMgr.g_Ins.GetBaseMediator<T>();

    /// <summary>The lord who plays here; null before he has entered.</summary>
    public static Release_RoleMessageVo? Role => Release_RoleData.Ins?.curRoleMessageVo;
}
