namespace MorvaneWorld.Geo;

/// <summary>A tree on the map. There are thousands of them, so draw them as instances.</summary>
public readonly record struct Tree(Vector2 At, float Height, TreeKind Kind);

public enum TreeKind
{
    Broadleaf,
    Conifer,
    Poplar,
}
