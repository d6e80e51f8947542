namespace MorvaneWorld.Data;

/// <summary>Presentation settings of a character.</summary>
public record CharacterSettings
{
    /// <summary>Ambient brightness for the character's shaders.</summary>
    public float EstimatedBrightness { get; init; } = 0.5f;

    public float ShadowSize { get; init; } = 3;

    public float ShadowDistance { get; init; } = 5;

    public Vector3 PositionOffset { get; init; }

    public Vector3 PositionOffsetAR { get; init; }

    public Footprint? Footprint { get; init; }

    public Vector3 LookAtOffset { get; init; } = new(0, 0.2f, 0);

    public IReadOnlyList<string> PresentationProps { get; init; } = [];
}

/// <summary>Sprites of a footprint, normal and highlighted.</summary>
public sealed record Footprint(string BasicName, string ActiveName, Vector3 Scale);
