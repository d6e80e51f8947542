namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Runs work items one at a time. Whoever had a turn goes to the end of the queue: their network behind all others, and the player behind those
/// of the same network. So clients with many requests delay mainly themselves.
/// </summary>
internal sealed class SerialQueue : IDisposable
{
    private readonly List<(Sender Sender, Task Result, Action Run)> waiting = [];

    /// <summary>Used while the queue is sorted: those of other networks, of the same network, and of the same sender.</summary>
    private readonly List<(Sender, Task, Action)>[] groups = [[], [], []];

    private bool isBusy;
    private bool isClosed;

    /// <summary>
    /// The task completes with the result or the exception of the work. That runs on the calling thread if the queue is idle, because waking
    /// another one for each request takes time.
    /// </summary>
    /// <param name="cancel">Takes the work out of the queue, unless it has begun.</param>
    public Task<T> Run<T>(Sender sender, Func<T> work, CancellationToken cancel = default)
    {
        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        var canceling = cancel.UnsafeRegister(_ => result.TrySetCanceled(cancel), null);
        lock (waiting)
        {
            ObjectDisposedException.ThrowIf(isClosed, this);
            waiting.Add((sender, result.Task, RunWork));
            if (isBusy)
                return result.Task;
            isBusy = true;
        }

        if (RunNext())
            ThreadPool.UnsafeQueueUserWorkItem(static queue => queue.RunAll(), this, preferLocal: false);
        return result.Task;

        void RunWork()
        {
            canceling.Dispose();
            if (result.Task.IsCanceled)
                return;
            try
            {
                result.SetResult(work());
            }
            catch (Exception e)
            {
                result.SetException(e);
            }
        }
    }

    /// <summary>Rejects new work and waits until the queued items have run.</summary>
    public void Dispose()
    {
        lock (waiting)
        {
            isClosed = true;
            while (isBusy)
                Monitor.Wait(waiting);
        }
    }

    private void RunAll()
    {
        while (RunNext())
        {
        }
    }

    /// <summary>Returns whether more items wait.</summary>
    private bool RunNext()
    {
        Sender sender;
        Action run;
        lock (waiting)
        {
            (sender, _, run) = waiting[0];
            waiting.RemoveAt(0);
        }

        run();
        lock (waiting)
        {
            MoveToEnd(sender);
            isBusy = waiting.Count > 0;
            if (!isBusy)
                Monitor.PulseAll(waiting);
            return isBusy;
        }
    }

    private void MoveToEnd(Sender sender)
    {
        foreach (var item in waiting)
            if (!item.Result.IsCanceled)
                groups[item.Sender == sender ? 2 : Equals(item.Sender.Network, sender.Network) ? 1 : 0].Add(item);
        waiting.Clear();
        foreach (var group in groups)
        {
            waiting.AddRange(group);
            group.Clear();
        }
    }
}
