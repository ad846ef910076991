/// <summary>What the engine adds to the cost of drawing, and what it saves.</summary>
sealed class CanvasBench : Bench
{
    public override IEnumerable<Figure> Run()
    {
        using var scene = new BusyScene();
        yield return new("busy scene, 20 labels changing, against the same Skia calls", Ratio(() => scene.Frame(20), () => scene.Direct(20)), 1.3);
        yield return new("busy scene, everything drawn anew, against the same Skia calls", Ratio(scene.Whole, () => scene.Direct(20)), 1.3);
        yield return new("busy scene, nothing changing, against 20 labels", Ratio(() => scene.Frame(0), () => scene.Frame(20)), 0.1);
        yield return new("busy scene, one label changing, against 20 labels", Ratio(() => scene.Frame(1, keep: true), () => scene.Frame(20, keep: true)), 0.3);
        yield return new("memory allocated by a steady frame with a moving sprite", Allocated(scene.Step), 0, "bytes");
    }

    static long Allocated(Action frame)
    {
        for (var i = 0; i < 40; i++) frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++) frame();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 10;
    }
}
