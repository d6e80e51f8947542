/*
 * Adds up the item counts of the watched storages and compares the sum with a total set from
 * outside. The sum is computed on each read, so changes in a storage count without any
 * notification.
 */
namespace MorvaneWorld.Player;

public interface IInventorySpaceSink
{
    void SetTotalSpace(int totalSpace);

    void Watch(IStorageCounter storage);

    void WatchRange(params IStorageCounter[] storages);

    void Unwatch(IStorageCounter storage);
}

/// <summary>The size of the inventory and its used space. Counts items, not stacks.</summary>
public sealed class InventorySpace : IInventorySpaceProvider, IInventorySpaceSink
{
    /// <summary>
    /// A set, so that a storage watched twice is not counted twice.
    /// </summary>
    private readonly HashSet<IStorageCounter> storages = [];

    public int TotalSpace { get; private set; }

    public int OccupiedSpace => storages.Sum(storage => storage.ItemsCount());

    /// <summary>
    /// With 10 of 10 used there is no space left. The total is 0 until SetTotalSpace is called, so
    /// this starts as false.
    /// </summary>
    public bool HasSpace => OccupiedSpace < TotalSpace;

    public void SetTotalSpace(int totalSpace) => TotalSpace = totalSpace;

    public void Watch(IStorageCounter storage) => storages.Add(storage);

    public void WatchRange(params IStorageCounter[] storages) => this.storages.UnionWith(storages);

    public void Unwatch(IStorageCounter storage) => storages.Remove(storage);
}
