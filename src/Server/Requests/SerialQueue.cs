using System.Diagnostics;

namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Runs work items one at a time. An item that finds the queue idle runs at once on the calling thread; a waiting one blocks no thread.
/// Of the waiting items, those of the network that has used the least time lately come first, and among these those of the player who has.
/// So clients with many or expensive requests delay mainly themselves.
/// </summary>
/// <param name="favoursOldest">
/// Whether one turn in four belongs to the oldest player of the network. A stranger at the same address can bring any number of new players, so
/// if items take long, even a fair share is too little.
/// </param>
/// <param name="favoursNewest">
/// Whether the newest item of a sender comes first, for senders that are only known by their address. A stranger at the same address can fill the
/// queue, and the connections of those who wait behind them would be closed to make room.
/// </param>
internal sealed class SerialQueue(bool favoursOldest = false, bool favoursNewest = false) : IDisposable
{
    private const int TotalOfNetwork = -1;

    private const int MaxUsages = 10_000;

    /// <summary>Used time is halved by the first item after each such period.</summary>
    private static readonly TimeSpan HalfLife = TimeSpan.FromSeconds(10);

    /// <summary>The time that a player, or a whole network, has used lately.</summary>
    private sealed class Usage
    {
        private long ticks;

        public long Ticks => Interlocked.Read(ref ticks);

        public void Add(long more) => Interlocked.Add(ref ticks, more);
    }

    private readonly record struct Item(Usage Network, Usage Player, long Since, Action Run);

    private readonly Lock gate = new();
    private readonly List<Item> waiting = [];
    private readonly Dictionary<Sender, Usage> usages = [];
    private readonly ManualResetEventSlim idleAfterClose = new();
    private long lastHalving = Stopwatch.GetTimestamp();
    private bool isBusy;
    private bool isClosed;

    /// <summary>How many work items wait.</summary>
    public int Length
    {
        get
        {
            lock (gate)
                return waiting.Count;
        }
    }

    /// <summary>The task completes with the result or the exception of the work.</summary>
    /// <param name="cancel">Takes the work out of the queue, unless it has begun.</param>
    public Task<T> Run<T>(Sender sender, Func<T> work, CancellationToken cancel = default)
    {
        Usage network, player;
        lock (gate)
        {
            if (isClosed)
                return Task.FromException<T>(new ObjectDisposedException(nameof(SerialQueue)));
            network = UsageOf(new(sender.Network, TotalOfNetwork));
            player = UsageOf(sender);
            if (isBusy)
                return Enqueue(network, player, sender.Since, work, cancel);
            isBusy = true;
        }

        var start = Stopwatch.GetTimestamp();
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
            Count(network, player, start);
            RunWaiting();
        }
    }

    /// <inheritdoc cref="Run{T}"/>
    public Task Run(Sender sender, Action work, CancellationToken cancel = default) => Run(sender, () =>
    {
        work();
        return true;
    }, cancel);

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

    private Task<T> Enqueue<T>(Usage network, Usage player, long since, Func<T> work, CancellationToken cancel)
    {
        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        CancellationTokenRegistration canceling = default;
        var item = new Item(network, player, since, () =>
        {
            canceling.Dispose();
            try
            {
                result.SetResult(work());
            }
            catch (Exception e)
            {
                result.SetException(e);
            }
        });
        waiting.Add(item);
        canceling = cancel.UnsafeRegister(_ =>
        {
            lock (gate)
                if (waiting.Remove(item))
                    result.SetCanceled(cancel);
        }, null);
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
            Item next;
            lock (gate)
            {
                if (waiting.Count == 0)
                {
                    SetIdle();
                    return;
                }

                next = TakeNext();
            }

            var start = Stopwatch.GetTimestamp();
            next.Run();
            Count(next.Network, next.Player, start);
        }
    }

    private Item TakeNext()
    {
        var isTurnOfOldest = favoursOldest && Random.Shared.Next(4) == 0;
        var first = 0;
        for (var i = 1; i < waiting.Count; i++)
            if (IsBefore(waiting[i], waiting[first]))
                first = i;
        var item = waiting[first];
        waiting.RemoveAt(first);
        return item;

        bool IsBefore(Item a, Item b) =>
            a.Network != b.Network ? a.Network.Ticks < b.Network.Ticks
            : isTurnOfOldest && a.Since != b.Since ? a.Since < b.Since
            : a.Player != b.Player ? a.Player.Ticks < b.Player.Ticks
            : favoursNewest;
    }

    private static void Count(Usage network, Usage player, long start)
    {
        var ticks = Stopwatch.GetTimestamp() - start;
        network.Add(ticks);
        player.Add(ticks);
    }

    private Usage UsageOf(Sender sender)
    {
        if (Stopwatch.GetElapsedTime(lastHalving) > HalfLife)
            HalveUsages();
        if (usages.TryGetValue(sender, out var known))
            return known;
        // A stranger can have any number of addresses.
        if (usages.Count == MaxUsages)
            usages.Clear();
        return usages[sender] = new();
    }

    private void HalveUsages()
    {
        lastHalving = Stopwatch.GetTimestamp();
        foreach (var (sender, usage) in usages)
        {
            usage.Add(-(usage.Ticks + 1) / 2);
            if (usage.Ticks == 0)
                usages.Remove(sender);
        }
    }

    private void SetIdle()
    {
        isBusy = false;
        if (isClosed)
            idleAfterClose.Set();
    }
}
