namespace MorvaneWorld.Platform;

public sealed record SyncedTimeSettings
{
    /// <summary>"host" or "host:port".</summary>
    public IReadOnlyList<string> TimeServers { get; init; } = [];

    /// <summary>How long one server may think.</summary>
    public TimeSpan SocketTimeout { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>After a longer gap in the device's time, that of the servers is asked for anew.</summary>
    public TimeSpan ResyncMinimumBackgroundTime { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>How often the servers' clock is compared with the game's: a server's operator may move it. Null for never.</summary>
    public TimeSpan? CheckInterval { get; init; }

    /// <summary>A larger difference in that comparison starts a synchronisation.</summary>
    public TimeSpan LargestDeviation { get; init; } = TimeSpan.FromMinutes(10);

    /// <summary>An older request is given up.</summary>
    public TimeSpan TimeSyncRequestTimeout { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Between two requests.</summary>
    public TimeSpan TimeSyncRequestRetryRate { get; init; } = TimeSpan.FromMilliseconds(500);

    /// <summary>At the same time.</summary>
    public int MaxTimeSyncRequests { get; init; } = 3;

    /// <summary>After so many requests without an answer the player is told why nothing happens.</summary>
    public int RequestsBeforeQuestion { get; init; } = 6;

    /// <summary>Over that message.</summary>
    public Sprite? NetworkIcon { get; init; }
}
