namespace MorvaneWorld.Combat;

public sealed record BombSettings
{
    /// <summary>Where a throw starts: x and y in pixels of a screen 2436 high, z in metres from the camera.</summary>
    public Vector3 BombPosition { get; init; } = new(560, 420, 2);

    /// <summary>The impulse for each unit of a <see cref="ThrowMode.Force"/> throw.</summary>
    public float ForceMultiplier { get; init; } = 0.015f;

    /// <summary>Real seconds between the first contact and the explosion.</summary>
    public float ExplosionDelay { get; init; } = 0.8f;

    /// <summary>A bomb that touches nothing explodes after this many seconds of flight.</summary>
    public float LongestFlight { get; init; } = 5;

    /// <summary>It also explodes this many metres below the feet of its target.</summary>
    public float DeepestFall { get; init; } = 10;

    public float CameraShakeDelay { get; init; }

    /// <summary>The aim point, in the enemy's own space.</summary>
    public Vector3 BombOffset { get; init; } = Vector3.UnitY;

    /// <summary>The speed is a factor of gravity: the arc stays, the flight gets shorter.</summary>
    public float MinimumBombSpeed { get; init; } = 1;

    public float MaximumBombSpeed { get; init; } = 2;

    /// <summary>Degrees from the vertical.</summary>
    public float MinimumBombAngle { get; init; } = 30;

    public float MaximumBombAngle { get; init; } = 60;
}
