/// <summary>Words that stay as they are while a window or a list item lives.</summary>
public static class Captions
{
    /// <summary>Texts of the table "language" for labels, by their bare names.</summary>
    public static void SetTexts(this Release_Panel panel, params ReadOnlySpan<(string Label, int Text)> texts)
    {
        foreach (var (label, text) in texts) panel.Com<Release_Label>(label).Text = Text(text);
    }
}
