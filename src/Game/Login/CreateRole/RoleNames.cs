namespace Game.Login;

/// <summary>How long a lord's name may be, and names for those who have none in mind.</summary>
public static class RoleNames
{
    const int MostWidth = 12;

    /// <summary>How much of a name fits, a Chinese character being as wide as two others. Nothing is cut inside a character.</summary>
    public static int Fitting(string text)
    {
        var (width, at) = (0, 0);
        while (at < text.Length)
        {
            var length = char.IsSurrogatePair(text, at) ? 2 : 1;
            width += text[at] is >= '\u4E00' and <= '\u9FBB' ? 2 : length;
            if (width > MostWidth) break;
            at += length;
        }
        return at;
    }

    /// <summary>Keeps what is typed within that length.</summary>
    public static void Cut(BCInput input)
    {
        var (text, fits) = (input.Text, Fitting(input.Text));
        if (fits < text.Length) input.Text = text[..fits];
    }

    /// <summary>Puts a name together from the table's parts; leaves the input alone when there are none.</summary>
    public static void Draw(BCInput input, bool female = false)
    {
        var rows = Release_ConfigManager.g_Ins.GetList<Release_RandomNameConfigVo>() ?? [];
        if (Any(row => row.firstnameChinese) is { } first && Any(row => female ? row.femaleChinese : row.maleChinese) is { } given) input.Text = first + given;

        string? Any(Func<Release_RandomNameConfigVo, string> part)
        {
            var parts = rows.Select(part).Where(static text => text != "0").ToList();
            return parts.Count > 0 ? parts[RandomUtil.RandomInt(parts.Count)] : null;
        }
    }
}
