namespace MorvaneWorld.Combat;

public sealed record SwordSettings
{
    /// <summary>
    /// Returns the first-person arm for a head and an armour. It needs an <see cref="Animator"/> and a <see cref="SwordMonoBehaviour"/> on its
    /// root.
    /// </summary>
    public required Func<Head?, Armor?, Template> Rig { get; init; }

    public required AnticipateSettings AnticipateSettings { get; init; }

    /// <summary>Position relative to the camera.</summary>
    public Vector3 RigPosition { get; init; } = new(0, 0, -0.15f);

    /// <summary>Animation speed during a hit-stop.</summary>
    public float AnimatorPauseSpeed { get; init; } = 0.08f;

    /// <summary>Hit-stop duration of strong attacks and finishers, in real seconds.</summary>
    public float PauseDuration { get; init; } = 0.16f;

    /// <summary>Hit-stop duration of fast attacks, in real seconds.</summary>
    public float FastPauseDuration { get; init; } = 0.05f;

    public float SwordAnimationSpeedAfterHit { get; init; } = 1;

    /// <summary>Seconds during which the finisher ignores taps, so that the last swipe of the combo does not trigger it.</summary>
    public float FinisherInputTimeBlock { get; init; } = 0.6f;

    /// <summary>Position on the sword's model of the effect for deflects and perfect parries.</summary>
    public Vector3 DeflectVFXLocalPosition { get; init; }

    public Vector3 ParryVFXLocalPosition { get; init; }

    /// <summary>Seconds after the start of the fight during which the sword ignores input. Also the player's entrance time.</summary>
    public float StalledDuration { get; init; } = 0.15f;

    /// <summary>Maps the finisher's progress to the position of the indicator.</summary>
    public Curve FinisherCurve { get; init; } = Curve.Linear((0, 0), (1, 1));

    /// <summary>Curve and duration of the rig's movement back to the camera in AR.</summary>
    public Curve AttachCurve { get; init; } = Curve.Smooth((0, 0), (0.4f, 1));
}

/// <summary>The parry poses for a pointer in the four corners of the screen. Others are interpolated.</summary>
public sealed record AnticipateSettings(TransformData LeftBottom, TransformData RightBottom, TransformData LeftUp, TransformData RightUp)
{
    /// <summary>Seconds until the parry pose is complete. Until then a parry is perfect.</summary>
    public float AnticipationTime { get; init; } = 0.3f;

    /// <summary>Weight of the parry pose over the progress of <see cref="AnticipationTime"/>.</summary>
    public Curve TimeProgress { get; init; } = Curve.Linear((0, 0), (1, 1));
}

/// <param name="EulerRotation">Degrees.</param>
public readonly record struct TransformData(Vector3 Position, Vector3 EulerRotation);
