namespace MorvaneWorld.Combat;

/// <summary>Hit feedback of one kind of attack.</summary>
/// <param name="HitStop">Duration for which the monster's animation is paused, in real seconds.</param>
/// <param name="Recoil">Distance by which the monster is pushed back, in metres.</param>
public readonly record struct Impact(float HitStop, float Recoil);

/// <summary>Feedback for hits, such as hit-stop and recoil. It does not affect the rules.</summary>
public sealed record ImpactSettings
{
    public Impact Fast { get; init; } = new(0.05f, 0.06f);

    public Impact Strong { get; init; } = new(0.1f, 0.14f);

    public Impact Finisher { get; init; } = new(0.16f, 0.3f);

    /// <summary>Signs, bombs and reflected damage.</summary>
    public Impact Other { get; init; } = new(0.07f, 0.22f);

    /// <summary>The monster's hits on the player.</summary>
    public Impact Landed { get; init; } = new(0.08f, 0);

    public Impact Parried { get; init; } = new(0.06f, 0.12f);

    public Impact PerfectlyParried { get; init; } = new(0.1f, 0.34f);

    /// <summary>Time scale after the killing hit.</summary>
    public float KillTimeScale { get; init; } = 0.3f;

    /// <summary>
    /// Duration of the change to that time scale, in real seconds. The volume drops with it, so an immediate change would silence the hit.
    /// </summary>
    public float KillTimeScaleChange { get; init; } = 0.25f;

    /// <summary>
    /// Real seconds until the slow motion begins after a kill by a sign or a bomb, whose sound is loudest only after the hit.
    /// </summary>
    public float SlowMotionDelayForSigns { get; init; } = 0.35f;

    /// <summary>Duration of the slow motion after the killing hit, in real seconds.</summary>
    public float KillSlowMotion { get; init; } = 0.55f;

    /// <summary>Reduction of the field of view while the finisher waits for a tap, in degrees.</summary>
    public float FinisherZoom { get; init; } = 11;

    public IPlayableAudio? PlayerHurtSound { get; init; }

    public IPlayableAudio? PlayerDefeatedSound { get; init; }

    public Impact Of(HitType type) => type switch
    {
        HitType.Fast or HitType.TooFast => Fast,
        HitType.Strong or HitType.First => Strong,
        HitType.ProperFinisher or HitType.ImproperFinisher => Finisher,
        _ => Other,
    };
}
