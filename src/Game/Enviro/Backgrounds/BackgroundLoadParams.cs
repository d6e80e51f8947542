namespace MorvaneWorld.Enviro;

/// <summary>How a graph wants its background placed and lit. The defaults leave it as authored.</summary>
public sealed record BackgroundLoadParams
{
    /// <summary>Range of a random shift of the scenery along the view, in metres.</summary>
    public float PositionOffsetMin { get; init; }

    public float PositionOffsetMax { get; init; }

    /// <summary>Range of a random turn of the scenery, in degrees.</summary>
    public float RotationMin { get; init; }

    public float RotationMax { get; init; }

    /// <summary>Euler angles; zero keeps the scene's own.</summary>
    public Vector3 SunOrientation { get; init; }

    public float SunIntensity { get; init; } = 1;

    /// <summary>Transparent black keeps the scene's own.</summary>
    public Color SunColor { get; init; } = Color.Clear;

    public bool HideDetails { get; init; }
}
