namespace MorvaneWorld.Combat;

public sealed record BombSettings
{
    /// <summary>Start position of a throw: x and y in pixels of a screen 2436 pixels high, z in metres from the camera.</summary>
    public Vector3 BombPosition { get; init; } = new(560, 420, 2);

    /// <summary>Impulse per unit of force, for <see cref="ThrowMode.Force"/>.</summary>
    public float ForceMultiplier { get; init; } = 0.015f;

    /// <summary>Delay between the first contact and the explosion, in real seconds.</summary>
    public float ExplosionDelay { get; init; } = 0.8f;

    /// <summary>Maximum flight time in seconds. A bomb that hits nothing explodes then.</summary>
    public float MaxFlightTime { get; init; } = 5;

    /// <summary>Maximum depth below the target's feet, in metres. A bomb that falls deeper explodes.</summary>
    public float MaxFallDepth { get; init; } = 10;

    public float CameraShakeDelay { get; init; }

    /// <summary>The aim point in the enemy's local space.</summary>
    public Vector3 BombOffset { get; init; } = Vector3.UnitY;

    /// <summary>Multiplies gravity: a higher speed shortens the flight but keeps the trajectory.</summary>
    public float MinimumBombSpeed { get; init; } = 1;

    public float MaximumBombSpeed { get; init; } = 2;

    /// <summary>Degrees from the vertical.</summary>
    public float MinimumBombAngle { get; init; } = 30;

    public float MaximumBombAngle { get; init; } = 60;
}
