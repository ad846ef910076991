/// <summary>The short way to the texts of the table "language", for all who show some.</summary>
public static class Texts
{
    /// <summary>Fills one to three arguments into the places "{0}" to "{2}".</summary>
    public static string Text(int id, params object?[] args) => Release_Language.GetTextByLanguageId(id, args);
}
