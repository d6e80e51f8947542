using System.Runtime.CompilerServices;

namespace MorvaneWorld.Platform;

/// <summary>A reference to an asset by one owner, who loads and releases it through the link.</summary>
public interface IAddressablesLink<T>
    where T : class
{
    /// <summary>A unique number of the owner.</summary>
    int OwnerHash { get; }

    string OwnerName { get; }

    string Address { get; }

    AssetHandle<T> OperationHandle { get; }

    /// <summary>Calls back with the asset, immediately if it is already loaded. Not called after a release.</summary>
    void LoadAsset(Action<T> onAssetLoaded);

    void ReleaseAsset();
}

/// <summary>Base of the links. After a failed load the same link does not retry.</summary>
public abstract class AddressablesLink<T> : IAddressablesLink<T>
    where T : class
{
    private static readonly ConditionalWeakTable<object, StrongBox<int>> OwnerNumbers = [];
    private readonly IAddressablesManager addressablesManager;
    private bool loadingFailed;

    protected AddressablesLink(IAddressablesManager addressablesManager, object owner, string address)
    {
        this.addressablesManager = addressablesManager;
        OwnerHash = OwnerNumbers.GetValue(owner, static _ => new StrongBox<int>(Identity.Next())).Value;
        OwnerName = owner.ToString() ?? "";
        Address = address.ToLowerInvariant();
    }

    public int OwnerHash { get; }

    public string OwnerName { get; }

    public string Address { get; protected init; }

    public AssetHandle<T> OperationHandle { get; private set; }

    public bool IsReleased { get; private set; }

    public bool LoadingInProgress => OperationHandle.IsValid && !OperationHandle.IsDone;

    public void LoadAsset(Action<T> onAssetLoaded) => LoadAsset(onAssetLoaded, null);

    /// <param name="onFailed">Called instead if the asset could not be loaded.</param>
    public void LoadAsset(Action<T> onAssetLoaded, Action? onFailed)
    {
        if (!loadingFailed)
        {
            IsReleased = false;
            if (!OperationHandle.IsValid || OperationHandle.Status == AssetStatus.Failed)
                OperationHandle = addressablesManager.LoadAssetAsync(this);
            if (!OperationHandle.IsDone)
            {
                OperationHandle.WhenDone(_ => OnLoadingCompleted(onAssetLoaded, onFailed));
                return;
            }
        }

        OnLoadingCompleted(onAssetLoaded, onFailed);
    }

    public void ReleaseAsset()
    {
        IsReleased = true;
        addressablesManager.ReleaseInstance(this);
    }

    /// <summary>Delivered if the asset could not be loaded. Null for no callback.</summary>
    protected virtual T? Fallback => null;

    private void OnLoadingCompleted(Action<T> onAssetLoaded, Action? onFailed)
    {
        if (IsReleased)
            return;
        loadingFailed |= OperationHandle is not { IsValid: true, Status: AssetStatus.Succeeded };
        if ((loadingFailed ? Fallback : OperationHandle.Result) is { } asset)
            onAssetLoaded(asset);
        else
            onFailed?.Invoke();
    }
}
