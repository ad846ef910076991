using Art;
using Engine;

namespace Theatre;

/// <summary>Makes what moves known to the loader of assets. The program calls it once, before anything is loaded.</summary>
public static class Playbill
{
    public static void Announce()
    {
        AssetKinds.Add(".effect", static (name, file) =>
        {
            var node = new Node(name);
            node.AddComponent(new EffectView { EffectName = name });
            return node;
        }, onMainThread: true);
        Task.Run(static () => Effects.Prepare("")); // paints what all effects are made of, so that the first one isn't late
    }
}
