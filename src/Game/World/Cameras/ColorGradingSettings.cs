namespace MorvaneWorld.World;

/// <summary>How a place's picture is toned.</summary>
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

/// <summary>Another place comes into view: its tone should take over within these seconds.</summary>
public sealed record CrossFadeColorGradingSignal(ColorGradingSettings Settings, float Duration);
