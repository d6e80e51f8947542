namespace MorvaneWorld.Items;

/// <summary>Shows or reports the amount of a stack in the player's inventory.</summary>
public interface ICountableItemHolder
{
    ICountable? Countable { get; }

    /// <param name="onRemoved">Called when the stack is empty.</param>
    /// <param name="onUpdated">Called with the new amount.</param>
    void Assign(ICountable countable, Action? onRemoved, Action<int>? onUpdated);

    void Clear();
}
