using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>A small thing that stands about. Like trees they are drawn as copies of a few.</summary>
/// <param name="Turn">Radians around its upright axis.</param>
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
