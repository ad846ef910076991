using System.Text;

namespace Layout;

static class Skeleton
{
    /// <summary>Writes a layout that has all nodes of a list, such as "(Button)btn_close", for an author to put in their places.</summary>
    public static int Write(string file, string[] names)
    {
        if (!file.EndsWith(".xml")) file = $"content/layouts/{file}.xml";
        if (File.Exists(file))
        {
            Console.Error.WriteLine($"{file} is there already");
            return 1;
        }
        var item = Path.GetFileName(file).StartsWith("c_");
        var text = new StringBuilder(item ? "<Item size=\"320 80\">\n" : "<Screen>\n  <Window title=\"\">\n    <Column gap=\"8\">\n");
        foreach (var name in names) text.Append(item ? "  " : "      ").Append(Tag(name)).Append('\n');
        text.Append(item ? "</Item>\n" : "    </Column>\n  </Window>\n</Screen>\n");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllText(file, text.ToString());
        Console.WriteLine(file);
        return 0;
    }

    static string Tag(string node)
    {
        var close = node.IndexOf(')');
        if (!node.StartsWith('(') || close < 0) return $"<Node name=\"{node}\"/>";
        var (tag, name) = (node[1..close], node[(close + 1)..]);
        return tag switch
        {
            "Button" => $"<Button name=\"{name}\" style=\"red\" text=\"{name}\"/>",
            "Label" => $"<Label name=\"{name}\" style=\"text\" sample=\"{name}\"/>",
            "Sprite" => $"<Sprite name=\"{name}\" sprite=\"ui_item_1\" size=\"80 80\"/>",
            "Texture" => $"<Texture name=\"{name}\" size=\"80 80\"/>",
            "Checkbox" => $"<Checkbox name=\"{name}\" style=\"check\"/>",
            "Input" => $"<Input name=\"{name}\" style=\"input\"/>",
            "ProgressBar" => $"<ProgressBar name=\"{name}\" style=\"bar\"/>",
            "ScrollPanel" => $"<ScrollPanel name=\"{name}\" size=\"100% 200\" cell=\"80 80\" columns=\"4\"/>",
            "Grid" or "Table" or "MultiWarp" => $"<{tag} name=\"{name}\" cell=\"80 80\"/>",
            _ => $"<{tag} name=\"{name}\"/>",
        };
    }
}
