namespace MorvaneWorld.Engine.Assets;

/// <summary>One loadable asset, possibly under several addresses. Created on first use, then shared.</summary>
internal sealed class AssetEntry(Func<Task<object>> make)
{
    private Task<object>? asset;

    /// <summary>How many loads hold it.</summary>
    public int Users { get; set; }

    public Task<object> Get()
    {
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
