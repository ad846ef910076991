namespace Engine.Assets;

/// <summary>A named picture on a page of an atlas.</summary>
public sealed class AtlasSprite : ImagePart
{
    public required string Name { get; init; }
    public int PageIndex { get; init; }
    public Atlas Atlas { get; internal set; } = null!;

    public override LazyImage Image => Atlas.Page(PageIndex);
}
