using System.Reflection;
using Engine;
using Game.Core;

/// <summary>What is registered of a screen: its layout, its fixed depth, where the layout lies and whether it goes without a mask layer.</summary>
public sealed record ScreenInfo(string Name, string Layout, int Depth, bool Shared, bool Bare)
{
    public static readonly ScreenInfo None = new("", "", 0, false, false);
    public static readonly IReadOnlyList<ScreenInfo> All =
        [.. Registrations.Read("screens.txt").Select(w => new ScreenInfo(w[0], w[1], int.Parse(w[2]), w.Contains("shared"), w.Contains("bare")))];
}

/// <summary>The lists beside this file: everything that is registered, by name and in order. A class registers by existing.</summary>
public static class Registrations
{
    public static IEnumerable<string[]> Read(string file)
    {
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(file)!);
        while (reader.ReadLine() is { } line)
            if (line is not ("" or ['#', ..])) yield return line.Split(' ');
    }

    public static IEnumerable<string> Models => Read("models.txt").Select(w => w[0]);
    public static IEnumerable<(string Name, string Layout)> Items => Read("items.txt").Select(w => (w[0], w[1]));
}

/// <summary>Makes all screens and models when the game starts and lets go of them when it restarts.</summary>
public sealed class MvcMgr : Singleton<MvcMgr>
{
    public void Init()
    {
        foreach (var info in ScreenInfo.All)
            if (TypeNames.Make<Release_BaseMediator>(info.Name) is { } screen)
            {
                screen.Info = info;
                MediatorMgr.g_Ins.AddBaseMediator(screen);
            }
        WindowLayoutMgr.g_Ins.Init();
        foreach (var name in Registrations.Models)
            if (TypeNames.Make<Release_BaseData>(name) is { } model) DataMgr.g_Ins.AddBaseData(model);
        foreach (var (name, layout) in Registrations.Items)
            if (TypeNames.Find(name) is { } type) ComponentManager.g_Ins.PreLoadComponentView(type, layout);
    }

    public void ClearAll()
    {
        MediatorMgr.g_Ins.Clear();
        DataMgr.g_Ins.Clear();
        ComponentManager.g_Ins.Destroy();
    }
}
