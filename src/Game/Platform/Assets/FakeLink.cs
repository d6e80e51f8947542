namespace MorvaneWorld.Platform;

/// <summary>A link to an asset that already exists. It does not call back after its release.</summary>
public sealed class FakeLink<T>(T? asset) : IAddressablesLink<T>
    where T : class
{
    public int OwnerHash => 0;

    public string OwnerName => "";

    public string Address => "";

    public AssetHandle<T> OperationHandle => default;

    public void LoadAsset(Action<T> onAssetLoaded) => onAssetLoaded(asset!);

    public void ReleaseAsset() => asset = null;
}
