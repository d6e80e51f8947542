namespace MorvaneWorld.Backend;

/// <summary>The map cells that the server should preload for the player.</summary>
public interface IPlayerCells
{
    /// <summary>The S2 cell of the player and its neighbours.</summary>
    IReadOnlyList<ulong> GetPlayerCellAndNeighborsIds(int level);
}
