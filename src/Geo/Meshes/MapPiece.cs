namespace MorvaneWorld.Geo;

/// <summary>The kind of surface of a piece of the map.</summary>
public enum Surface
{
    /// <summary>Roads of one usage.</summary>
    Road,

    /// <summary>Rivers and streams.</summary>
    WaterLine,

    /// <summary>An area of one kind, including lakes.</summary>
    Area,
    Wall,
    Roof,
}

/// <summary>
/// A part of a tile that is drawn with one call and can be uploaded within one frame. Coordinates are metres from the tile's anchor. Usage
/// is set for roads, ground for areas.
/// </summary>
public sealed record MapPiece(Surface Surface, MapMesh Mesh, RoadUsage Usage = default, AreaKind Ground = default);
