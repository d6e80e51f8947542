using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

public readonly record struct HeadingUpdatedSignal(float Heading);

/// <summary>Fired after the player was moved directly to another place.</summary>
public sealed record PlayerJumpedSignal(S2LatLng Place);
