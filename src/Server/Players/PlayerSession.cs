namespace MorvaneWorld.Server.Players;

/// <summary>A player in memory while at least one client is connected, with the requests whose responses are stored for repeats.</summary>
internal sealed class PlayerSession(Player player)
{
    /// <summary>More than a game sends while a repeated request is still in the buffer of a broken connection.</summary>
    private const int MaxAcknowledged = 1000;

    /// <summary>What the database needs for a response besides its content, in bytes.</summary>
    private const int RowSize = 32;

    /// <summary>The size of each stored response, the oldest first.</summary>
    private readonly OrderedDictionary<long, int> answers = [];

    /// <summary>Requests whose responses the client has received.</summary>
    private readonly List<long> acknowledged = [];

    private int size;

    public Player Player => player;

    public int Connections { get; set; }

    /// <summary>When the player's times were last compared with the clock, in Unix seconds.</summary>
    public long TimesRepaired { get; set; }

    /// <summary>Requests whose responses are not needed any more, but still stored.</summary>
    public List<long> Obsolete { get; } = [];

    public bool HasAnswered(long request) => answers.ContainsKey(request);

    public bool HasAcknowledged(long request) => acknowledged.Contains(request);

    /// <summary>Call it when the response is stored. The oldest ones make room for it.</summary>
    public void Answered(long request, int length)
    {
        Add(request, length);
        while (size > Limits.UnacknowledgedResponses && answers.Count > 1)
            Drop(answers.GetAt(0).Key);
    }

    /// <summary>Adds a response from before, without dropping any: the client may be about to repeat its request.</summary>
    public void Add(long request, int length)
    {
        answers.Add(request, length + RowSize);
        size += length + RowSize;
    }

    public void Acknowledge(IEnumerable<long> requests)
    {
        foreach (var request in requests.Where(answers.ContainsKey))
        {
            Drop(request);
            acknowledged.AddNewest(request, MaxAcknowledged);
        }
    }

    private void Drop(long request)
    {
        answers.Remove(request, out var length);
        size -= length;
        Obsolete.Add(request);
    }
}
