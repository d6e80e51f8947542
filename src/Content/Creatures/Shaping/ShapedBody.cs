namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>The meshes of one body, all on the same bones.</summary>
/// <param name="Outline">The body turned inside out; its shader pushes it outwards.</param>
public sealed record ShapedBody(Mesh Skin, Mesh Outline, Mesh? Eyes);
