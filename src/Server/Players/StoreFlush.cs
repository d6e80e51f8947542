using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Brings the log of the open file to the disk, on another thread while players go on, and once for all who have written since the last flush began.
/// </summary>
/// <param name="flush">Returns when the content of a file is on the disk.</param>
/// <param name="onError">Returns the error that those who wait get.</param>
internal sealed class StoreFlush(string log, Action<SafeFileHandle> flush, Func<Exception, StorageException> onError) : IDisposable
{
    /// <summary>Open all the time, because the system reports an error to those who had the file open. SQLite goes on beside it.</summary>
    private readonly SafeFileHandle file = Open(log);

    private bool isNextWaiting;

    /// <summary>Completes when everything is on the disk that was written until now. Fails if that may not be true.</summary>
    public Task Last { get; private set; } = Task.CompletedTask;

    /// <summary>To be called after each write, by one thread at a time.</summary>
    public void Begin()
    {
        // Many may wait for the same flush, and the thread of the next one must not answer them all first.
        if (!Interlocked.Exchange(ref isNextWaiting, true))
            Last = Last.ContinueWith(FlushAfter, default, TaskContinuationOptions.RunContinuationsAsynchronously, TaskScheduler.Default);
    }

    /// <summary>
    /// Writes everything once more. After an error, the system takes for written what the disk lacks, and a killed server may not have flushed it.
    /// It must be done before SQLite moves anything from the log into the file: a power cut meanwhile would leave parts of both.
    /// </summary>
    public static void Repair(string log)
    {
        if (!StoreFiles.HasContent(log))
            return;
        using var from = new FileStream(Open(log), FileAccess.Read);
        using var to = new FileStream(Open(log), FileAccess.Write);
        from.CopyTo(to);
        to.Flush();
        StoreFiles.Flush(to.SafeFileHandle);
    }

    /// <summary>Waits for the last flush. If it has failed, that was reported.</summary>
    public void Dispose()
    {
        Last.ContinueWith(static last => last.Exception, TaskScheduler.Default).Wait();
        file.Dispose();
    }

    private static SafeFileHandle Open(string log) =>
        File.OpenHandle(log, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);

    private void FlushAfter(Task earlier)
    {
        // If it failed, this one fails, too, until the file is opened again.
        earlier.GetAwaiter().GetResult();
        Interlocked.Exchange(ref isNextWaiting, false);
        try
        {
            flush(file);
        }
        catch (Exception e)
        {
            throw onError(e);
        }
    }
}
