namespace MorvaneWorld.World;

/// <summary>Mesh and material of an object with thousands of instances on the map.</summary>
/// <param name="Reach">Maximum drawing distance, in metres from the camera.</param>
public sealed record ScatterLook(Mesh Mesh, Material Material, float Reach)
{
    /// <summary>Simplified mesh for distant instances.</summary>
    public Mesh Distant { get; init; } = Mesh;

    /// <summary>For instances of a few pixels, and for shadows.</summary>
    public Mesh Farthest { get => field ?? Distant; init; }

    public Material DistantMaterial { get; init; } = Material;

    /// <summary>Distance from the camera at which the shader has shrunk an instance to nothing.</summary>
    public float VanishingDistance { get; init; } = float.PositiveInfinity;

    public bool CastsShadow { get; init; } = true;

    /// <summary>Drawn at the same positions at night, such as the light of a lantern.</summary>
    public ScatterLook? AtNight { get; init; }
}
