namespace MorvaneWorld.Player;

/// <summary>How much of a bag is taken.</summary>
public interface IInventorySpaceProvider
{
    int OccupiedSpace { get; }

    int TotalSpace { get; }

    bool HasSpace { get; }
}
