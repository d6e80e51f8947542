using System.Numerics;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Shows many copies of one mesh at once: grass, trees, stones. Their places are relative to its object.</summary>
public class InstancedRenderer : Renderer
{
    private Matrix4x4[] places = [];
    private Bounds local = Bounds.Empty;

    public Mesh? Mesh { get; set; }

    public InstancedRenderer() => CastsShadow = false;

    public int Count => places.Length;

    /// <summary>Replaces all copies. The array belongs to the renderer from now on.</summary>
    public void SetPlaces(Matrix4x4[] copies)
    {
        places = copies;
        local = Bounds.Empty;
        if (Mesh is null)
            return;
        foreach (ref readonly var place in copies.AsSpan())
            local = local.Join(Mesh.Bounds.Transform(place));
    }

    public override Bounds Bounds => local.Transform(Transform.World);

    protected internal override void Draw(DrawList list)
    {
        if (Mesh is { IsDestroyed: false } mesh)
            list.DrawInstanced(mesh, SharedMaterial, Transform.World, places, Bounds, Object.Layer, CastsShadow, ReceivesShadow);
    }
}
