using System.Text.Json.Serialization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Map;

/// <summary>
/// The cell in which the player was last. The client does not report its position, so the cell is inferred from the cells and objects in
/// its requests, and may be wrong by one cell.
/// </summary>
internal sealed class Whereabouts
{
    /// <summary>Visibility range in metres: the neighbouring cells, and those that the client has not unloaded yet.</summary>
    private const double Sight = 2500;

    /// <summary>Distance in metres from the centre of a cell to slightly beyond its corners.</summary>
    private const double Near = 550;

    /// <summary>0 until a request has revealed it.</summary>
    public ulong CellId { get; set; }

    [JsonIgnore]
    public S2CellId? Cell => CellId == 0 ? null : new S2CellId(CellId);

    /// <summary>The best estimate: a position that the client has reported if it is in or near the cell, else the centre of the cell.</summary>
    public S2LatLng? Estimate(S2LatLng? reported) =>
        reported is { IsValid: true } position && (Cell?.Centre.DistanceTo(position) ?? 0) < Near ? position : Cell?.Centre;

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
    /// Infers the player's cell from a request for new cells. The client requests the cells around the player that it has not loaded yet,
    /// so the player is in a cell that touches all of them. If there are several, the nearest to the previous position is used.
    /// </summary>
    public void InferFromNewCells(IReadOnlyList<S2CellId> cells)
    {
        if (cells.Count == 0)
            return;
        var last = cells[^1];
        var before = (Cell is { } known && IsInSight(last) ? known : last).Centre;
        MoveTo(CellsBeside(cells).DefaultIfEmpty(last).MinBy(candidate => candidate.Centre.DistanceTo(before)));
    }

    /// <summary>
    /// Whether a player can see all of these cells. The game asks for no others, and far apart they would cost the server much more time.
    /// </summary>
    public static bool AreAroundOnePlace(IReadOnlyList<S2CellId> cells) => cells.Count == 0 || CellsBeside(cells).Any();

    /// <summary>Limits interaction to visible cells, and keeps requests from making the server compute distant ones.</summary>
    public bool IsInSight(S2CellId cell) => Cell is { } here && (cell == here || cell.Centre.DistanceTo(here.Centre) < Sight);

    /// <summary>A cell and its neighbours.</summary>
    public static List<S2CellId> Block(S2CellId middle)
    {
        List<S2CellId> block = [middle];
        middle.GetAllNeighbors(MapTile.Level, block);
        return block;
    }

    /// <summary>The cells that touch all of the given ones.</summary>
    private static IEnumerable<S2CellId> CellsBeside(IReadOnlyList<S2CellId> cells) =>
        Block(cells[^1]).Where(candidate => !cells.Except(Block(candidate)).Any());
}
