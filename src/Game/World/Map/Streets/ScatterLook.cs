namespace MorvaneWorld.World;

/// <summary>How something looks of which the map has thousands.</summary>
/// <param name="Reach">Metres from the eye beyond which it is not drawn.</param>
public sealed record ScatterLook(Mesh Mesh, Material Material, float Reach)
{
    /// <summary>A plainer shape for those far from the eye.</summary>
    public Mesh Distant { get; init; } = Mesh;

    public bool CastsShadow { get; init; } = true;

    /// <summary>Drawn in the same places while it is dark: the light of a lantern.</summary>
    public ScatterLook? AtNight { get; init; }
}
