namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Everybody's turn, one after the other, in the order in which they came. Who finds nobody before them has their turn
/// at once, on their own thread; whoever waits holds no thread meanwhile.
/// </summary>
internal sealed class TurnQueue : IDisposable
{
    private readonly Lock gate = new();
    private readonly Queue<Action> waiting = [];
    private readonly ManualResetEventSlim isOver = new();
    private bool isBusy;
    private bool isClosed;

    /// <summary>What the work throws comes out here, and concerns nobody else.</summary>
    public Task<T> Run<T>(Func<T> work)
    {
        lock (gate)
        {
            if (isClosed)
                return Task.FromException<T>(new ObjectDisposedException(nameof(TurnQueue)));
            if (isBusy)
                return Wait(work);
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
            PassOn();
        }
    }

    /// <summary>Those already waiting still have their turn.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            if (!isBusy)
                isOver.Set();
        }

        isOver.Wait();
    }

    private Task<T> Wait<T>(Func<T> work)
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

    /// <summary>Those who came meanwhile do not hold up this answer.</summary>
    private void PassOn()
    {
        lock (gate)
        {
            if (waiting.Count == 0)
                Rest();
            else
                ThreadPool.UnsafeQueueUserWorkItem(static turns => turns.Work(), this, preferLocal: false);
        }
    }

    private void Work()
    {
        while (true)
        {
            Action turn;
            lock (gate)
            {
                if (waiting.Count == 0)
                {
                    Rest();
                    return;
                }

                turn = waiting.Dequeue();
            }

            turn();
        }
    }

    private void Rest()
    {
        isBusy = false;
        if (isClosed)
            isOver.Set();
    }
}
