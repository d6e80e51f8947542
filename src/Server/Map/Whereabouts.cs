using System.Text.Json.Serialization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Map;

/// <summary>
/// The last cell in which the player is known to have been. The game never reports its position, so this is inferred from the
/// cells, things and places that its requests name, and may be off by a cell.
/// </summary>
internal sealed class Whereabouts
{
    /// <summary>In metres: the neighbouring cells, and those that the game has not yet unloaded.</summary>
    private const double Sight = 2500;

    /// <summary>In metres from the middle of a cell: a little beyond its corners.</summary>
    private const double Near = 550;

    /// <summary>0 until the game has named one.</summary>
    public ulong CellId { get; set; }

    [JsonIgnore]
    public S2CellId? Cell => CellId == 0 ? null : new S2CellId(CellId);

    /// <summary>Where the game last asked for the weather. Never stored.</summary>
    [JsonIgnore]
    public S2LatLng? LastPosition { get; set; }

    /// <summary>The best guess: the last position while it lies in or near the cell, else the middle of the cell.</summary>
    [JsonIgnore]
    public S2LatLng? Position =>
        LastPosition is { IsValid: true } last && (Cell?.Centre.DistanceTo(last) ?? 0) < Near ? last : Cell?.Centre;

    public void MoveTo(S2CellId cell)
    {
        if (World.IsMapCell(cell.Id))
            CellId = cell.Id;
    }

    public void MoveTo(S2LatLng place)
    {
        if (place.IsValid)
            MoveTo(S2CellId.FromLatLng(place).ParentForLevel(MapTile.Level));
    }

    /// <summary>
    /// The game asks only for those cells around the player that it has not loaded yet. So the player is in a cell that touches
    /// all of them; of several such cells, in the one nearest to where they were.
    /// </summary>
    public void InferFromNewCells(IReadOnlyList<S2CellId> cells)
    {
        if (cells.Count == 0)
            return;
        var last = cells[^1];
        var before = (Cell is { } known && IsInSight(last) ? known : last).Centre;
        var candidates = Block(last).Where(candidate => cells.All(Block(candidate).Contains));
        MoveTo(candidates.DefaultIfEmpty(last).MinBy(candidate => candidate.Centre.DistanceTo(before)));
    }

    /// <summary>Limits interaction to visible cells, and keeps requests from making the server compute distant ones.</summary>
    public bool IsInSight(S2CellId cell) => Cell is { } here && (cell == here || cell.Centre.DistanceTo(here.Centre) < Sight);

    private static List<S2CellId> Block(S2CellId middle)
    {
        List<S2CellId> block = [middle];
        middle.GetAllNeighbors(MapTile.Level, block);
        return block;
    }
}
