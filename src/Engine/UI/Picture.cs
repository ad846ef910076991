namespace Engine;

/// <summary>Any picture that is not part of an atlas: a background, a portrait, what another camera sees.</summary>
public sealed class Picture : Image
{
    public override void Snap() { }
}
