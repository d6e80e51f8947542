namespace MorvaneWorld.Core;

/// <summary>A module whose start may depend on a decision of the player; the loading screen then does not call it slow.</summary>
public interface IWaitsForPlayer : IModule
{
    bool IsWaitingForPlayer { get; }
}
