using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <param name="UpdateDistance">Metres of way after which a new reading comes, at the latest after a second.</param>
/// <param name="WalkingSpeed">Metres a second, as are the others. The way to a right click is run.</param>
public sealed record LocationSettings(float UpdateDistance = 5, float WalkingSpeed = 1.4f, float RunningSpeed = 3, float RidingSpeed = 10)
{
    /// <summary>Where the game begins, if that was said; otherwise where it ended, or where it is evening.</summary>
    public S2LatLng? Start { get; init; }

    public string? TrackFile { get; init; }
}
