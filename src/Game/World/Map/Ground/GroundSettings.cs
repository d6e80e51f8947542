namespace MorvaneWorld.World;

/// <summary>Grass settings: three meshes of a patch one metre wide, most detailed first, and their distances.</summary>
public sealed record GrassSettings(Mesh Lod0, Mesh Lod1, Mesh Lod2, Material Material)
{
    public float LOD1Distance { get; init; } = 60;

    public float LOD2Distance { get; init; } = 140;

    public int LOD1StrandCount { get; init; } = 40;

    public int LOD2StrandCount { get; init; } = 12;

    /// <summary>Width of a patch in metres.</summary>
    public float Size { get; init; } = 7;
}

/// <summary>The range of mask values over which one type of ground blends into the next.</summary>
public readonly record struct MaskBorder(float Min, float Max)
{
    public MaskBorder()
        : this(0.7f, 1)
    {
    }
}
