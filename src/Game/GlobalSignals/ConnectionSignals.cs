namespace MorvaneWorld.GlobalSignals;

public enum NetworkErrorCode
{
    DnsResolveError = 0,
    NetforgeConnectionError = 1,
    NetforgeResponseTimeout = 2,
}

public sealed record NetworkError(NetworkErrorCode Code);

/// <summary>Whether the client of the game server is at work; false while it is paused.</summary>
public sealed record ClientWorkerConnectionStatusChangedSignal(bool Connected);
