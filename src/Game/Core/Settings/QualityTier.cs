namespace MorvaneWorld.Core;

/// <summary>A graphics quality. Tiers are listed from the lowest to the highest.</summary>
public sealed record QualityTier
{
    /// <summary>Localization key of the name.</summary>
    public required string Name { get; init; }

    public bool SelfShadows { get; init; }

    public bool GroundShadows { get; init; }

    public bool ShowGrass { get; init; }

    /// <summary>Resolution of the world relative to that of the screen.</summary>
    public float RenderScale { get; init; } = 1f;

    /// <summary>Divides the frame rate of the display.</summary>
    public int FPSDivider { get; init; } = 1;

    public int EngineQualityLevel { get; init; }

    /// <summary>Parts of the names of graphics chips for which this tier is the default, separated by ";".</summary>
    public string ChipNames { get; init; } = "";
}
