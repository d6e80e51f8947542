namespace MorvaneWorld.Core;

/// <summary>Runs delayed actions, counted in fixed ticks, which continue while the window is hidden.</summary>
public interface IDelayedActionsRunner
{
    /// <summary>Returns a key by which the action can be stopped.</summary>
    int QueueAction(Action? action, float delay);

    void StopAction(int key);
}
