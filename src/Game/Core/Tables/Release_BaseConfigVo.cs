/// <summary>A row of a configuration table. Every public field takes the column of its name.</summary>
public abstract class Release_BaseConfigVo
{
    public int id;

    /// <summary>Derives fields from the raw columns. Runs once, when all columns are set and before the row is stored.</summary>
    public virtual void Init() { }
}
