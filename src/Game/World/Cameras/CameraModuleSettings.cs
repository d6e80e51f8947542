namespace MorvaneWorld.World;

/// <summary>How the cameras of the map move. Times in seconds, zoom from 0 (near) to 1 (far).</summary>
public sealed record CameraModuleSettings
{
    /// <summary>The world's camera with its brain; tagged <see cref="CameraTags.World"/>.</summary>
    public required Template MainCamera { get; init; }

    /// <summary>A rig with a <see cref="CameraController"/>.</summary>
    public required Template OnMapVirtualCamera { get; init; }

    public required Template OnMapMorvaneSensesVirtualCamera { get; init; }

    public required Template CombatPreparationVirtualCamera { get; init; }

    public required Template FadingCanvas { get; init; }

    public required EncounterCameraSettings Encounter { get; init; }

    public float StartingZoom { get; init; } = 0.3f;

    /// <summary>Smoothing of relative turns.</summary>
    public float IndirectDampingSpeed { get; init; } = 0.1f;

    /// <summary>Smoothing of turns to a given heading.</summary>
    public float DirectDampingSpeed { get; init; } = 0.25f;

    public float ZoomDampingSpeed { get; init; } = 0.15f;

    public float SlideZoomSpeedMultiplier { get; init; } = 2;

    public float PinchZoomMultiplayer { get; init; } = 1.5f;

    public float ScrollZoomMultiplayer { get; init; } = 1;

    /// <summary>From here on zooming out is hard, and the view springs back.</summary>
    public float OverdragThreshold { get; init; } = 0.7f;

    public float OverdragMultiplier { get; init; } = 0.1f;

    /// <summary>Time beyond the threshold before a full zoom out may open the senses.</summary>
    public float OverdragDelay { get; init; } = 0.5f;

    /// <summary>From the monster on the map, in its own directions and in multiples of its size: figures there are 6 to 32 m tall.</summary>
    public Vector3 CombatPreparationCameraOffset { get; init; } = new(1, 1.5f, 3.2f);

    /// <summary>The camera aims this many sizes below the monster, which then stands above the preparation's panel.</summary>
    public float CombatPreparationLookBelow { get; init; } = 0.45f;
}
