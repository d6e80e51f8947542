namespace MorvaneWorld.Enviro;

/// <summary>Position and light of a background, as requested by a graph. The defaults keep the scene's own settings.</summary>
public sealed record BackgroundLoadParams
{
    /// <summary>Minimum of the random offset of the scenery along the view direction, in metres.</summary>
    public float PositionOffsetMin { get; init; }

    public float PositionOffsetMax { get; init; }

    /// <summary>Minimum of the random rotation of the scenery, in degrees.</summary>
    public float RotationMin { get; init; }

    public float RotationMax { get; init; }

    /// <summary>Euler angles. Zero keeps the scene's value.</summary>
    public Vector3 SunOrientation { get; init; }

    public float SunIntensity { get; init; } = 1;

    /// <summary>Transparent black keeps the scene's value.</summary>
    public Color SunColor { get; init; } = Color.Clear;

    public bool HideDetails { get; init; }
}
