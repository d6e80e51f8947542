namespace MorvaneWorld.Backend;

/// <summary>Addresses of the game servers, and timeouts of the client.</summary>
public sealed record ClientSettings(ServerSettings Production, ServerSettings Testing)
{
    /// <summary>Wait after the first attempt that failed; each further one waits twice as long.</summary>
    public TimeSpan ReconnectPause { get; init; } = TimeSpan.FromSeconds(1);

    public TimeSpan LongestReconnectPause { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>How long the gatekeeper, or a server that should be there, may keep the client waiting.</summary>
    public TimeSpan ConnectTimeout { get; init; } = TimeSpan.FromSeconds(10);
}

/// <summary>One environment: a server, or a gatekeeper that names one for each player.</summary>
public sealed record ServerSettings(string Host, int Port)
{
    /// <summary>The port of a server that a gatekeeper names without one.</summary>
    public const int GAMESERVER_PORT = 4253;

    private const int DEFAULT_RETRY_INTERVAL = 7;

    /// <summary>Nothing where the server above is used as it is.</summary>
    public string? GatekeeperUrl { get; init; }

    /// <summary>
    /// The player named this server. Its gatekeeper tells only of maintenance and the player's id, and may speak plain HTTP: the
    /// secret is this server's alone, and the handshake sends it to the same host unencrypted anyway.
    /// </summary>
    public bool IsChosenByPlayer { get; init; }

    /// <summary>Seconds after which an unanswered request is sent again.</summary>
    public int RetryIntervalSeconds
    {
        get;
        init => field = value < 1 ? DEFAULT_RETRY_INTERVAL : value;
    } = DEFAULT_RETRY_INTERVAL;
}
