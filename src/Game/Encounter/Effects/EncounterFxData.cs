using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>A particle effect and its position on a model.</summary>
public sealed record EncounterVfx(Template Vfx)
{
    /// <summary>The node to which the effect is attached. Null attaches it to the model itself.</summary>
    public Transform? Target { get; init; }
    public Vector3 Position { get; init; }

    /// <summary>Local Euler angles in degrees.</summary>
    public Vector3 Rotation { get; init; }
    public float Scale { get; init; } = 1f;
}

/// <summary>Particles and sounds that are played together.</summary>
public record EncounterFxData(IReadOnlyList<EncounterVfx> VfxPrefabs, IReadOnlyList<IPlayableAudio> AudioEvents);

/// <summary>An effect that animation events start and stop by id.</summary>
/// <param name="IsPersistent">Whether only a forced stop ends the effect.</param>
public sealed record EncounterSpecialFxData(
    int Id, IReadOnlyList<EncounterVfx> VfxPrefabs, IReadOnlyList<IPlayableAudio> AudioEvents, bool IsPersistent = false)
    : EncounterFxData(VfxPrefabs, AudioEvents);

/// <summary>A list of effects for each swipe direction.</summary>
public sealed record DirectionalFx(Func<SwipeDirection, IReadOnlyList<EncounterFxData>> GetEffects)
{
    public static DirectionalFx None { get; } = new(_ => []);

    public static IReadOnlyList<SwipeDirection> Directions { get; } =
        [SwipeDirection.Up, SwipeDirection.Down, SwipeDirection.Right, SwipeDirection.Left];
}
