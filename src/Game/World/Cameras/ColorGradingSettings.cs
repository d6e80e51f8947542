namespace MorvaneWorld.World;

/// <summary>Colour grading of a location.</summary>
public sealed record ColorGradingSet
{
    public float Exposure { get; init; }

    public float Contrast { get; init; } = 1;

    public float Desaturation { get; init; }

    public float Gamma { get; init; } = 1;

    public float VignetteIntensity { get; init; }

    public float R { get; init; }

    public float G { get; init; }

    public float B { get; init; }
}

public sealed record ColorGradingSettings(ColorGradingSet Set);

/// <summary>
/// Requests a transition to another location's colour grading, in seconds. Has no effect on the picture, whose colours come from the lookup
/// tables of the weather and the backgrounds (<see cref="ChangeLUTSignal"/>).
/// </summary>
public sealed record CrossFadeColorGradingSignal(ColorGradingSettings Settings, float Duration);
