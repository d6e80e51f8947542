namespace MorvaneWorld.Geo;

/// <summary>What a piece of map is painted as.</summary>
public enum Surface
{
    /// <summary>Streets of one usage.</summary>
    Road,

    /// <summary>Rivers and brooks.</summary>
    WaterLine,

    /// <summary>Ground of one kind, lakes too.</summary>
    Area,
    Wall,
    Roof,
}

/// <summary>
/// A part of a tile that is drawn at once and small enough to be handed over in one frame. Its points are metres from the
/// tile's anchor. Usage is set for roads, ground for areas.
/// </summary>
public sealed record MapPiece(Surface Surface, MapMesh Mesh, RoadUsage Usage = default, AreaKind Ground = default);
