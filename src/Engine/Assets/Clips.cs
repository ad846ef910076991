using Engine.Assets;

namespace Engine;

/// <summary>A short film.</summary>
public sealed record VideoClip(string Name, Blob File);

/// <summary>A list of font families by preference.</summary>
public sealed record FontAsset(string Name, string[] Families);
