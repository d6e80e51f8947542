using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>A surface: its outline counter-clockwise, its holes clockwise, no point repeated at the end.</summary>
public sealed record Polygon(Vector2[] Outline, Vector2[][] Holes)
{
    public Polygon(Vector2[] outline) : this(outline, []) { }

    /// <summary>The south-west and the north-east corner of the box around it.</summary>
    public (Vector2 Low, Vector2 High) Box() => (Outline.Aggregate(Vector2.Min), Outline.Aggregate(Vector2.Max));
}

/// <summary>Something the map shows. The id is the same at every load of the same map.</summary>
public abstract record MapFeature(ulong Id);

/// <summary>A stretch of road, its middle line.</summary>
public sealed record Road(ulong Id, RoadUsage Usage, Vector2[] Line, bool IsBridge = false) : MapFeature(Id)
{
    public float Width => RoadWidth.Of(Usage);
}

/// <summary>A river, brook or canal, its middle line and its breadth in metres.</summary>
public sealed record WaterLine(ulong Id, Vector2[] Line, float Width) : MapFeature(Id);

/// <summary>Ground of one kind. Wide ones (a sea, a forest) come in pieces that touch each other.</summary>
public sealed record MapArea(ulong Id, AreaKind Kind, Polygon[] Parts) : MapFeature(Id);

public enum AreaKind
{
    Water,
    Park,
    Wood,
    Meadow,
    Field,

    /// <summary>Paved: a market place, a quay.</summary>
    Square,
    Sand,
}

/// <summary>A building: what it covers, and its height in metres up to the eaves.</summary>
public sealed record House(ulong Id, Polygon Ground, float Height, RoofKind Roof = RoofKind.Flat) : MapFeature(Id)
{
    /// <summary>Not lived in, but built to last: a church.</summary>
    public bool IsStone { get; init; }

    /// <summary>Nothing of its roof is higher.</summary>
    public float Top => Height + Roof switch
    {
        RoofKind.Flat => 0.7f,
        RoofKind.Spire => Vector2.Distance(Ground.Outline[0], Flat.Middle(Ground.Outline)) * 3.4f,
        _ => 7,
    };
}

public enum RoofKind
{
    /// <summary>With a low wall around it.</summary>
    Flat,
    Gabled,
    Hipped,

    /// <summary>Steep and pointed, on towers.</summary>
    Spire,
}
