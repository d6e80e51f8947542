namespace MorvaneWorld.Server.Players;

/// <summary>A player in memory while at least one client is connected, with the responses to recent requests, for repeats.</summary>
internal sealed class PlayerSession
{
    /// <summary>Seconds for which responses from before a restart are kept: their client may never acknowledge them.</summary>
    private const int KeepUnclaimed = 600;

    /// <summary>
    /// Seconds for which an acknowledged response is kept, because a repeat of its request may still be in the buffer of a broken
    /// connection.
    /// </summary>
    private const int KeepAcknowledged = 15;

    /// <summary>Beyond this the oldest response is dropped, so a client that never acknowledges is bounded but not locked out.</summary>
    private const int MostAnswers = 10_000;

    private readonly OrderedDictionary<long, byte[]> answers;
    private readonly Queue<(long Request, long Until)> expiring = [];

    public PlayerSession(Player player, Dictionary<long, byte[]> answers, long now)
    {
        Player = player;
        this.answers = new(answers);
        foreach (var request in answers.Keys)
            expiring.Enqueue((request, now + KeepUnclaimed));
    }

    public Player Player { get; }

    public int Connections { get; set; }

    public byte[]? FindAnswer(long request) => answers.GetValueOrDefault(request);

    public void Store(long request, byte[] answer) => answers[request] = answer;

    public void Acknowledge(IEnumerable<long> requests, long now)
    {
        foreach (var request in requests)
            if (answers.ContainsKey(request))
                expiring.Enqueue((request, now + KeepAcknowledged));
    }

    /// <summary>Removes expired responses and returns the ids of their requests.</summary>
    public List<long> RemoveExpired(long now)
    {
        var expired = new List<long>();
        while (expiring.TryPeek(out var next) && next.Until < now)
        {
            expiring.Dequeue();
            if (answers.Remove(next.Request))
                expired.Add(next.Request);
        }

        while (answers.Count >= MostAnswers)
        {
            expired.Add(answers.GetAt(0).Key);
            answers.RemoveAt(0);
        }

        return expired;
    }
}
