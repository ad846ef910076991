/// <summary>A cell of the battlefield. (0, 0) stands for no cell.</summary>
public readonly record struct PosPoint(int x, int y)
{
    public static readonly PosPoint Zero;

    public override string ToString() => $"({x} ,{y})";
}
