namespace Engine;

/// <summary>A picture from an atlas, by name.</summary>
public sealed class Sprite : Image
{
    string _name = "";
    ImagePart? _part = null;

    public string SpriteName { get => _name; set => Set(ref _name, value ?? ""); }

    public override ImagePart? Part => _part;
}
