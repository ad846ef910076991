using Engine.Assets;

namespace Engine;

/// <summary>A short film.</summary>
public sealed record VideoClip(string Name, Blob File);

/// <summary>A name under which texts ask for a face, and the face of <see cref="Fonts"/> that it means.</summary>
public sealed record FontAsset(string Name, string Face);
