namespace MorvaneWorld.Content.Scenery;

/// <summary>What the plants on the map share.</summary>
public static class Flora
{
    public static Material Leaves { get; } = new("Leaves") { DoubleSided = true };
}
