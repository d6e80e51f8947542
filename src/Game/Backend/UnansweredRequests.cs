namespace MorvaneWorld.Backend;

/// <summary>
/// Requests that had no response when the game restarted. The next start sends them first, so that a fight won without a connection still
/// counts. The server executes a request only once, even if it had received it before.
/// </summary>
public sealed class UnansweredRequests
{
    private string? sender;
    private IReadOnlyList<(long Id, byte[] Frame)> requests = [];

    public static UnansweredRequests Of(Host host)
    {
        if (host.KeptOnRestart.TryGetValue(typeof(UnansweredRequests), out var known))
            return (UnansweredRequests)known;
        var created = new UnansweredRequests();
        host.KeptOnRestart.Add(typeof(UnansweredRequests), created);
        return created;
    }

    /// <param name="player">Who sent the requests: one player in one world.</param>
    public void Keep(string player, IReadOnlyList<(long Id, byte[] Frame)> unanswered)
    {
        sender = player;
        requests = unanswered;
    }

    /// <summary>Returns the requests and forgets them. There are none for another player.</summary>
    public IReadOnlyList<(long Id, byte[] Frame)> Take(string player)
    {
        var taken = player == sender ? requests : [];
        requests = [];
        return taken;
    }
}
