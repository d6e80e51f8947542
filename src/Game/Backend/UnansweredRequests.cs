namespace MorvaneWorld.Backend;

/// <param name="Starts">How many starts of the game have sent it again in vain.</param>
public sealed record UnansweredRequest(long Id, byte[] Frame, int Starts = 0);

/// <summary>
/// Requests that do something for the player and have no response yet. The next start of the game sends them first, so that a fight won
/// without a connection still counts. The server executes a request only once, even if it had received it before.
/// </summary>
public sealed class UnansweredRequests(UnansweredRequestFiles files, DataFolder folder)
{
    private const int MaxStartsInVain = 3;

    private readonly Lock gate = new();
    private readonly HashSet<long> fromLastStart = [];
    private readonly List<UnansweredRequest> requests = [];
    private IReadOnlyList<UnansweredRequest> saved = [];
    private string? file;
    private long? firstOfThisStart;
    private long? oldestBefore;
    private bool isPlayerDeleted;
    private bool isStartCounted;

    /// <summary>
    /// Whether the request was made before this start. Nobody waits for its response, and the player's state is requested after it.
    /// </summary>
    public bool IsFromLastStart(long requestId) => fromLastStart.Contains(requestId);

    /// <summary>
    /// Called when the server is ready for requests. Returns those of earlier starts, in their order, and none when the same server is
    /// connected again.
    /// </summary>
    /// <param name="playerKey">See <see cref="ServerLocator.PlayerKey"/>.</param>
    public IReadOnlyList<UnansweredRequest> Load(string playerKey, bool isTesting)
    {
        lock (gate)
        {
            var path = UnansweredRequestFiles.FileOf(folder, playerKey, isTesting);
            if (path == file)
                return [];
            // The previous server's file keeps its requests.
            Save();
            file = path;
            saved = files.Find(path);
            var found = saved.ExceptBy(requests.Select(request => request.Id), request => request.Id).ToArray();
            fromLastStart.UnionWith(found.Select(request => request.Id));
            requests.InsertRange(0, found);
            Save();
            return found;
        }
    }

    public void Add(long id, IMethodMessageRequest request, byte[] frame)
    {
        lock (gate)
        {
            firstOfThisStart ??= id;
            // A deletion that was not confirmed may surprise the player at the next start.
            if (request is not AccountDeleteRequest && MethodCatalogue.Find(request.GetMethodId()) is { IsFetch: false })
                requests.Add(new UnansweredRequest(id, frame));
        }
    }

    public void Answered(long id)
    {
        lock (gate)
        {
            requests.RemoveAll(request => request.Id == id);
            if (id == firstOfThisStart)
                CountStart(requests.Count);
        }
    }

    /// <summary>Called when the server has deleted the player. Nothing is saved any more.</summary>
    public void OnPlayerDeleted()
    {
        lock (gate)
            isPlayerDeleted = true;
    }

    /// <summary>
    /// The first of the received responses that may be acknowledged. The server forgets these, and would execute their requests again if the game
    /// was killed now and the next start sent them. If the disk refuses to change the file, that can be any.
    /// </summary>
    public IEnumerable<long> Acknowledgeable(IEnumerable<long> received)
    {
        var savedIds = saved.Select(request => request.Id).ToHashSet();
        return files.IsAnyOutdated ? [] : received.TakeWhile(response => !savedIds.Contains(response));
    }

    /// <summary>The server closes each connection at once. It may do so at each start because of the first request, and nobody could play.</summary>
    public void CountHangUp()
    {
        lock (gate)
            CountStart(most: 1);
    }

    /// <summary>
    /// Called every second, because the game may be killed. Writes nothing in normal play, when responses arrive before the next call.
    /// </summary>
    public void SaveDelayed(bool isConnected)
    {
        lock (gate)
        {
            var oldest = requests.FirstOrDefault()?.Id;
            var isDelayed = oldest is not null && (oldest == oldestBefore || !isConnected);
            oldestBefore = oldest;
            if (isDelayed || saved.Count > 0 || files.IsAnyOutdated)
                Save();
        }
    }

    public void Save()
    {
        lock (gate)
        {
            UnansweredRequest[] current = isPlayerDeleted ? [] : [.. requests];
            if (file is null || current.SequenceEqual(saved))
                files.Retry();
            else
                files.Keep(file, saved = current);
        }
    }

    /// <summary>
    /// The server responds in order, so it has passed over the requests of earlier starts that are left. After several starts they are not
    /// sent any more. A server that responds to nothing, because its disk is full, does not count.
    /// </summary>
    private void CountStart(int most)
    {
        for (var i = 0; i < Math.Min(most, requests.Count) && !isStartCounted; i++)
        {
            if (fromLastStart.Contains(requests[i].Id))
                requests[i] = requests[i] with { Starts = requests[i].Starts + 1 };
        }

        isStartCounted = true;
        requests.RemoveAll(request => request.Starts >= MaxStartsInVain);
    }
}
