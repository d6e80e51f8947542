namespace MorvaneWorld.Backend;

/// <summary>
/// Tracks unanswered requests and determines which ones to repeat. Uses the server's clock, which may be corrected by any amount: a jump
/// forward counts as one interval, a jump back as none.
/// </summary>
public sealed class RequestRepeater(int intervalSeconds, long now)
{
    private readonly Dictionary<long, Pending> pending = [];
    private long lastCheckTime = now;
    private long secondsCounted;
    private long added;

    /// <summary>All unanswered requests, in the order in which they were sent.</summary>
    public IEnumerable<(long Id, byte[] Frame)> Unanswered =>
        pending.OrderBy(request => request.Value.Order).Select(request => (request.Key, request.Value.Frame));

    /// <param name="isFromLastStart">Whether it comes before all requests of this start.</param>
    public void AddPendingRequest(long id, byte[] frame, bool isFromLastStart = false) =>
        pending[id] = new Pending(frame, secondsCounted, (isFromLastStart ? long.MinValue : 0) + added++);

    public void MarkResponseReceived(long id) => pending.Remove(id);

    /// <summary>The requests to repeat now. The interval of each starts again.</summary>
    public IReadOnlyList<(long Id, byte[] Frame)> GetMessagesToRepeat(long now)
    {
        secondsCounted += Math.Clamp(now - lastCheckTime, 0, intervalSeconds);
        lastCheckTime = now;
        var due = pending.Where(request => secondsCounted - request.Value.Since >= intervalSeconds)
            .OrderBy(request => request.Value.Order)
            .Select(request => (request.Key, request.Value.Frame))
            .ToArray();
        foreach (var (id, _) in due)
            pending[id] = pending[id] with { Since = secondsCounted };
        return due;
    }

    private readonly record struct Pending(byte[] Frame, long Since, long Order);
}
