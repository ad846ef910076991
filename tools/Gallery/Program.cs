using Engine;
using Gallery;
using SkiaSharp;

// Without arguments a window opens that leads through the pages; "shots FOLDER [PAGE...]" writes a picture of each.
Log.Written += Log.ToConsole;
if (args is ["shots", var folder, .. var wanted])
{
    Directory.CreateDirectory(folder);
    using var hidden = Window.Headless();
    foreach (var page in Page.All())
    {
        if (wanted.Length > 0 && !wanted.Contains(page.Name, StringComparer.OrdinalIgnoreCase)) continue;
        using var hall = new Hall();
        hall.Open(page);
        hall.Hand.Wait(page.Best);
        using var picture = hall.Draw(hidden);
        using var file = File.Create(Path.Combine(folder, page.Name + ".png"));
        picture.Encode(SKEncodedImageFormat.Png, 90).SaveTo(file);
        Console.WriteLine(file.Name);
    }
    return Log.Errors > 0 ? 1 : 0;
}

Window opened;
try { opened = new Window("Gallery"); }
catch (InvalidOperationException e)
{
    Console.Error.WriteLine($"{e.Message}; \"shots FOLDER\" needs none");
    return 1;
}
using var window = opened;
using var shown = new Hall(window, menu: true);
shown.Open(Page.All().FirstOrDefault(p => args.Contains(p.Name, StringComparer.OrdinalIgnoreCase)) ?? Page.All().First());
shown.Run(window);
return 0;
