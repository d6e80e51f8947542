namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// An additional mesh drawn in the same pose, such as an outline. It casts no shadow, and values of the renderer's material override its
/// own. A skinned pass needs the bones of the main mesh in the same order.
/// </summary>
public sealed record RenderPass(Mesh Mesh, Material Material);
