namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// A further mesh that a renderer draws in the same pose, such as an outline. It casts no shadow, and the values of the
/// renderer's material override those of its own. A skinned pass has the bones of the main mesh, in the same order.
/// </summary>
public sealed record RenderPass(Mesh Mesh, Material Material);
