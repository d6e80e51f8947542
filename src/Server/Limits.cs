namespace MorvaneWorld.Server;

/// <summary>
/// What clients can take from the server. Each limit bounds a total for all clients together, which docs/server.md lists: a stranger chooses
/// how many players and connections there are.
/// </summary>
internal static class Limits
{
    /// <summary>Connections to the game, and as many to the HTTP services.</summary>
    public const int Connections = 1000;

    /// <summary>Size in bytes of what the system stores of a connection, in each direction.</summary>
    public const int SocketBuffer = 32 * 1024;

    /// <summary>The same for responses over HTTP, which can be large.</summary>
    public const int DownloadBuffer = 128 * 1024;

    /// <summary>Players in the database.</summary>
    public const int Players = 2500;

    /// <summary>Players that one household can create at once, enough for many people behind one router.</summary>
    public const int NewPlayersAtOnce = 100;

    /// <summary>After that, a household can create one player in this time.</summary>
    public const int SecondsForNewPlayer = 300;

    /// <summary>Size in bytes of a message before its client has signed in. Two ids of 256 bytes fit.</summary>
    public const int Handshake = 1024;

    /// <summary>Size in bytes of a request. Those of the game are much smaller.</summary>
    public const int Request = 32 * 1024;

    /// <summary>Bytes that wait for a client that does not receive, before its next request is executed.</summary>
    public const int UnsentResponses = 16 * 1024;

    /// <summary>Size in bytes of all header lines of an HTTP request.</summary>
    public const int HttpHeader = 8 * 1024;

    /// <summary>Size in bytes of the body of an HTTP request.</summary>
    public const int HttpBody = 8 * 1024;

    /// <summary>
    /// Size in bytes of a player's saved state. It is a few KB, and tens of them after hours of hunting and gathering, because the last monsters
    /// and herbs are remembered. If all of their lists are full, it is almost 120 KB, so whoever lengthens one has to raise this.
    /// </summary>
    public const int Player = 128 * 1024;

    /// <summary>
    /// Size in bytes of the stored responses that a player's games have not acknowledged. The oldest are dropped for newer ones. That is enough
    /// for the 800 requests that a game sends during days without a connection.
    /// </summary>
    public const int UnacknowledgedResponses = 64 * 1024;

    /// <summary>Size in bytes at which the database's log is written into the database. Twice as much while the database is copied.</summary>
    public const int DatabaseLog = 48 << 20;
}
