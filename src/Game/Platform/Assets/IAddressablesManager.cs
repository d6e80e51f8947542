namespace MorvaneWorld.Platform;

/// <summary>Loads assets for their owners. Use a link instead of calling it directly.</summary>
public interface IAddressablesManager
{
    /// <summary>While any load is on its way. Several steps of the game wait for this to end.</summary>
    bool IsBusy { get; }

    event Action? Initialized;

    void Initialize();

    /// <summary>The asset at the link's address. An owner has to let go of an address before it may ask for it again.</summary>
    AssetHandle<T> LoadAssetAsync<T>(IAddressablesLink<T> link)
        where T : class;

    void ReleaseInstance<T>(IAddressablesLink<T> link)
        where T : class;
}
