/*
 * Forwards the events of one stack at a time to the owner's callbacks. Assign replaces the
 * previous stack, and Clear ends the subscriptions.
 */
namespace MorvaneWorld.Items;

/// <summary>Reports changes of a stack to an owner that is not a slot.</summary>
public class CountableItemHolder : ICountableItemHolder
{
    private Action? onRemoved;
    private Action<int>? onUpdated;

    public virtual ICountable? Countable { get; private set; }

    public virtual void Assign(ICountable countable, Action? onRemoved, Action<int>? onUpdated)
    {
        // Unsubscribes from the old stack first, so its changes no longer reach the new callbacks.
        Clear();
        Countable = countable;
        this.onRemoved = onRemoved;
        this.onUpdated = onUpdated;
        countable.Updated += OnUpdated;
        countable.Removed += OnRemoved;
        // Reports the current amount at once, so onUpdated already runs during Assign.
        OnUpdated(countable.Quantity);
    }

    public virtual void Clear()
    {
        if (Countable is not { } countable)
            return;
        countable.Updated -= OnUpdated;
        countable.Removed -= OnRemoved;
        Countable = null;
    }

    private void OnUpdated(int value) => onUpdated?.Invoke(value);

    private void OnRemoved() => onRemoved?.Invoke();
}
