namespace MorvaneWorld.World;

/// <summary>The rig's position for one type of encounter.</summary>
public sealed record EnviroCameraOffsetSettings(EnviroMechanicType MechanicType, Vector3 Offset);

/// <summary>Fields of view in degrees and durations in seconds of the three phases: narrow, slightly wider, back to normal.</summary>
public sealed record ParryEffectSettings(
    float StartFov = 70, float FirstStepFov = 55, float FirstStepDuration = 0.1f,
    float SecondStepFov = 57.5f, float SecondStepDuration = 0.3f, float ThirdStepDuration = 0.4f);

/// <summary>Camera settings of encounters. Times are in seconds.</summary>
public sealed record EncounterCameraSettings
{
    /// <summary>A virtual camera with an <see cref="EnviroCamera"/>.</summary>
    public required Template EnviroVirtualCamera { get; init; }

    public IReadOnlyList<EnviroCameraOffsetSettings> CameraOffsets { get; init; } = [];

    public required NoiseProfile NoiseSettings { get; init; }

    public float NoiseDuration { get; init; } = 0.5f;

    /// <summary>Maximum damping while the target rises.</summary>
    public float EnviroCameraUpMaxDamping { get; init; } = 5;

    public float EnviroCameraDownMaxDamping { get; init; } = 0.5f;

    public float EnviroDownDampingSpeed { get; init; } = 10;

    public float EnviroUpDampingSpeed { get; init; } = 0.1f;

    public float EnviroCameraSmoothTime { get; init; } = 0.66f;

    public ParryEffectSettings ParryEffectSettings { get; init; } = new();

    /// <summary>Returns the rig's position, or the origin for a mechanic without its own.</summary>
    public Vector3 OffsetOf(EnviroMechanicType mechanic) =>
        CameraOffsets.FirstOrDefault(offset => offset.MechanicType == mechanic)?.Offset ?? Vector3.Zero;
}
