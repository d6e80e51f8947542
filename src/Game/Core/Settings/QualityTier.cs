namespace MorvaneWorld.Core;

/// <summary>One step of the quality slider. Tiers are listed from the lowest to the highest.</summary>
public sealed record QualityTier
{
    /// <summary>Key of the text that names it.</summary>
    public required string Name { get; init; }

    public bool SelfShadows { get; init; }

    public bool GroundShadows { get; init; }

    public bool ShowGrass { get; init; }

    /// <summary>Part of the screen's resolution at which the world is drawn.</summary>
    public float RenderScale { get; init; } = 1f;

    /// <summary>The game draws at the display's rate divided by this.</summary>
    public int FPSDivider { get; init; } = 1;

    public int EngineQualityLevel { get; init; }

    /// <summary>Parts of the names of graphics chips for which this tier is the right start, separated by ";".</summary>
    public string ChipNames { get; init; } = "";
}
