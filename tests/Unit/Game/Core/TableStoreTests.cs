using Xunit;

public sealed class TableStoreTests
{
    const string Header = "note\r\nid,nameChinese,,price,rate,time,unknown\r\nint,string,,int,float,long,int\r\n";

    public sealed class Goods : Release_BaseConfigVo
    {
        public string nameChinese = "";
        public int price;
        public float rate;
        public long time;
        public int twice;

        public override void Init()
        {
            twice = 2 * price;
            if (nameChinese.Contains('|')) nameChinese = nameChinese.Split('|')[price];
        }
    }

    readonly TableStore store = new(Filter());

    static ACSVFilter Filter()
    {
        var filter = new ACSVFilter();
        filter.Add<Goods>("goods");
        return filter;
    }

    [Fact]
    public void Rows_are_read_by_column_name_and_type_and_kept_in_order()
    {
        store.Add("goods", "\r\n" + Header + "\r\n7, 米 ,x,12,0.5,8589934592\r\n3,,,,-1,0,,,\r\n\r\n");

        var rows = store.GetList<Goods>()!;
        Assert.Equal([7, 3], rows.Select(r => r.id));
        Assert.Equal((" 米 ", 12, 0.5f, 8589934592, 24), (rows[0].nameChinese, rows[0].price, rows[0].rate, rows[0].time, rows[0].twice));
        Assert.Equal(("", 0), (rows[1].nameChinese, rows[1].price)); // an empty number counts as 0
        Assert.Same(rows[0], store.Get<Goods>(7));
        Assert.Null(store.Get<Goods>(8));
    }

    [Theory]
    [InlineData("1,a,,5,zero,0", "第5行 (id 1), 列 rate")]
    [InlineData("1,a,,5,0,", "第5行 (id 1), 列 time")]
    [InlineData("1,a,,5", "第5行 (id 1), 列 rate")]
    [InlineData("9,a,,5,0,0", "第5行 (id 9), 列 id")]
    [InlineData("1,a|b,,5,0,0", "第5行 (id 1):")]
    public void A_fault_names_table_row_and_column_and_keeps_the_rows_before_it(string row, string place)
    {
        var error = Assert.Throws<TableException>(() => store.Add("goods", Header + "9,b,,5,0,0\r\n" + row + "\r\n"));
        Assert.Contains("goods, " + place, error.Message);
        Assert.Equal(9, Assert.Single(store.GetList<Goods>()!).id);
    }

    [Fact]
    public void Lines_may_end_as_any_editor_ends_them()
    {
        store.Add("goods", (Header + "7,米,x,12,0.5,1,y\r\n\r\n3,,,,-1,0,").Replace("\r\n", "\n"));
        Assert.Equal([("米", 0.5f), ("", -1)], store.GetList<Goods>()!.Select(r => (r.nameChinese, r.rate)));
    }

    [Fact]
    public void A_table_needs_its_three_header_lines_but_no_rows()
    {
        store.Add("goods", Header);
        Assert.Empty(store.GetList<Goods>()!);
        Assert.Throws<TableException>(() => store.Add("goods", Header[..Header.IndexOf("int,")]));
        Assert.Throws<TableException>(() => store.Add("bads", Header + "1,a,,5,0,0"));
    }

    [Fact]
    public void Stores_are_independent()
    {
        var other = new TableStore(Filter());
        store.Add("goods", Header + "1,a,,5,0,0");
        other.Add("goods", Header + "1,a,,5,0,0");
        other.Reset();
        Assert.NotNull(store.Get<Goods>(1));
        Assert.Null(other.Get<Goods>(1));
    }
}
