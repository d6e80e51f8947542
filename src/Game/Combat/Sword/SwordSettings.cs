namespace MorvaneWorld.Combat;

public sealed record SwordSettings
{
    /// <summary>The first-person arm, with an <see cref="Animator"/> and a <see cref="SwordMonoBehaviour"/> on its root.</summary>
    public required Template Rig { get; init; }

    public required AnticipateSettings AnticipateSettings { get; init; }

    /// <summary>Where the rig hangs below the camera.</summary>
    public Vector3 RigPosition { get; init; } = new(0, 0, -0.15f);

    /// <summary>The rig's speed during a hit-stop.</summary>
    public float AnimatorPauseSpeed { get; init; } = 0.08f;

    /// <summary>Real seconds of the hit-stop of a strong blow or a finisher.</summary>
    public float PauseDuration { get; init; } = 0.16f;

    /// <summary>Real seconds of the hit-stop of a fast blow.</summary>
    public float FastPauseDuration { get; init; } = 0.05f;

    public float SwordAnimationSpeedAfterHit { get; init; } = 1;

    /// <summary>The finisher ignores taps for this many seconds, so that the combo's last swipe does not trigger it.</summary>
    public float FinisherInputTimeBlock { get; init; } = 0.6f;

    /// <summary>On the sword's model, for deflects and perfect parries.</summary>
    public Vector3 DeflectVFXLocalPosition { get; init; }

    public Vector3 ParryVFXLocalPosition { get; init; }

    /// <summary>Seconds in which the sword ignores input after its brain has started; also the player's engage time.</summary>
    public float StalledDuration { get; init; } = 0.15f;

    /// <summary>How far the finisher indicator has travelled, by the part of the finisher that has passed.</summary>
    public Curve FinisherCurve { get; init; } = Curve.Linear((0, 0), (1, 1));

    /// <summary>Ease and length of the rig's way back to the camera in AR.</summary>
    public Curve AttachCurve { get; init; } = Curve.Smooth((0, 0), (0.4f, 1));
}

/// <summary>The parry pose for a pointer in each corner of the screen.</summary>
public sealed record AnticipateSettings(TransformData LeftBottom, TransformData RightBottom, TransformData LeftUp, TransformData RightUp)
{
    /// <summary>Seconds to the full pose; a parry is perfect until then.</summary>
    public float AnticipationTime { get; init; } = 0.3f;

    /// <summary>How much of the pose shows, by the part of <see cref="AnticipationTime"/> that has passed.</summary>
    public Curve TimeProgress { get; init; } = Curve.Linear((0, 0), (1, 1));
}

/// <param name="EulerRotation">Degrees.</param>
public readonly record struct TransformData(Vector3 Position, Vector3 EulerRotation);
