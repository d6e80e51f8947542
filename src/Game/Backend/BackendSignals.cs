namespace MorvaneWorld.Backend;

/// <summary>The server's answer to the handshake of a new connection.</summary>
public sealed record AuthenticationResponse(AuthenticationResult ErrCode)
{
    public bool Success => ErrCode == AuthenticationResult.SUCCESS;
}

/// <summary>The server's answer to the request to delete the player.</summary>
public sealed record RemoveUserResponse(AuthenticationResult ErrCode)
{
    public bool Success => ErrCode == AuthenticationResult.SUCCESS;
}

/// <summary>A response to this request has arrived and is about to be delivered.</summary>
public sealed record ApiResponseReceived(long MessageId);

/// <summary>The static game data, compressed.</summary>
public sealed record FetchStaticGameDataResponse(byte[] Data);

public sealed record GetStaticDataUrlResponse(string StaticDataUrl);

/// <summary>The servers are under maintenance. Fired from any thread.</summary>
public sealed record LoadMaintenanceBlockerSignal(GatekeeperResponse GatekeeperResponse);

/// <summary>The server has another world than the one that this game belongs to, or other streets. Fired from any thread.</summary>
/// <param name="World">Null if the server is too old to tell, or if it is the testing server, which cannot replace such a one then.</param>
/// <param name="IsLoss">Whether the player leaves a world. Not if the server had not answered yet, or if only its streets are new.</param>
public sealed record OtherWorldFound(JoinedWorld? World, bool IsLoss);

/// <summary>Requests a new connection.</summary>
public sealed record TryReconnect;
