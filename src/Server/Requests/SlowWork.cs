namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Thrown by a request that needs slow work on the map. All players share the queue of requests, so the request is rolled back, the work is
/// done outside of the queue, and then the request is executed again.
/// </summary>
internal sealed class SlowWorkException(Action work) : Exception("Only requests can wait for slow work")
{
    /// <returns>True, because a queue needs a result.</returns>
    public bool Do()
    {
        work();
        return true;
    }
}

/// <summary>The results of the slow work that one request has caused so far, for when it is executed again.</summary>
internal sealed class SlowResults
{
    private readonly List<(object Key, object? Result)> results = [];
    private int next;

    /// <summary>To be called each time before the request is executed.</summary>
    public void Restart() => next = 0;

    /// <param name="key">Tells this work from others of the request. Must be equal each time that the request is executed.</param>
    /// <param name="work">Called on another thread.</param>
    public T Get<T>(object key, Func<T> work)
    {
        if (next < results.Count && results[next].Key.Equals(key))
            return (T)results[next++].Result!;
        // The player has changed in between, by a request from another connection.
        results.RemoveRange(next, results.Count - next);
        throw new SlowWorkException(() => results.Add((key, work())));
    }
}
