namespace MorvaneWorld.Engine.Assets;

/// <summary>One load in progress. Handles refer to it; two handles of the same load are equal.</summary>
internal sealed class AssetLoad(string address)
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
        Result = null;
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
