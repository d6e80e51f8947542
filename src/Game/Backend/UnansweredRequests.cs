using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <param name="Starts">How many starts of the game have sent it again and received no response.</param>
public sealed record UnansweredRequest(long Id, byte[] Frame, int Starts = 0);

/// <summary>
/// Requests that do something for the player and have no response yet. The next start of the game sends them first, so that a fight won
/// without a connection still counts. The server executes a request only once, even if it had received it before.
/// </summary>
public sealed class UnansweredRequests(UnansweredRequestFiles files, DataFolder folder, IPlayerIdentity player)
{
    private const int MaxStartsInVain = 3;

    private readonly Lock gate = new();
    private readonly HashSet<long> fromLastStart = [];
    private readonly List<UnansweredRequest> requests = [];
    private IReadOnlyList<UnansweredRequest> saved = [];
    private string? file;
    private long? oldestBefore;
    private bool isStartCounted;
    private bool isPlayerDeleted;

    /// <summary>
    /// Whether the request was made before this start. Nobody waits for its response, and the player's state is requested after it.
    /// </summary>
    public bool IsFromLastStart(long requestId) => fromLastStart.Contains(requestId);

    /// <summary>The requests to send again, in their order.</summary>
    public IReadOnlyList<UnansweredRequest> Load()
    {
        lock (gate)
        {
            file = UnansweredRequestFiles.FileOf(folder, player);
            saved = files.Find(file);
            fromLastStart.UnionWith(saved.Select(request => request.Id));
            requests.Clear();
            requests.AddRange(saved);
            return saved;
        }
    }

    public void Add(long id, IMethodMessageRequest request, byte[] frame)
    {
        lock (gate)
        {
            isPlayerDeleted |= request is AccountDeleteRequest;
            if (MethodCatalogue.Find(request.GetMethodId()) is { IsFetch: false })
                requests.Add(new UnansweredRequest(id, frame));
        }
    }

    public void Answered(long id)
    {
        lock (gate)
            requests.RemoveAll(request => request.Id == id);
    }

    /// <summary>
    /// Called when the requests of the last start have been sent again. Those that several starts have sent in vain are not saved any more,
    /// because the server may be unable to answer them.
    /// </summary>
    public void CountStart()
    {
        lock (gate)
        {
            if (isStartCounted)
                return;
            isStartCounted = true;
            for (var i = 0; i < requests.Count; i++)
            {
                if (fromLastStart.Contains(requests[i].Id))
                    requests[i] = requests[i] with { Starts = requests[i].Starts + 1 };
            }

            requests.RemoveAll(request => request.Starts >= MaxStartsInVain);
        }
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
            if (isDelayed || saved.Count > 0)
                Save();
        }
    }

    public void Save()
    {
        lock (gate)
        {
            UnansweredRequest[] current = isPlayerDeleted ? [] : [.. requests];
            if (file is null || current.SequenceEqual(saved))
                return;
            saved = current;
            files.Keep(file, current);
        }
    }
}
