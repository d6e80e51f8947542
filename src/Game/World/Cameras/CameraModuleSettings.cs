namespace MorvaneWorld.World;

/// <summary>Camera settings of the map. Times are in seconds; zoom ranges from 0 (near) to 1 (far).</summary>
public sealed record CameraModuleSettings
{
    /// <summary>The map's camera with its brain. Tagged <see cref="CameraTags.World"/>.</summary>
    public required Template MainCamera { get; init; }

    /// <summary>A rig with a <see cref="CameraController"/>.</summary>
    public required Template OnMapVirtualCamera { get; init; }

    public required Template OnMapMorvaneSensesVirtualCamera { get; init; }

    public required Template CombatPreparationVirtualCamera { get; init; }

    public required Template FadingCanvas { get; init; }

    public required EncounterCameraSettings Encounter { get; init; }

    public float StartingZoom { get; init; } = 0.3f;

    /// <summary>Smoothing of relative rotations.</summary>
    public float IndirectDampingSpeed { get; init; } = 0.1f;

    /// <summary>Smoothing of rotations to an absolute heading.</summary>
    public float DirectDampingSpeed { get; init; } = 0.25f;

    public float ZoomDampingSpeed { get; init; } = 0.15f;

    public float SlideZoomSpeedMultiplier { get; init; } = 2;

    public float PinchZoomMultiplayer { get; init; } = 1.5f;

    public float ScrollZoomMultiplayer { get; init; } = 1;

    /// <summary>Zoom above which zooming out is slowed down, and from which the view returns when released.</summary>
    public float OverdragThreshold { get; init; } = 0.7f;

    public float OverdragMultiplier { get; init; } = 0.1f;

    /// <summary>Time beyond the threshold before a full zoom out can activate the senses.</summary>
    public float OverdragDelay { get; init; } = 0.5f;

    /// <summary>
    /// Offset from the monster on the map, in its local space and in multiples of its size, because models are 6 to 32 m tall.
    /// </summary>
    public Vector3 CombatPreparationCameraOffset { get; init; } = new(1, 1.5f, 3.2f);

    /// <summary>
    /// Duration of the camera's movement in a wide window. The panel appears in the middle there, and would cover the monster until the end
    /// of a slower movement.
    /// </summary>
    public float WideCombatPreparationBlendTime { get; init; } = 0.6f;

    /// <summary>Where the preparation's panel leaves room for the monster.</summary>
    public PreparationFraming CombatPreparationView { get; init; } = new(0.55f, 0.81f);
}
