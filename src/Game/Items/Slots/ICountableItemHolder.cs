using MorvaneWorld.Data;

namespace MorvaneWorld.Items;

/// <summary>Follows a stack of the player's inventory.</summary>
public interface ICountableItemHolder
{
    ICountable? Countable { get; }

    /// <param name="onRemoved">Nothing is left of the stack.</param>
    /// <param name="onUpdated">So much is left of it.</param>
    void Assign(ICountable countable, Action? onRemoved, Action<int>? onUpdated);

    void Clear();
}
