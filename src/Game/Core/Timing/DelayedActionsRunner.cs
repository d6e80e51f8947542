/*
 * Counts queued actions down by one fixed step per FixedTick and runs each once when its time
 * reaches zero. The key from QueueAction stays valid until the action runs or StopAction removes
 * it.
 */
namespace MorvaneWorld.Core;

public sealed class DelayedActionsRunner : IDelayedActionsRunner, IFixedTickable
{
    private readonly Dictionary<int, DelayedAction> actionsMap = [];

    public int QueueAction(Action? action, float delay)
    {
        var key = Identity.Next();
        actionsMap.Add(key, new DelayedAction(action) { TimeToCall = delay });
        return key;
    }

    public void StopAction(int key) => actionsMap.Remove(key);

    public void FixedTick()
    {
        if (actionsMap.Count == 0)
            return;
        // Copied, because actions may queue others, which run in the next tick, or stop some, which are then skipped.
        foreach (var (key, entry) in actionsMap.ToArray())
        {
            entry.TimeToCall -= Clock.FixedStep;
            // Remove returns false if an earlier action in this tick stopped this one. The entry
            // is gone before its action runs.
            if (entry.TimeToCall > 0 || !actionsMap.Remove(key) || entry.Action is null)
                continue;
            Guard.Run(entry.Action, "a delayed action");
        }
    }

    private sealed class DelayedAction(Action? action)
    {
        public Action? Action { get; } = action;

        public float TimeToCall { get; set; }
    }
}
