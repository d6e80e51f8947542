/*
 * Writes one line per area, house, road, river and tree in the order of the tile's lists, so two
 * tiles with the same objects in another order give different texts.
 */
namespace MorvaneWorld.Tests.Geo;

/// <summary>Describes a tile as text, to compare two of them.</summary>
internal static class MapText
{
    public static string Of(MapTile tile) => string.Join('\n',
    [
        .. tile.Areas.Select(area => $"{area.Kind} {area.Id} {string.Join(" and ", area.Parts.Select(Of))}"),
        .. tile.Houses.Select(house => $"House {house.Id} {house.Height} {house.Roof} {Of(house.Ground)}"),
        .. tile.Roads.Select(road => $"{road.Usage} {road.Id} {road.IsBridge} {Of(road.Line)}"),
        .. tile.WaterLines.Select(river => $"River {river.Id} {river.Width} {Of(river.Line)}"),
        .. tile.Trees.Select(tree => $"{tree.Kind} {Of([tree.At])}"),
    ]);

    private static string Of(Polygon polygon) => string.Join(" without ", polygon.Holes.Prepend(polygon.Outline).Select(Of));

    /// <summary>
    /// Rounds to centimetres, so smaller differences between two tiles do not show.
    /// </summary>
    private static string Of(Vector2[] line) => string.Join(' ', line.Select(point => $"{point.X:0.00},{point.Y:0.00}"));
}
