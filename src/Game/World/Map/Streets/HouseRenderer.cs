namespace MorvaneWorld.World;

/// <summary>
/// Draws a group of houses. Their material lowers those that hide something, which takes longer than all other work for a vertex. So groups
/// without such houses are drawn with another material, which looks the same.
/// </summary>
public sealed class HouseRenderer(Material unlowered, Lowering lowering) : MeshRenderer
{
    protected override void Draw(DrawList list)
    {
        if (Mesh is not { IsDestroyed: false } mesh)
            return;
        var material = lowering.MayLower(Bounds) ? SharedMaterial : unlowered;
        list.Draw(mesh, material, Transform.World, Object.Layer, CastsShadow, ReceivesShadow);
    }
}
