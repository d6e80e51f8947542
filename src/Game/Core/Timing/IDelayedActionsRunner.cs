namespace MorvaneWorld.Core;

/// <summary>Does things later, counted in fixed ticks, which go on while the player is away.</summary>
public interface IDelayedActionsRunner
{
    /// <summary>The result is the key by which the action can be stopped.</summary>
    int QueueAction(Action? action, float delay);

    void StopAction(int key);
}
