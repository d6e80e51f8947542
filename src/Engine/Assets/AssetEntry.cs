namespace MorvaneWorld.Engine.Assets;

/// <summary>One loadable asset, possibly under several addresses.</summary>
/// <param name="isShared">Created on first use and then kept, instead of once for each load.</param>
internal sealed class AssetEntry(Func<Task<object>> make, bool isShared = true)
{
    private Task<object>? asset;

    public bool IsShared => isShared;

    public Task<object> Get()
    {
        if (!isShared)
            return make();
        // A failed attempt is not cached, so that the next request retries.
        if (asset is null or { IsFaulted: true } or { IsCanceled: true })
            asset = make();
        return asset;
    }
}
