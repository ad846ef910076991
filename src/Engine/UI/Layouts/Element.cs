using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Engine;

/// <summary>A tag of a layout file, with the place it was read from.</summary>
public sealed class Element(string tag, string file, int line)
{
    public string Tag { get; } = tag;
    public Dictionary<string, string> Attributes { get; } = [];
    public List<Element> Children { get; } = [];

    public string? this[string attribute] => Attributes.GetValueOrDefault(attribute);

    /// <summary>The attribute, which is then known to be of use.</summary>
    internal string? Take(string attribute) => Attributes.Remove(attribute, out var value) ? value : null;

    internal bool Flag(string attribute) => Take(attribute) == "true";
    internal float Number(string attribute, float otherwise = 0) => Take(attribute) is { } text ? Numbers(attribute, text, 1)[0] : otherwise;

    /// <summary>Two numbers; a single one counts for both.</summary>
    internal Vector2 Pair(string attribute, Vector2 otherwise = default)
    {
        if (Take(attribute) is not { } text) return otherwise;
        var numbers = Numbers(attribute, text, 2);
        return new(numbers[0], numbers[1]);
    }

    /// <summary>One of the names of an enumeration, letter case and hyphens aside.</summary>
    internal T Choice<T>(string attribute, T otherwise) where T : struct, Enum
    {
        if (Take(attribute) is not { } text) return otherwise;
        if (Enum.TryParse<T>(text.Replace(" ", ""), true, out var choice) && Enum.IsDefined(choice)) return choice;
        Report($"{attribute}=\"{text}\" is none of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");
        return otherwise;
    }

    internal Color Paint(string attribute, Color otherwise) => Take(attribute) is { } text ? Paint(attribute, text, otherwise) : otherwise;

    internal Color Paint(string attribute, string text, Color otherwise = default)
    {
        if (Color.TryParse(text, out var color)) return color;
        Report($"{attribute}: \"{text}\" is no colour");
        return otherwise;
    }

    /// <summary>So many numbers of a text; the last one counts for those that are missing.</summary>
    internal float[] Numbers(string attribute, string text, int count)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
        {
            var sound = parts.Length > 0 && float.TryParse(parts[Math.Min(i, parts.Length - 1)], CultureInfo.InvariantCulture, out numbers[i]);
            if (sound && float.IsFinite(numbers[i])) continue;
            Report($"{attribute}=\"{text}\" is no number");
            return new float[count];
        }
        return numbers;
    }

    public void Report(string fault) => Log.Error($"{file}:{line}: {fault}");

    /// <summary>The same tag without attributes and children, to be filled anew.</summary>
    public Element Blank(string? tag = null) => new(tag ?? Tag, file, line);

    /// <summary>Reads a file as far as it is sound; one error line names the place where it isn't.</summary>
    public static Element? Read(string file, TextReader text)
    {
        Element? root = null;
        var open = new Stack<Element>();
        var settings = new XmlReaderSettings { IgnoreComments = true, IgnoreWhitespace = true, DtdProcessing = DtdProcessing.Prohibit };
        using var reader = XmlReader.Create(text, settings);
        try
        {
            while (reader.Read())
            {
                if (reader.NodeType == XmlNodeType.EndElement) open.Pop();
                if (reader.NodeType != XmlNodeType.Element) continue;
                var element = new Element(reader.Name, file, ((IXmlLineInfo)reader).LineNumber);
                var empty = reader.IsEmptyElement;
                while (reader.MoveToNextAttribute()) element.Attributes[reader.Name] = reader.Value;
                if (open.TryPeek(out var parent)) parent.Children.Add(element);
                else root = element;
                if (!empty) open.Push(element);
            }
        }
        catch (XmlException e)
        {
            Log.Error($"{file}:{e.LineNumber}: {e.Message}");
        }
        return root;
    }

    public override string ToString() => $"<{Tag}> at {file}:{line}";
}
