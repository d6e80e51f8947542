namespace MorvaneWorld.Platform;

/// <summary>Loads assets for their owners. Use a link instead of calling it directly.</summary>
public interface IAddressablesManager
{
    /// <summary>Whether any asset is being loaded. The start-up waits for this in several places.</summary>
    bool IsBusy { get; }

    event Action? Initialized;

    void Initialize();

    /// <summary>Loads the asset at the link's address. An owner must release an address before loading it again.</summary>
    AssetHandle<T> LoadAssetAsync<T>(IAddressablesLink<T> link)
        where T : class;

    void ReleaseInstance<T>(IAddressablesLink<T> link)
        where T : class;
}
