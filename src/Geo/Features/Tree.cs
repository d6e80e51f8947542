using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>A tree of the map. There are thousands: draw them as copies of a few.</summary>
public readonly record struct Tree(Vector2 At, float Height, TreeKind Kind);

public enum TreeKind
{
    Broadleaf,
    Conifer,
    Poplar,
}
