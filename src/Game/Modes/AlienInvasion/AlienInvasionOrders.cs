using Game.AlienInvasion;

public static partial class SortUtil
{
    /// <summary>What can be claimed first, what was claimed last.</summary>
    public static int CompareAlienInvasionConfigVo(Release_AlienInvasionDefenseAwardVo? a, Release_AlienInvasionDefenseAwardVo? b) => a == null || b == null
        ? First(a != null, b != null)
        : Chain(First(a.messageVo != null, b.messageVo != null), b.GeteAlienInvasionAwardState().CompareTo(a.GeteAlienInvasionAwardState()),
            First(a.configVo != null, b.configVo != null), (a.configVo?.sort ?? 0).CompareTo(b.configVo?.sort ?? 0));
}
