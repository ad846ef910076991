using Engine.Assets;

namespace Engine;

/// <summary>A picture from an atlas, by name.</summary>
public sealed class Sprite : Image
{
    string _name = "";
    AtlasSprite? _part;

    /// <summary>Where names are looked up.</summary>
    public static SpriteBook Book { get; set; } = new();

    public string SpriteName
    {
        get => _name;
        set
        {
            if (_name == (value ??= "")) return;
            (_name, _part) = (value, null);
            Changed();
        }
    }

    public override ImagePart? Part => _name == "" ? null : _part ??= Book.Find(_name);
}
