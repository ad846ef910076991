namespace Art;

/// <summary>Contact sheets that show what every painter can do; the game itself does not need them.</summary>
public static class Sheets
{
    static readonly Action<string>[] All =
    [
        Frames.Sheet, Icons.Sheet, KitScreens.Sheet, Faces.Sheet, FaceCast.Sheet, Puppet.Sheet,
        Landscape.Sheet, WorldMap.Sheet, City.Sheet, Buildings.Sheet, Battleground.Sheet, EffectSheets.Sheet,
    ];

    /// <summary>Paints every sheet into a folder.</summary>
    public static void Paint(string folder)
    {
        Directory.CreateDirectory(folder);
        Parallel.ForEach(All, sheet => sheet(folder));
    }
}
