namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>The meshes of a body. They share the same bones.</summary>
/// <param name="Outline">The body with reversed triangles. Its shader moves them outwards.</param>
public sealed record ShapedBody(Mesh Skin, Mesh Outline, Mesh? Eyes);
