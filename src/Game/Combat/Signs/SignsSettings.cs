namespace MorvaneWorld.Combat;

public sealed record SignsSettings
{
    /// <summary>Displays the stroke. Needs a <see cref="SignStroke"/> on its root.</summary>
    public required Template DrawingRendererPrefab { get; init; }

    /// <summary>Time scale while a sign is drawn.</summary>
    public float TimeScaleValue { get; init; } = 0.1f;

    /// <summary>Minimum width of a stroke, in screen pixels.</summary>
    public float MinimumXSize { get; init; } = 300;

    /// <summary>Minimum height of a stroke, in screen pixels.</summary>
    public float MinimumYSize { get; init; } = 365;

    /// <summary>Delay between recognising and casting a sign, in real seconds.</summary>
    public float SuccessWaitTime { get; init; } = 0.5f;

    /// <summary>Duration for which a failed drawing stays visible after the time limit, in real seconds.</summary>
    public float FailWaitTime { get; init; } = 0.75f;
}
