namespace MorvaneWorld.Backend;

/// <summary>Addresses of the game servers, and timeouts of the client.</summary>
/// <param name="Testing">Used if this game is newer than the production server. Null if there is none.</param>
public sealed record ClientSettings(ServerSettings Production, ServerSettings? Testing = null)
{
    /// <summary>Delay after the first failed attempt. It doubles with each further one.</summary>
    public TimeSpan ReconnectPause { get; init; } = TimeSpan.FromSeconds(1);

    public TimeSpan MaxReconnectPause { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Timeout for the gatekeeper and for connecting to a server.</summary>
    public TimeSpan ConnectTimeout { get; init; } = TimeSpan.FromSeconds(10);
}

/// <summary>An environment: a server, or a gatekeeper that assigns a server to each player.</summary>
public sealed record ServerSettings(string NetforgeServerIp, int NetforgeServerDefaultPort)
{
    /// <summary>Default port for servers assigned by a gatekeeper.</summary>
    public const int GAMESERVER_PORT = 4253;

    private const int DEFAULT_RETRY_INTERVAL = 7;

    /// <summary>Null if the server above is used directly.</summary>
    public string? GatekeeperUrl { get; init; }

    /// <summary>Whether the player chose this server. Its gatekeeper only reports maintenance and the player's id.</summary>
    public bool IsChosenByPlayer { get; init; }

    /// <summary>Tells which world a chosen server has. Null for all others.</summary>
    public Uri? World { get; init; }

    /// <summary>The world that this game belongs to, and whose secret it holds. Null if the server has not told yet.</summary>
    public string? WorldId { get; init; }

    /// <summary>The streets of that world which this game shows.</summary>
    public WorldStreets Streets { get; init; } = new();

    /// <summary>Seconds after which an unanswered request is sent again.</summary>
    public int RetryIntervalSeconds
    {
        get;
        init => field = value < 1 ? DEFAULT_RETRY_INTERVAL : value;
    } = DEFAULT_RETRY_INTERVAL;
}
