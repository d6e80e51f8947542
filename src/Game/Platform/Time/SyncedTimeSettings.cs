namespace MorvaneWorld.Platform;

public sealed record SyncedTimeSettings
{
    /// <summary>Each as "host" or "host:port".</summary>
    public IReadOnlyList<string> TimeServers { get; init; } = [];

    /// <summary>A page of a web server that tells its time with each response, for networks without UDP. Null for none.</summary>
    public Uri? WebPage { get; init; }

    /// <summary>How long the time servers can answer before the web server is asked.</summary>
    public TimeSpan WebPageDelay { get; init; } = TimeSpan.FromSeconds(2);

    /// <summary>Timeout for each server.</summary>
    public TimeSpan SocketTimeout { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>After a longer suspension, the clock is synchronised again.</summary>
    public TimeSpan ResyncMinimumBackgroundTime { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Interval between checks of the servers' clock, which the operator may change. Null to disable them.</summary>
    public TimeSpan? CheckInterval { get; init; }

    /// <summary>A larger difference in such a check starts a synchronisation.</summary>
    public TimeSpan MaxDeviation { get; init; } = TimeSpan.FromMinutes(10);

    public TimeSpan TimeSyncRequestTimeout { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Time between two requests.</summary>
    public TimeSpan TimeSyncRequestRetryRate { get; init; } = TimeSpan.FromMilliseconds(500);

    /// <summary>Maximum number of concurrent requests.</summary>
    public int MaxTimeSyncRequests { get; init; } = 3;

    /// <summary>Number of requests without a response after which a message is shown.</summary>
    public int RequestsBeforeQuestion { get; init; } = 6;

    /// <summary>Icon of that message.</summary>
    public Sprite? NetworkIcon { get; init; }
}
