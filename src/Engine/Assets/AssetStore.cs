namespace MorvaneWorld.Engine.Assets;

/// <summary>
/// Loads assets by address. Assets in memory are delivered within the call, others later on the main thread. Every load completes, failed
/// ones included, unless the game ends first.
/// </summary>
public sealed class AssetStore(AssetTable table) : IDisposable
{
    private readonly HashSet<AssetLoad> running = [];

    public AssetTable Table { get; } = table;

    /// <summary>Whether any load is in progress.</summary>
    public bool IsBusy => running.Count > 0;

    public AssetHandle<T> Load<T>(string address)
        where T : class
    {
        AssetEntry? entry = null;
        Exception? failure = null;
        try
        {
            entry = Table.Find(address);
        }
        catch (Exception exception)
        {
            failure = exception;
        }

        var load = new AssetLoad(address, entry is { IsShared: false });
        var handle = new AssetHandle(load).As<T>();
        if (entry is null)
        {
            Fail(load, failure ?? new UnknownAssetException(address), Table.ReasonFor(address));
            return handle;
        }

        Task<object> making;
        try
        {
            making = entry.Get();
        }
        catch (Exception exception)
        {
            making = Task.FromException<object>(exception);
        }

        if (making.IsCompleted)
        {
            Finish(load, making, typeof(T));
            return handle;
        }

        running.Add(load);
        var mainThread = Host.Current.MainThread;
        making.ContinueWith(
            done => mainThread.Enqueue(() =>
            {
                if (running.Remove(load))
                    Finish(load, done, typeof(T));
                else if (done.IsCompletedSuccessfully)
                    load.Discard(done.Result);
            }),
            TaskScheduler.Default);
        return handle;
    }

    /// <summary>Releases the asset. If it is still loading, its callbacks are not called.</summary>
    public void Release(AssetHandle handle)
    {
        if (handle.Load is not { IsReleased: false } load)
            return;
        running.Remove(load);
        load.Release();
    }

    /// <summary>Discards what is still loading, because the next game after a restart runs on the same main thread.</summary>
    public void Dispose() => running.Clear();

    private static void Finish(AssetLoad load, Task<object> made, Type wanted)
    {
        if (made.IsFaulted || made.IsCanceled)
            Fail(load, made.Exception?.GetBaseException() ?? new TaskCanceledException(made));
        else if (made.Result is null)
            Fail(load, new UnknownAssetException(load.Address));
        else if (!wanted.IsInstanceOfType(made.Result))
            Fail(load, new WrongAssetException(load.Address, made.Result, wanted));
        else
            load.Succeed(made.Result);
    }

    /// <param name="reason">Begins the log entry, because test runners show only the beginning of long ones.</param>
    private static void Fail(AssetLoad load, Exception why, string reason = "")
    {
        Log.Exception(why, $"{reason}loading \"{load.Address}\"");
        load.Fail(why);
    }
}
