namespace MorvaneWorld.Combat;

public sealed record SignsSettings
{
    /// <summary>The visible stroke; its root has a <see cref="SignStroke"/>.</summary>
    public required Template DrawingRendererPrefab { get; init; }

    /// <summary>The game's speed while a sign is drawn.</summary>
    public float TimeScaleValue { get; init; } = 0.1f;

    /// <summary>The least width of a stroke, in screen pixels.</summary>
    public float MinimumXSize { get; init; } = 300;

    /// <summary>The least height of a stroke, in screen pixels.</summary>
    public float MinimumYSize { get; init; } = 365;

    /// <summary>Real seconds between a recognised sign and its cast.</summary>
    public float SuccessWaitTime { get; init; } = 0.5f;

    /// <summary>Real seconds for which a failed drawing stays when the time is over.</summary>
    public float FailWaitTime { get; init; } = 0.75f;
}
