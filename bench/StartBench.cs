sealed class StartBench : Bench
{
    public override IEnumerable<Figure> Run() { yield break; }
    public static int Child(string what) => 0;
}
