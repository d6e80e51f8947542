namespace MorvaneWorld.Content.Scenery;

/// <summary>Draws the sectors of a <see cref="SceneryMesh"/> with one material; those out of view are culled.</summary>
internal sealed class SectorRenderer(Mesh[] sectors) : Renderer
{
    public override Bounds Bounds => sectors.Aggregate(Bounds.Empty, (all, sector) => all.Join(sector.Bounds.Transform(Transform.World)));

    protected override void Draw(DrawList list)
    {
        foreach (var sector in sectors)
            list.Draw(sector, SharedMaterial, Transform.World, Object.Layer, castsShadow: false);
    }
}
