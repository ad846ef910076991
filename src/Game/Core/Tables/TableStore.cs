using System.Text;

/// <summary>The rows of the configuration tables by row class and id. A program may have several stores: the client's is one, a server has its own.</summary>
public class TableStore(ACSVFilter filter)
{
    Dictionary<string, OrderedDictionary<int, Release_BaseConfigVo>>? dicNameDic;

    public TableStore() : this(ACSVFilter.Ins) { }

    /// <summary>Drops all tables and makes room for as many as are going to come.</summary>
    public void Init(int pCount) => dicNameDic = new(pCount);

    public void Reset() => dicNameDic?.Clear();

    /// <summary>Stores a table: a line for people, one of column names, one of their types, then a line for each row.</summary>
    /// <exception cref="TableException">The table cannot be used. The rows before the fault stay.</exception>
    public void Add(string name, byte[] content)
    {
        dicNameDic ??= new(filter.listConfig.Count);
        var rows = dicNameDic[name] = new(content.AsSpan().Count((byte)'\n'));
        var reader = new TableReader(name, content);
        if (!reader.Read() || !reader.Read()) throw new TableException(name, "没有列名");
        var names = reader.Names = reader.Cells();
        if (!reader.Read()) throw new TableException(name, "没有列类型");
        var types = reader.Cells();
        if (!reader.Read()) return;

        var columns = RowColumns.Of(filter.GetVo(name)?.GetType() ?? throw new TableException(name, "没有注册"));
        var places = FindPlaces(name, names, types, columns);
        do
        {
            var row = columns.Read(reader, places);
            try { row.Init(); }
            catch (Exception e) { throw reader.Error(-1, e.Message); } // whatever it is, an author can only mend the row
            if (!rows.TryAdd(row.id, row)) throw reader.Error(Array.IndexOf(names, nameof(row.id)), "重复");
        }
        while (reader.Read());
    }

    public void Add(string name, string content) => Add(name, Encoding.UTF8.GetBytes(content));

    /// <summary>The columns that the row class takes, each with the place of its field.</summary>
    static (int Cell, int Field)[] FindPlaces(string table, string[] names, string[] types, RowColumns columns)
    {
        var places = new List<(int, int)>(names.Length);
        for (var cell = 0; cell < names.Length; cell++)
        {
            var field = Array.FindIndex(columns.Fields, f => f.Name == names[cell]);
            if (field < 0) continue;
            if (cell >= types.Length) throw new TableException(table, $"列 {names[cell]} 没有类型");
            var isNumber = types[cell] is Release_ConfigManager.INT or Release_ConfigManager.LONG or Release_ConfigManager.FLOAT;
            var type = isNumber ? types[cell] : Release_ConfigManager.STRING;
            if (type != columns.Fields[field].Type) throw new TableException(table, $"列 {names[cell]} 的类型 {types[cell]} 不符");
            places.Add((cell, field));
        }
        return [.. places];
    }

    public T? Get<T>(int id) where T : Release_BaseConfigVo =>
        filter.dicType_Name.TryGetValue(typeof(T), out var name) ? (T?)Get(name, id) : null;

    public Release_BaseConfigVo? Get(string name, int id) => GetDic(name)?.GetValueOrDefault(id);

    /// <summary>A new list of all rows in the order of the table, free to be sorted and filtered.</summary>
    public List<T>? GetList<T>() where T : Release_BaseConfigVo =>
        filter.dicType_Name.TryGetValue(typeof(T), out var name) && GetDic(name) is { } rows ? [.. rows.Values.Cast<T>()] : null;

    public List<Release_BaseConfigVo>? GetList(string pKey) => GetDic(pKey)?.Values.ToList();

    public IReadOnlyDictionary<int, Release_BaseConfigVo>? GetDic(string name) => dicNameDic?.GetValueOrDefault(name);

    /// <summary>What the player is told about a result code of the server.</summary>
    public string GetErrorCodeDesc(int ret) => Get<Release_ErrorCodeConfigVo>(ret)?.clientChinese ?? ret + Release_ConfigManager.UN;
}
