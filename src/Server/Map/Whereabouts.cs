using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Map;

/// <summary>Where the player is, as far as their game has said since it connected. Not kept.</summary>
internal sealed class Whereabouts
{
    /// <summary>In metres: the neighbouring cells, and those that the game has not yet let go.</summary>
    private const double Sight = 2500;

    /// <summary>The cell in which the player stands.</summary>
    public S2CellId? Cell { get; private set; }

    /// <summary>The game names the neighbours first and the player's own cell last.</summary>
    public void Update(IReadOnlyList<ulong> cells)
    {
        if (cells.Count > 0 && World.IsMapCell(cells[^1]))
            Cell = new S2CellId(cells[^1]);
    }

    /// <summary>Nobody reaches farther than they can see, nor makes the server explore the world for nothing.</summary>
    public bool IsInSight(S2CellId cell) => Cell is { } here && (cell == here || cell.Centre.DistanceTo(here.Centre) < Sight);
}
