namespace MorvaneWorld.Player;

/// <summary>Provides the used space of a bag.</summary>
public interface IInventorySpaceProvider
{
    int OccupiedSpace { get; }

    int TotalSpace { get; }

    bool HasSpace { get; }
}
