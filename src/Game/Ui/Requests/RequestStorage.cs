namespace MorvaneWorld.Ui;

/// <summary>
/// What several requesters want of one shared thing, by priority. Its owner hears when another request wins, and when the
/// last one is gone. With equal priorities it is a lock that opens when everybody has let go.
/// </summary>
/// <remarks>
/// Withdrawing the request that wins while others remain tells nobody: an owner that must go back to the next one looks for
/// itself. A repeated request keeps the data that it first came with.
/// </remarks>
public sealed class RequestStorage<T>(Action<T>? onHighestRequesterChanged = null, Action<T>? onStorageCleared = null)
    where T : RequestData
{
    public const int DEFAULT_PRIORITY = 0;

    /// <summary>Lowest first.</summary>
    private readonly List<OrderedItem> requests = [];

    public int Count => requests.Count;

    /// <summary>The request that wins at the moment.</summary>
    public T? Highest => requests.Count > 0 ? requests[^1].Data : null;

    public void Add(T data) => Add(DEFAULT_PRIORITY, data);

    public void Add(int priority, T data)
    {
        var known = requests.FindIndex(request => request.Data.Requester.Equals(data.Requester));
        if (known >= 0)
            requests[known] = requests[known] with { Priority = priority };
        if (requests.Count == 0 || requests[^1].Priority < priority)
            onHighestRequesterChanged?.Invoke(data);
        if (known < 0)
            requests.Add(new OrderedItem(priority, data));
        Sort();
    }

    public void Remove(object requester)
    {
        var index = requests.FindLastIndex(request => request.Data.Requester.Equals(requester));
        if (index < 0)
            return;
        var removed = requests[index].Data;
        requests.RemoveAt(index);
        if (requests.Count == 0)
            onStorageCleared?.Invoke(removed);
        else if (index == requests.Count - 1)
            onHighestRequesterChanged?.Invoke(requests[^1].Data);
    }

    /// <summary>Forgets everything, quietly.</summary>
    public void Clear() => requests.Clear();

    private void Sort()
    {
        // Few entries, nearly always in order; those of equal priority stay as they came.
        for (var i = 1; i < requests.Count; i++)
        {
            for (var at = i; at > 0 && requests[at - 1].Priority > requests[at].Priority; at--)
                (requests[at - 1], requests[at]) = (requests[at], requests[at - 1]);
        }
    }

    private readonly record struct OrderedItem(int Priority, T Data);
}
