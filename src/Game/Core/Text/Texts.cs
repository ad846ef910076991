/// <summary>The short way to the texts of the table "language", for all who show some.</summary>
public static class Texts
{
    /// <summary>Fills one to three arguments into the places "{0}" to "{2}".</summary>
    public static string Text(int id, params object?[] args) => Release_Language.GetTextByLanguageId(id, args);

    /// <summary>Gives labels the texts that they always show.</summary>
    public static void Caption(this Release_Panel panel, params ReadOnlySpan<(string Label, int Text)> captions)
    {
        foreach (var (label, text) in captions) panel.Com<Release_Label>(label).Text = Text(text);
    }
}
