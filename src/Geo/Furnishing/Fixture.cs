using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>A small object such as a lantern or a barrel, drawn as an instance.</summary>
/// <param name="Turn">Rotation about the vertical axis in radians.</param>
public readonly record struct Fixture(FixtureKind Kind, Vector2 At, float Turn, float Size = 1);

public enum FixtureKind
{
    Lantern,
    Bush,
    Barrels,
    Stall,
    Haystack,
    Boat,
}
