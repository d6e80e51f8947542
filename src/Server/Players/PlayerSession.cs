namespace MorvaneWorld.Server.Players;

/// <summary>A player in memory while at least one client is connected, with the requests whose responses are stored for repeats.</summary>
internal sealed class PlayerSession(Player player)
{
    /// <summary>
    /// Seconds for which at least an acknowledged response is kept, because a repeat of its request may still be in the buffer of a broken
    /// connection.
    /// </summary>
    private const int AcknowledgedSeconds = 15;

    /// <summary>More than a game needs in that time.</summary>
    private const int MaxAcknowledged = 1000;

    /// <summary>What the database needs for a response besides its content, in bytes.</summary>
    private const int RowSize = 32;

    /// <summary>The size of each response that the client has not acknowledged.</summary>
    private readonly Dictionary<long, int> unacknowledged = [];

    /// <summary>When each of the others was acknowledged.</summary>
    private readonly Dictionary<long, long> acknowledged = [];

    private List<long> newlyAcknowledged = [];
    private int unacknowledgedSize;
    private long nextCleaning;

    public Player Player => player;

    public int Connections { get; set; }

    /// <summary>When the player's times were last compared with the clock, in Unix seconds.</summary>
    public long TimesRepaired { get; set; }

    /// <summary>
    /// Whether the client has to acknowledge responses before it can change anything again. If one was dropped instead, its request could be
    /// executed twice.
    /// </summary>
    public bool IsFull => unacknowledgedSize > Limits.UnacknowledgedResponses;

    public bool HasAcknowledged => acknowledged.Count > 0;

    public bool HasAnswered(long request) => unacknowledged.ContainsKey(request) || acknowledged.ContainsKey(request);

    public void Answered(long request, int length)
    {
        unacknowledged[request] = length + RowSize;
        unacknowledgedSize += length + RowSize;
    }

    public void Acknowledge(IEnumerable<long> requests, long now)
    {
        foreach (var request in requests)
        {
            if (!unacknowledged.Remove(request, out var size))
                continue;
            unacknowledgedSize -= size;
            acknowledged[request] = now;
            newlyAcknowledged.Add(request);
        }
    }

    /// <summary>The requests whose responses were acknowledged since the last call.</summary>
    public List<long> TakeAcknowledged()
    {
        var taken = newlyAcknowledged;
        newlyAcknowledged = [];
        return taken;
    }

    /// <summary>Forgets responses that were acknowledged before the returned time. Null if it is too early for that.</summary>
    public long? ForgetAcknowledged(long now)
    {
        var hasMany = acknowledged.Count > MaxAcknowledged;
        if (now < nextCleaning && !hasMany)
            return null;
        nextCleaning = now + AcknowledgedSeconds;
        var before = hasMany ? now + 1 : now - AcknowledgedSeconds;
        foreach (var (request, time) in acknowledged)
            if (time < before)
                acknowledged.Remove(request);
        return before;
    }
}
