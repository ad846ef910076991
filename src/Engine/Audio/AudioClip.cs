using Engine.Assets;

namespace Engine;

/// <summary>A sound that came as a file.</summary>
public sealed record AudioClip(string Name, Blob File);
