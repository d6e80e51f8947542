namespace MorvaneWorld.Core;

/// <summary>A module whose start may wait for a decision of the player. The loading screen does not report it as slow meanwhile.</summary>
public interface IWaitsForPlayer : IModule
{
    bool IsWaitingForPlayer { get; }
}
