namespace MorvaneWorld.Backend;

/// <summary>The map cells that the server should preload for the player.</summary>
public interface IPlayerCells
{
    /// <summary>The S2 cell in which the player stands, and those around it.</summary>
    IReadOnlyList<ulong> GetPlayerCellAndNeighborsIds(int level);
}
