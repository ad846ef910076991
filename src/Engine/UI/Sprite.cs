using Engine.Assets;

namespace Engine;

/// <summary>A picture from an atlas, by name.</summary>
public sealed class Sprite : Image
{
    string _name = "";
    Atlas? _atlas;
    AtlasSprite? _part;

    /// <summary>Where names are looked up that the sprite's own atlas, if any, doesn't have.</summary>
    public static SpriteBook Book { get; set; } = new();

    public string SpriteName { get => _name; set => Find(_atlas, value ?? ""); }
    public Atlas? Atlas { get => _atlas; set => Find(value, _name); }

    public override ImagePart? Part => _name == "" ? null : _part ??= _atlas?.Find(_name) ?? Book.Find(_name);

    void Find(Atlas? atlas, string name)
    {
        if (_name == name && _atlas == atlas) return;
        (_atlas, _name, _part) = (atlas, name, null);
        Changed();
    }
}
