using System.Numerics;
using Engine.Assets;
using SkiaSharp;

namespace Engine;

/// <summary>A sprite that stands on its node and always faces the viewer: towers, small flags.</summary>
public sealed class Standee : Scenic
{
    AtlasSprite? _part;
    string _name = "";

    public string SpriteName { get => _name; set => (_name, _part) = (value, null); }

    /// <summary>The sprite's design units in one of the node's.</summary>
    public float Density { get; set; } = 55;

    /// <summary>In units of the node, with what air the sprite has above.</summary>
    public float Height => Sprite.Book.Find(_name).Size.Y / Density;

    protected internal override void Draw(Canvas canvas, Camera camera, in Matrix3x2 place)
    {
        _part ??= Sprite.Book.Find(_name);
        var (size, foot) = (_part.Size * (Node.LossyScale.Y * camera.Scale / Density), place.Translation);
        canvas.DrawSprite(_part, new SKRect(foot.X - size.X / 2, foot.Y - size.Y, foot.X + size.X / 2, foot.Y), (SKColor)Color);
    }
}
