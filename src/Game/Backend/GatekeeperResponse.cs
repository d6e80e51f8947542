namespace MorvaneWorld.Backend;

/// <summary>The gatekeeper's answer to a connection request.</summary>
public sealed record GatekeeperResponse(int Type = 0, int Message = 0, string EndTime = "", string Address = "", long MorvaneId = 0)
{
    /// <summary>The value of <see cref="Type"/> if <see cref="Address"/> is the game server for this player.</summary>
    public const int ServerAddress = 1;

    /// <summary>The value of <see cref="Type"/> during maintenance until <see cref="EndTime"/>.</summary>
    public const int Maintenance = 2;
}
