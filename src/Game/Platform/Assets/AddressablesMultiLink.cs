namespace MorvaneWorld.Platform;

/// <summary>A link shared by several requesters. The asset is released when the last of them releases it.</summary>
public sealed class AddressablesMultiLink<T>(AddressablesLink<T> link)
    where T : class
{
    private readonly HashSet<object> assetRequests = new(ReferenceEqualityComparer.Instance);
    private readonly List<(object Requester, Action<T> OnAssetLoaded)> waiting = [];

    public string Address => link.Address;

    /// <summary>Calls back once. A second call by the same requester while the asset is loading is ignored.</summary>
    public void LoadAsset(object requester, Action<T> onAssetLoaded)
    {
        assetRequests.Add(requester);
        if (!waiting.Exists(request => request.Requester == requester))
            waiting.Add((requester, onAssetLoaded));
        if (!link.LoadingInProgress)
            link.LoadAsset(OnAssetLoaded);
    }

    public void ReleaseAsset(object requester)
    {
        waiting.RemoveAll(request => request.Requester == requester);
        if (assetRequests.Remove(requester) && assetRequests.Count == 0)
            link.ReleaseAsset();
    }

    public void ReleaseAllLinks()
    {
        assetRequests.Clear();
        waiting.Clear();
        link.ReleaseAsset();
    }

    private void OnAssetLoaded(T asset)
    {
        (object, Action<T> OnAssetLoaded)[] requests = [.. waiting];
        waiting.Clear();
        foreach (var (_, onAssetLoaded) in requests)
            onAssetLoaded(asset);
    }
}
