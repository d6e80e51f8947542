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
    /// Duration of the camera's movement in a wide window, where it comes closer. It ends soon after the panel has appeared.
    /// </summary>
    public float WideCombatPreparationBlendTime { get; init; } = 0.6f;

    /// <summary>Where the window of the preparation leaves room for the monster.</summary>
    public PreparationFraming CombatPreparationView =>
        ScreenMetrics.FitsOneRow ? AboveBar : ScreenMetrics.IsWide ? BetweenNameAndBar : AbovePanel;

    private static PreparationFraming AbovePanel { get; } = new(0.55f, 0.81f);

    private static PreparationFraming BetweenNameAndBar { get; } = new(0.24f, 0.69f) { MinimumDistance = 0.6f };

    private static PreparationFraming AboveBar { get; } = new(0.24f, 0.92f) { MinimumDistance = 0.6f };
}
