namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Runs work items one at a time, in order. An item that finds the queue idle runs at once on the calling thread; a waiting one blocks
/// no thread.
/// </summary>
internal sealed class SerialQueue : IDisposable
{
    private readonly Lock gate = new();
    private readonly Queue<Action> waiting = [];
    private readonly ManualResetEventSlim idleAfterClose = new();
    private bool isBusy;
    private bool isClosed;

    /// <summary>The task completes with the result or the exception of the work.</summary>
    public Task<T> Run<T>(Func<T> work)
    {
        lock (gate)
        {
            if (isClosed)
                return Task.FromException<T>(new ObjectDisposedException(nameof(SerialQueue)));
            if (isBusy)
                return Enqueue(work);
            isBusy = true;
        }

        try
        {
            return Task.FromResult(work());
        }
        catch (Exception e)
        {
            return Task.FromException<T>(e);
        }
        finally
        {
            RunWaiting();
        }
    }

    /// <summary>Rejects new work and waits until the queued items have run.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            if (!isBusy)
                idleAfterClose.Set();
        }

        idleAfterClose.Wait();
    }

    private Task<T> Enqueue<T>(Func<T> work)
    {
        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Enqueue(() =>
        {
            try
            {
                result.SetResult(work());
            }
            catch (Exception e)
            {
                result.SetException(e);
            }
        });
        return result.Task;
    }

    /// <summary>Continues with the waiting items on a pool thread, so that they do not delay the caller.</summary>
    private void RunWaiting()
    {
        lock (gate)
        {
            if (waiting.Count == 0)
                SetIdle();
            else
                ThreadPool.UnsafeQueueUserWorkItem(static queue => queue.RunAll(), this, preferLocal: false);
        }
    }

    private void RunAll()
    {
        while (true)
        {
            Action work;
            lock (gate)
            {
                if (waiting.Count == 0)
                {
                    SetIdle();
                    return;
                }

                work = waiting.Dequeue();
            }

            work();
        }
    }

    private void SetIdle()
    {
        isBusy = false;
        if (isClosed)
            idleAfterClose.Set();
    }
}
