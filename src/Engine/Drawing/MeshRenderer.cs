/*
 * Submits the mesh and then its additional passes to the draw list, all at the object's world
 * transform.
 */
namespace MorvaneWorld.Engine.Drawing;

/// <summary>Draws a rigid mesh at the pose of its object.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => Mesh?.Bounds.Transform(Transform.World) ?? Bounds.Empty;

    protected internal override void Draw(DrawList list)
    {
        // Without a usable mesh the passes are not drawn either, and the bounds are empty.
        if (Mesh is not { IsDestroyed: false } mesh)
            return;
        list.Draw(mesh, SharedMaterial, Transform.World, Object.Layer, CastsShadow, ReceivesShadow);
        foreach (var pass in Passes)
            list.Draw(pass.Mesh, pass.Material, Transform.World, Object.Layer, castsShadow: false, receivesShadow: false, SharedMaterial);
    }
}
