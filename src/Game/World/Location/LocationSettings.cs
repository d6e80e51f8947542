using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <param name="UpdateDistance">Metres of way after which a new reading comes, at the latest after a second.</param>
/// <param name="WalkingSpeed">Metres a second. Three times a real pace: beside a figure as tall as a house that would feel like standing.</param>
public sealed record LocationSettings(float UpdateDistance = 5, float WalkingSpeed = 4.2f, float RunningSpeed = 9, float RidingSpeed = 16)
{
    /// <summary>Where the game begins, if that was said; otherwise where it ended, or where it is evening.</summary>
    public S2LatLng? Start { get; init; }

    public string? TrackFile { get; init; }
}
