/*
 * Keeps a ledger of loads, keyed by owner hash and address, so that an owner must release an
 * address before loading it again. LoadAssetAsync enters the handle it gets from the store, and
 * ReleaseInstance strikes it out and hands it back. A load that fails leaves no entry, so its
 * owner may try again.
 */
namespace MorvaneWorld.Platform;

/// <summary>Tracks which owner holds which address. The engine's asset store loads and shares the assets.</summary>
public sealed class AddressablesManager(AssetStore store) : IAddressablesManager
{
    private readonly Dictionary<(int Owner, string Address), AssetHandle> held = [];

    public event Action? Initialized;

    public bool IsBusy => store.IsBusy;

    public void Initialize() => Initialized?.Invoke();

    public AssetHandle<T> LoadAssetAsync<T>(IAddressablesLink<T> link)
        where T : class
    {
        if (string.IsNullOrEmpty(link.Address))
            return default;
        var key = (link.OwnerHash, link.Address);
        if (held.ContainsKey(key))
        {
            throw new InvalidOperationException(
                $"{link.GetType().Name} is trying to access {link.Address}, but it still didn't release previous resource.");
        }

        MWLogger.Log(MWLoggerGroup.AddressableAssets, $"{link.OwnerName} loads {link.Address}");
        var handle = store.Load<T>(link.Address);
        if (handle.Status == AssetStatus.Failed)
            return handle;
        held[key] = handle;
        handle.WhenDone(done =>
        {
            // The owner may have released and reloaded the address by now, so the entry goes only
            // if it still holds this handle.
            if (done.Status == AssetStatus.Failed && held.TryGetValue(key, out var known) && known == done)
                held.Remove(key);
        });
        return handle;
    }

    public void ReleaseInstance<T>(IAddressablesLink<T> link)
        where T : class
    {
        var key = (link.OwnerHash, link.Address);
        // A second release finds no entry and does nothing.
        if (!held.TryGetValue(key, out var handle) || handle != link.OperationHandle)
            return;
        MWLogger.Log(MWLoggerGroup.AddressableAssets, $"{link.OwnerName} releases {link.Address}");
        held.Remove(key);
        store.Release(handle);
    }
}
