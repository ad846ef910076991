/// <summary>What a row class takes from its table. The compiler writes one for each row class.</summary>
public abstract class RowColumns
{
    /// <summary>The names of the fields and the column types that fit them.</summary>
    public abstract (string Name, string Type)[] Fields { get; }

    /// <summary>Makes a row of the current line. The places name each cell to read and its field in <see cref="Fields"/>.</summary>
    public abstract Release_BaseConfigVo Read(TableReader cells, ReadOnlySpan<(int Cell, int Field)> places);

    public static RowColumns Of(Type rowClass)
    {
        var name = rowClass.Name;
        for (var outer = rowClass.DeclaringType; outer != null; outer = outer.DeclaringType) name = outer.Name + "_" + name;
        if (rowClass.Namespace != null) name = rowClass.Namespace + "." + name;
        return (RowColumns)Activator.CreateInstance(rowClass.Assembly.GetType(name + "_Columns", true)!)!;
    }
}
