using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Players;

/// <summary>A player in memory while at least one client is connected, with the responses to recent requests, for repeats.</summary>
internal sealed class PlayerSession
{
    /// <summary>
    /// Seconds for which an acknowledged response is kept, because a repeat of its request may still be in the buffer of a broken
    /// connection.
    /// </summary>
    private const int AcknowledgedSeconds = 15;

    /// <summary>Beyond these limits the oldest response is dropped, so a client that never acknowledges is bounded but not locked out.</summary>
    private const int MaxAnswers = 10_000;
    private const int MaxBytes = 16 << 20;

    private readonly OrderedDictionary<long, byte[]> answers = [];
    private readonly HashSet<long> acknowledged = [];

    /// <summary>Requests whose responses are dropped, by the time until which each is kept.</summary>
    private readonly PriorityQueue<long, long> expiring = new();

    private long size;

    /// <param name="answers">Those from before, the oldest first.</param>
    public PlayerSession(Player player, IReadOnlyList<StoredAnswer> answers)
    {
        Player = player;
        foreach (var answer in answers)
        {
            Store(answer.Request, answer.Frames);
            // A device that was switched off repeats its requests when it is next used, and the player may have played on another one for weeks.
            expiring.Enqueue(answer.Request, answer.Created + ApiMessage.RESPONSE_LIFETIME);
        }
    }

    public Player Player { get; }

    public int Connections { get; set; }

    /// <summary>When the player's times were last compared with the clock, in Unix seconds.</summary>
    public long TimesRepaired { get; set; }

    public byte[]? FindAnswer(long request) => answers.GetValueOrDefault(request);

    public void Store(long request, byte[] answer)
    {
        answers.Add(request, answer);
        size += answer.Length;
    }

    public void Acknowledge(IEnumerable<long> requests, long now)
    {
        foreach (var request in requests)
            if (answers.ContainsKey(request) && acknowledged.Add(request))
                expiring.Enqueue(request, now + AcknowledgedSeconds);
    }

    /// <summary>Removes expired responses and returns the ids of their requests.</summary>
    public List<long> RemoveExpired(long now)
    {
        var removed = new List<long>();
        while (expiring.TryPeek(out _, out var until) && until < now)
            Remove(expiring.Dequeue());

        while (answers.Count >= MaxAnswers || size > MaxBytes)
            Remove(answers.GetAt(0).Key);
        return removed;

        void Remove(long request)
        {
            if (!answers.Remove(request, out var answer))
                return;
            size -= answer.Length;
            acknowledged.Remove(request);
            removed.Add(request);
        }
    }
}
