using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <param name="UpdateDistance">Distance in metres after which a new reading is sent. It is sent after one second at the latest.</param>
/// <param name="WalkingSpeed">In metres per second, like the others.</param>
public sealed record LocationSettings(float UpdateDistance = 5, float WalkingSpeed = 1.4f, float RunningSpeed = 3, float RidingSpeed = 10)
{
    // The speeds can be changed while the game runs.
    public float WalkingSpeed { get; set; } = WalkingSpeed;

    public float RunningSpeed { get; set; } = RunningSpeed;

    public float RidingSpeed { get; set; } = RidingSpeed;

    /// <summary>The start position, if specified. Otherwise the last position.</summary>
    public S2LatLng? Start { get; init; }

    /// <summary>The start position of new players, if specified. Otherwise a place where it is evening.</summary>
    public S2LatLng? FirstStart { get; init; }

    public string? TrackFile { get; init; }
}
