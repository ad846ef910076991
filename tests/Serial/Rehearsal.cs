using Gallery;

/// <summary>The game's own screens and layouts, with nobody on the other side.</summary>
public sealed class Rehearsal : IDisposable
{
    readonly Troupe _troupe;

    public Rehearsal()
    {
        Environment.CurrentDirectory = Checkout.Root;
        DataMgr.g_Ins.Clear(); // the troupe brings all models
        _troupe = new(Hall = new());
    }

    public Hall Hall { get; }

    public void Dispose()
    {
        _troupe.Dispose();
        Hall.Dispose();
    }
}
