/// <summary>Each gives a node's component, and adds it first where there is none.</summary>
public static partial class GameUtil
{
    public static ButtonEvent AddButtonEventComponet(Node go) => go.GetOrAddComponent<ButtonEvent>();
    public static Button AddUIButtonComponet(Node go) => go.GetOrAddComponent<Button>();
    public static AudioSource AddAudioSource(Node go) => go.GetOrAddComponent<AudioSource>();
    public static Grid AddUIGrid(Node go) => go.GetOrAddComponent<Grid>();
    public static Table AddUITable(Node go) => go.GetOrAddComponent<Table>();

    /// <summary>Adds nothing.</summary>
    public static Sprite? GetUISpriteComponet(Node go) => go.GetComponent<Sprite>();
}
