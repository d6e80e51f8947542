using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Assets;

/// <summary>One load in progress. Handles refer to it; two handles of the same load are equal.</summary>
/// <param name="ownsAsset">Whether the asset was created for this load alone, and ends with it.</param>
internal sealed class AssetLoad(string address, bool ownsAsset)
{
    private Action? completed;

    public string Address { get; } = address;

    public AssetStatus Status { get; private set; }

    public object? Result { get; private set; }

    public Exception? Failure { get; private set; }

    public bool IsReleased { get; private set; }

    /// <summary>Calls back once when the load ends, or immediately if it already has.</summary>
    public void WhenDone(Action listener)
    {
        if (IsReleased)
            return;
        if (Status == AssetStatus.None)
            completed += listener;
        else
            listener();
    }

    public void Succeed(object result) => End(AssetStatus.Succeeded, result, null);

    public void Fail(Exception why) => End(AssetStatus.Failed, null, why);

    public void Release()
    {
        IsReleased = true;
        completed = null;
        Discard(Result);
        Result = null;
    }

    /// <summary>Frees the memory on the graphics card of an asset that nobody will get any more.</summary>
    public void Discard(object? asset)
    {
        if (ownsAsset)
            (asset as DrawingResource)?.Destroy();
    }

    private void End(AssetStatus status, object? result, Exception? failure)
    {
        if (IsReleased || Status != AssetStatus.None)
            return;
        Status = status;
        Result = result;
        Failure = failure;
        var listeners = completed;
        completed = null;
        if (listeners is null)
            return;
        foreach (var listener in listeners.GetInvocationList())
            Guard.Run((Action)listener, $"after loading \"{Address}\"");
    }
}
