namespace MorvaneWorld.Geo;

/// <summary>An object such as a lantern, a barrel or a grove, drawn as an instance.</summary>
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
    Reeds,

    /// <summary>A square piece of a wood, see <see cref="GroveMesher"/>.</summary>
    ConiferGrove,
    BroadleafGrove,
}
