namespace MorvaneWorld.Geo;

/// <summary>A polygon: its outline counter-clockwise, its holes clockwise, without repeating the first point.</summary>
public sealed record Polygon(Vector2[] Outline, Vector2[][] Holes)
{
    public Polygon(Vector2[] outline) : this(outline, []) { }

    /// <summary>The corners of the bounding box.</summary>
    public (Vector2 Low, Vector2 High) Box() => (Outline.Aggregate(Vector2.Min), Outline.Aggregate(Vector2.Max));

    public Polygon Moved(Vector2 offset)
    {
        return offset == Vector2.Zero ? this : new(Move(Outline), Array.ConvertAll(Holes, Move));

        Vector2[] Move(Vector2[] ring) => Array.ConvertAll(ring, point => point + offset);
    }
}

/// <summary>A feature of the map. Its id is the same each time the map is loaded.</summary>
public abstract record MapFeature(ulong Id);

/// <summary>A section of a road, by its centre line.</summary>
public sealed record Road(ulong Id, RoadUsage Usage, Vector2[] Line, bool IsBridge = false) : MapFeature(Id)
{
    /// <summary>Of earth, grass or gravel.</summary>
    public bool IsUnpaved { get; init; }

    public float Width => RoadWidth.Of(Usage);
}

/// <summary>A river, stream or canal: its centre line, and its width in metres.</summary>
public sealed record WaterLine(ulong Id, Vector2[] Line, float Width) : MapFeature(Id);

/// <summary>An area of one kind. Large areas consist of several parts.</summary>
public sealed record MapArea(ulong Id, AreaKind Kind, Polygon[] Parts) : MapFeature(Id)
{
    /// <summary>
    /// The direction of its furrows or rows of trees. Set it for an area that is divided between tiles, so that they continue.
    /// </summary>
    public Rows Rows { get; init; } = Rows.AlongLongestSide(Parts is [var first, ..] ? first.Outline : []);

    /// <summary>Part of a wood's trees that are conifers, from 0 to 1. Null if it is not known.</summary>
    public float? ConiferShare { get; init; }

    /// <summary>In square metres, without regard to holes.</summary>
    public float Size => Parts.Sum(part => MathF.Abs(PlaneGeometry.SignedArea(part.Outline)));
}

public enum AreaKind
{
    Water,
    Park,
    Wood,
    Meadow,
    Field,

    /// <summary>Fruit trees in rows, and gardens that are used like that.</summary>
    Orchard,

    /// <summary>Bushes with few trees.</summary>
    Scrub,

    /// <summary>Wet ground with reeds, such as a marsh.</summary>
    Wetland,

    /// <summary>Paved, such as a market square or a quay.</summary>
    Square,
    Sand,
}

public static class AreaKinds
{
    /// <summary>Position in the order in which areas are drawn. Where two overlap, the higher one is visible.</summary>
    public static int DrawOrder(this AreaKind kind) => kind switch
    {
        AreaKind.Meadow => 0,
        AreaKind.Field => 1,
        AreaKind.Orchard => 2,
        AreaKind.Scrub => 3,
        AreaKind.Wetland => 4,
        AreaKind.Park => 5,
        AreaKind.Wood => 6,
        AreaKind.Water => 7,
        AreaKind.Sand => 8,
        _ => 9,
    };
}

/// <summary>A building: its ground plan, and its height in metres up to the eaves.</summary>
public sealed record House(ulong Id, Polygon Ground, float Height, RoofKind Roof = RoofKind.Flat) : MapFeature(Id)
{
    /// <summary>A stone building that is not a dwelling, such as a church.</summary>
    public bool IsStone { get; init; }

    /// <summary>Height of the highest point of the roof.</summary>
    public float Top => Height + Roof switch
    {
        RoofKind.Flat => 0.7f,
        RoofKind.Spire => Vector2.Distance(Ground.Outline[0], PlaneGeometry.Middle(Ground.Outline)) * 3.4f,
        _ => 7,
    };
}

public enum RoofKind
{
    /// <summary>With a low parapet.</summary>
    Flat,
    Gabled,
    Hipped,

    /// <summary>Steep and pointed, for towers.</summary>
    Spire,
}
