namespace MorvaneWorld.Platform;

public enum ConnectionState
{
    Connected = 0,
    NoDataAccessOnPhone = 1,
    NoConnectionToGameServer = 2,
    NoConnectionToInternet = 3,
}

public sealed record ConnectionStatusChanged(ConnectionState Value) : SimpleSignal<ConnectionState>(Value);

/// <summary>The address of the game server, and the player's public id. Fired from any thread.</summary>
public sealed record ConnectionInfoChanged(string Host, int Port, string MorvaneId);

/// <summary>False while a cutscene or an encounter must not be interrupted by connection messages.</summary>
public sealed record ToggleConnectionHandler(bool Value) : SimpleSignal<bool>(Value);
