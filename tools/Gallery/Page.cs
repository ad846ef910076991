using Engine;

namespace Gallery;

/// <summary>One subject: a small scene, and what a hand does in it to show that it works. A page takes part by existing.</summary>
public abstract class Page
{
    public string Name => GetType().Name;

    /// <summary>What the scene consists of, as a layout; code may add to it in <see cref="Open"/>.</summary>
    protected virtual string Layout => "<Screen/>";

    protected Hall Hall { get; private set; } = null!;
    protected Release_Panel Panel { get; private set; } = null!;
    protected Node Root => Panel.go!;

    internal void Build(Hall hall)
    {
        Hall = hall;
        Panel = BUILibUtil.Ins.CreatePanel(hall.Create($"{Name}.xml", Layout));
        Root.SetActive(true);
        Open();
    }

    protected virtual void Open() { }

    public virtual void Leave() => Root.Destroy();

    /// <summary>Seconds until there is most to see.</summary>
    public virtual float Best => 1;

    /// <summary>Works the scene by pointer and keys; what isn't as it should be is told to the hand.</summary>
    public virtual void Play(Hand hand) { }

    protected void Say(string text) => Panel.Com<Release_Label>("lbl_said").Text = text;
    protected string Said => Panel.Com<Release_Label>("lbl_said").Text;

    public static IEnumerable<Page> All() => typeof(Page).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Page)) && !type.IsAbstract)
        .OrderBy(static type => type.Name, StringComparer.Ordinal).Select(static type => (Page)Activator.CreateInstance(type)!);
}
