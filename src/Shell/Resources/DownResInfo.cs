using Engine;

namespace Game.ResCheck;

/// <summary>One line of a file list: name, MD5 and size.</summary>
public sealed class DownResInfo
{
    public readonly string v_FileName, v_FileMd5, v_FileContext;
    public readonly int v_FileSize;
    public int v_FileIndex;

    DownResInfo(string[] fields, string line)
    {
        v_FileName = fields[0].Replace('\\', '/');
        v_FileMd5 = fields[1];
        v_FileSize = int.TryParse(fields[2], out var size) ? size : 0;
        v_FileContext = line;
    }

    /// <summary>
    /// The entries of a list by name, in the list's order; the first of two equal names stays. A line that is cut short, or whose
    /// name leaves the resource folder, is logged and skipped.
    /// </summary>
    public static OrderedDictionary<string, DownResInfo> ReadList(string text)
    {
        var all = new OrderedDictionary<string, DownResInfo>();
        foreach (var line in text.Split('\n'))
        {
            if (line.Length <= 1) continue;
            var fields = line.Split('|');
            if (fields[0] == "") continue;
            if (fields.Length < 3 || !ResourceName.IsInside(fields[0]))
            {
                Log.Error("======> 资源列表无效行 " + line);
                continue;
            }
            var info = new DownResInfo(fields, line);
            if (!all.TryAdd(info.v_FileName, info)) Log.Error("======> 资源服务器 存在同名同路径资源" + info.v_FileName);
        }
        return all;
    }

    public static string WriteList(OrderedDictionary<string, DownResInfo> all) => string.Join('\n', all.Values.Select(i => i.v_FileContext));
}
