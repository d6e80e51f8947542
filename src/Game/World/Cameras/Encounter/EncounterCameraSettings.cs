using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.World;

/// <summary>Where the rig stands for one kind of encounter.</summary>
public sealed record EnviroCameraOffsetSettings(EnviroMechanicType MechanicType, Vector3 Offset);

/// <summary>Fields of view in degrees, durations in seconds: tighter, a little wider, back.</summary>
public sealed record ParryEffectSettings(
    float StartFov = 70, float FirstStepFov = 55, float FirstStepDuration = 0.1f,
    float SecondStepFov = 57.5f, float SecondStepDuration = 0.3f, float ThirdStepDuration = 0.4f);

/// <summary>How the camera of encounters behaves. Times in seconds.</summary>
public sealed record EncounterCameraSettings
{
    /// <summary>A virtual camera with an <see cref="EnviroCamera"/>.</summary>
    public required Template EnviroVirtualCamera { get; init; }

    public IReadOnlyList<EnviroCameraOffsetSettings> CameraOffsets { get; init; } = [];

    public required NoiseProfile NoiseSettings { get; init; }

    public float NoiseDuration { get; init; } = 0.5f;

    /// <summary>So lazily the camera follows what rises.</summary>
    public float EnviroCameraUpMaxDamping { get; init; } = 5;

    public float EnviroCameraDownMaxDamping { get; init; } = 0.5f;

    public float EnviroDownDampingSpeed { get; init; } = 10;

    public float EnviroUpDampingSpeed { get; init; } = 0.1f;

    public float EnviroCameraSmoothTime { get; init; } = 0.66f;

    public ParryEffectSettings ParryEffectSettings { get; init; } = new();

    /// <summary>Where the rig stands; in the middle for a mechanic that has no place of its own.</summary>
    public Vector3 OffsetOf(EnviroMechanicType mechanic) =>
        CameraOffsets.FirstOrDefault(offset => offset.MechanicType == mechanic)?.Offset ?? Vector3.Zero;
}
