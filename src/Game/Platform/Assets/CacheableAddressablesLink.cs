namespace MorvaneWorld.Platform;

/// <summary>
/// A link to something that will be wanted again. It needs no cache of its own: the table of assets keeps what it has made
/// until it is told to drop what nobody holds.
/// </summary>
public sealed class CacheableAddressablesLink<T>(IAddressablesLink<T> link) : IAddressablesLink<T>
    where T : class
{
    public int OwnerHash => link.OwnerHash;

    public string OwnerName => link.OwnerName;

    public string Address => link.Address;

    public AssetHandle<T> OperationHandle => link.OperationHandle;

    public void LoadAsset(Action<T> onAssetLoaded) => link.LoadAsset(onAssetLoaded);

    public void ReleaseAsset() => link.ReleaseAsset();
}
