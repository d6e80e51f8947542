using MorvaneWorld.Geo;

namespace MorvaneWorld.Backend;

/// <summary>A player who stands by a river and never moves.</summary>
public sealed class CellsByTheRiver : IPlayerCells
{
    private static readonly S2LatLng Place = new(51.5073, -0.1276);

    public IReadOnlyList<ulong> GetPlayerCellAndNeighborsIds(int level)
    {
        var cell = S2CellId.FromLatLng(Place).ParentForLevel(level);
        var cells = new List<S2CellId> { cell };
        cell.GetAllNeighbors(level, cells);
        return [.. cells.Select(each => each.Id)];
    }
}
