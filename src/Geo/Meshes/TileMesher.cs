/*
 * Turns a tile into pieces lazily, in a fixed order: roads, water lines, areas, bridge parapets,
 * then walls and roofs of each group of houses. Each step fills a builder through another mesher,
 * and Take empties it into a piece or yields nothing if no vertex was added. Both builders are
 * reused for all pieces, so two enumerations of one instance must not overlap. Taking a mesh
 * doesn't reset a builder's colour, so steps that change it set it back themselves.
 */
namespace MorvaneWorld.Geo;

/// <summary>
/// Converts a tile into meshes: streets by usage, areas by kind, houses in groups. Meant for a background thread. The pieces are returned
/// one by one, so that the caller can stop early.
/// </summary>
public sealed class TileMesher
{
    /// <summary>
    /// Largest number of houses in a group. A group that had to be split off has at least 20.
    /// </summary>
    private const int HousesAPiece = 40;

    private readonly MapMeshBuilder builder = new();
    private readonly MapMeshBuilder roofBuilder = new();

    /// <summary>Width of a road in metres; 0 to leave it out.</summary>
    public Func<Road, float> WidthOf { get; init; } = road => road.Width;

    public IEnumerable<MapPiece> Mesh(MapTile tile)
    {
        foreach (var roads in tile.Roads.GroupBy(r => r.Usage))
        {
            foreach (var road in roads)
            {
                builder.Color = road.IsUnpaved ? GroundCode.Unpaved : GroundCode.Plain;
                // Also skips negative widths. RoadMesher divides by the width, so zero must not
                // get there.
                if (WidthOf(road) is > 0 and var width)
                    RoadMesher.Add(builder, road.Line, width);
            }

            // Otherwise the rivers, which set no colour, would take over that of the last road.
            builder.Color = GroundCode.Plain;
            if (Take(builder) is { } mesh)
                yield return new(Surface.Road, mesh, Usage: roads.Key);
        }

        foreach (var river in tile.WaterLines)
            RoadMesher.Add(builder, river.Line, river.Width);
        if (Take(builder) is { } water)
            yield return new(Surface.WaterLine, water);

        foreach (var areas in tile.Areas.GroupBy(a => a.Kind))
        {
            foreach (var area in areas)
            {
                foreach (var part in area.Parts)
                    Add(area, part);
            }

            if (Take(builder) is { } mesh)
                yield return new(Surface.Area, mesh, Ground: areas.Key);
        }

        // Gets the same width function as the roads, so that both work with the same widths.
        BridgeMesher.Add(builder, tile, WidthOf);
        if (Take(builder) is { } parapets)
            yield return new(Surface.Wall, parapets);

        // The list is copied into a new array, because the grouping sorts its input in place.
        foreach (var houses in Neighbourhoods([.. tile.Houses]))
        {
            foreach (var house in houses)
            {
                builder.Color = HousePaint.WallOf(house);
                roofBuilder.Color = HousePaint.RoofOf(house);
                HouseMesher.Add(builder, roofBuilder, house);
            }

            // Keeps the paint of the last house out of later meshes that set no colour, such as
            // the rivers of a tile without roads.
            builder.Color = roofBuilder.Color = uint.MaxValue;
            if (Take(builder) is { } walls)
                yield return new(Surface.Wall, walls);
            if (Take(roofBuilder) is { } roofs)
                yield return new(Surface.Roof, roofs);
        }
    }

    private void Add(MapArea area, Polygon part)
    {
        if (area.Kind != AreaKind.Field)
        {
            AreaMesher.Add(builder, part);
            return;
        }

        // A field is cut into strips with a colour for each crop. All strips still end up in the
        // one mesh of their kind.
        foreach (var (strip, crop) in Crops.Strips(area, part))
        {
            builder.Color = GroundCode.Of(crop, area.Rows.Angle);
            AreaMesher.Add(builder, strip);
        }

        builder.Color = GroundCode.Plain;
    }

    private static MapMesh? Take(MapMeshBuilder builder) => builder.VertexCount == 0 ? null : builder.Take();

    /// <summary>Groups houses that are near each other, so that groups out of view can be culled. Halves them until they are small.</summary>
    private static IEnumerable<House[]> Neighbourhoods(House[] houses)
    {
        // No group is ever empty, so the caller needs no check.
        if (houses.Length <= HousesAPiece)
            return houses.Length > 0 ? [houses] : [];
        var places = Array.ConvertAll(houses, static house => house.Ground.Outline[0]);
        var size = places.Aggregate(Vector2.Max) - places.Aggregate(Vector2.Min);
        // Sorts the houses by their place along the longer side of their bounding box, so that the
        // cut shortens that side.
        Array.Sort(Array.ConvertAll(places, place => size.X > size.Y ? place.X : place.Y), houses);
        // Halves by count and not by distance, so the recursion ends even if all houses share one
        // place. 100 houses become four groups of 25.
        var half = houses.Length / 2;
        return Neighbourhoods(houses[..half]).Concat(Neighbourhoods(houses[half..]));
    }
}
