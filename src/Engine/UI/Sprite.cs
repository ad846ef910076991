namespace Engine;

/// <summary>A picture from an atlas, by name.</summary>
public sealed class Sprite : Image
{
    string _name = "";

    public string SpriteName { get => _name; set => Set(ref _name, value ?? ""); }

    public override void Snap() { }
}
