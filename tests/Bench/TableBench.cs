using System.Text;
using Sylvan.Data.Csv;

/// <summary>The price of reading the configuration tables at the start.</summary>
sealed class TableBench : Bench
{
    const int Rows = 300;

    public override IEnumerable<Figure> Run()
    {
        var tables = ACSVFilter.Ins.listConfig.ConvertAll(name => (Name: name, Bytes: Encoding.UTF8.GetBytes(Fill(name))));
        var store = new TableStore();
        var letters = 0;

        void Ours()
        {
            store.Init(tables.Count);
            foreach (var (name, bytes) in tables) store.Add(name, bytes);
        }
        void Theirs()
        {
            foreach (var (_, bytes) in tables)
            {
                using var text = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
                using var reader = CsvDataReader.Create(text, new CsvDataReaderOptions { HasHeaders = false });
                while (reader.Read())
                    for (var i = 0; i < reader.RowFieldCount; i++) letters += reader.GetString(i).Length;
            }
        }

        yield return new($"loading {tables.Count} tables of {Rows} rows, against Sylvan.Data.Csv reading strings", Ratio(Ours, Theirs), 2);
    }

    /// <summary>The table's own rows over and over under new ids, or made-up ones where it has none yet.</summary>
    static string Fill(string name)
    {
        var lines = File.ReadAllText(Path.Combine("content", "tables", name + ".csv")).Split("\r\n", StringSplitOptions.RemoveEmptyEntries);
        if (lines.Length == 3) lines = [.. lines, string.Join(',', lines[2].Split(',').Select(type => type == "float" ? "0.5" : "1"))];
        var text = new StringBuilder().AppendJoin("\r\n", lines.Take(3));
        for (var id = 1; id <= Rows; id++)
        {
            var row = lines[3 + id % (lines.Length - 3)];
            text.Append("\r\n").Append(id).Append(row.AsSpan(row.IndexOf(',')));
        }
        return text.ToString();
    }
}
