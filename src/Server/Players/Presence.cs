namespace MorvaneWorld.Server.Players;

/// <summary>A player in memory, as long as a game of theirs is connected, and the answers they may ask for again.</summary>
internal sealed class Presence
{
    /// <summary>Answers from before a restart: their game may be gone and never acknowledge them.</summary>
    private const int KeepUnclaimed = 600;

    /// <summary>
    /// An acknowledged answer is kept a little longer: a repeat of its request may still lie unread in a connection
    /// that broke before.
    /// </summary>
    private const int KeepAcknowledged = 15;

    /// <summary>Beyond this the oldest response is dropped, so a client that never acknowledges is bounded but not locked out.</summary>
    private const int MostAnswers = 10_000;

    private readonly OrderedDictionary<long, byte[]> answers;
    private readonly Queue<(long Request, long Until)> leaving = [];

    public Presence(Player player, Dictionary<long, byte[]> answers, long now)
    {
        Player = player;
        this.answers = new(answers);
        foreach (var request in answers.Keys)
            leaving.Enqueue((request, now + KeepUnclaimed));
    }

    public Player Player { get; }

    public int Connections { get; set; }

    public byte[]? FindAnswer(long request) => answers.GetValueOrDefault(request);

    public void Keep(long request, byte[] answer) => answers[request] = answer;

    public void Acknowledge(IEnumerable<long> requests, long now)
    {
        foreach (var request in requests)
            if (answers.ContainsKey(request))
                leaving.Enqueue((request, now + KeepAcknowledged));
    }

    /// <summary>Lets go of answers that nobody can ask for any more, and names them.</summary>
    public List<long> Forget(long now)
    {
        var forgotten = new List<long>();
        while (leaving.TryPeek(out var next) && next.Until < now)
        {
            leaving.Dequeue();
            if (answers.Remove(next.Request))
                forgotten.Add(next.Request);
        }

        while (answers.Count >= MostAnswers)
        {
            forgotten.Add(answers.GetAt(0).Key);
            answers.RemoveAt(0);
        }

        return forgotten;
    }
}
