namespace MorvaneWorld.Server;

/// <summary>
/// What clients can take from the server. Each limit bounds a total for all clients together, which docs/server.md lists: a stranger chooses
/// how many players and connections there are.
/// </summary>
internal static class Limits
{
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

    /// <summary>Size in bytes of a player's saved state.</summary>
    public const int Player = 64 * 1024;

    /// <summary>
    /// Size in bytes of the stored responses that a player's games have not acknowledged. That is enough for the 800 requests that a game
    /// sends during days without a connection.
    /// </summary>
    public const int UnacknowledgedResponses = 64 * 1024;

    /// <summary>Size in bytes at which the database's log is written into the database. Twice as much while the database is copied.</summary>
    public const int DatabaseLog = 32 << 20;
}
