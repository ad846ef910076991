namespace Engine;

/// <summary>Any picture that is not part of an atlas: a background, a portrait, what another camera sees.</summary>
public sealed class Picture : Image
{
    string _source = "";
    ImagePart? _part;

    /// <summary>The name it was taken from, if it has one.</summary>
    public string Source { get => _source; set => Set(ref _source, value ?? ""); }

    public void Show(ImagePart? part) => Set(ref _part, part);

    public override ImagePart? Part => _part;
}
