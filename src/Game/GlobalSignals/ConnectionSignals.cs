namespace MorvaneWorld.GlobalSignals;

public enum NetworkErrorCode
{
    DnsResolveError = 0,
    NetforgeConnectionError = 1,
    NetforgeResponseTimeout = 2,
}

public sealed record NetworkError(NetworkErrorCode Code);

/// <summary>Fired when the connection to the game server was lost or restored.</summary>
public sealed record ClientWorkerConnectionStatusChangedSignal(bool Connected);
