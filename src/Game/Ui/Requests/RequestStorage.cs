namespace MorvaneWorld.Ui;

/// <summary>
/// Requests of several requesters for a shared resource, by priority. The owner is notified when another request becomes the highest, and
/// when the last one is removed. With equal priorities it works like a lock that is released when all requesters have withdrawn.
/// </summary>
/// <remarks>
/// There is no notification when the highest request is withdrawn while others remain; the owner has to check that itself. Withdrawing the
/// one below it reports the highest again. A second request by the same requester does not replace the data of the first.
/// </remarks>
public sealed class RequestStorage<T>(Action<T>? onHighestRequesterChanged = null, Action<T>? onStorageCleared = null)
    where T : RequestData
{
    public const int DEFAULT_PRIORITY = 0;

    /// <summary>In ascending order of priority.</summary>
    private readonly List<OrderedItem> requests = [];

    public int Count => requests.Count;

    /// <summary>The request with the highest priority.</summary>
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

    /// <summary>Removes all requests without notifying the owner.</summary>
    public void Clear() => requests.Clear();

    private void Sort()
    {
        // Insertion sort: there are few requests, which are usually in order. It keeps the order of equal priorities.
        for (var i = 1; i < requests.Count; i++)
        {
            for (var at = i; at > 0 && requests[at - 1].Priority > requests[at].Priority; at--)
                (requests[at - 1], requests[at]) = (requests[at], requests[at - 1]);
        }
    }

    private readonly record struct OrderedItem(int Priority, T Data);
}
