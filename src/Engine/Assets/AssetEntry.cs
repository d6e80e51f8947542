namespace MorvaneWorld.Engine.Assets;

/// <summary>One loadable asset, possibly under several addresses.</summary>
/// <param name="isShared">Created on first use and then kept, instead of once for each load.</param>
internal sealed class AssetEntry(Func<Task<object>> make, bool isShared = true)
{
    private Task<object>? asset;

    /// <summary>How many loads hold it.</summary>
    public int Users { get; set; }

    public Task<object> Get()
    {
        if (!isShared)
            return make();
        // A failed attempt is not cached, so that the next request retries.
        if (asset is null or { IsFaulted: true } or { IsCanceled: true })
            asset = make();
        return asset;
    }

    public void Forget()
    {
        if (asset is { IsCompletedSuccessfully: true } made)
        {
            if (made.Result is Drawing.DrawingResource resource)
                resource.Destroy();
            else
                (made.Result as IDisposable)?.Dispose();
        }

        asset = null;
    }
}
