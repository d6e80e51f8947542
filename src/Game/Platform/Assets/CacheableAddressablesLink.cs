namespace MorvaneWorld.Platform;

/// <summary>
/// A link to an asset that will be needed again. It does not cache anything itself, because the asset table keeps created assets.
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
