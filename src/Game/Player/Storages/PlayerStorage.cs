using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Player;

/// <summary>A storage whose items use inventory space.</summary>
public interface IStorageCounter
{
    int ItemsCount();
}

/// <summary>The player's items of one type: a stack per record, in the order in which they were added.</summary>
public sealed class PlayerStorage<T> : IStorageCounter
    where T : Item
{
    private readonly List<CountableItem<T>> items = [];

    /// <summary>Raised when the player receives an item that they did not own.</summary>
    public event Action<CountableItem<T>>? ItemAdded;

    /// <summary>Raised when a quantity has changed.</summary>
    public event Action? Updated;

    public bool Add([NotNullWhen(true)] T? item, int amount)
    {
        if (item is null)
        {
            Log.Warning("You can't add a null item.");
            return false;
        }

        if (amount <= 0)
        {
            Log.Warning("Items can't have negative or 0 quantity.");
            return false;
        }

        if (Find(item) is { } known)
        {
            known.Countable.Add(amount);
            return true;
        }

        var stack = new CountableItem<T>(item, amount);
        stack.Countable.Updated += _ => Updated?.Invoke();
        items.Add(stack);
        ItemAdded?.Invoke(stack);
        Updated?.Invoke();
        return true;
    }

    /// <summary>False for an item of another type.</summary>
    public bool TryAdd<TItem>(TItem item, int amount) => item is T own && Add(own, amount);

    /// <summary>Reduces the quantity, to 0 at the lowest. Empty stacks are removed.</summary>
    public void Remove(T item, int amount)
    {
        if (Find(item) is not { } stack)
        {
            Log.Warning("You're trying to remove an item that doesn't exist.");
            return;
        }

        stack.Countable.Remove(amount);
        items.RemoveAll(known => known.Countable.Quantity == 0);
    }

    public void Remove(int itemId, int amount)
    {
        if (Get(itemId) is { } stack)
            Remove(stack.Item, amount);
    }

    public CountableItem<T>? Get(int id) => items.Find(stack => stack.Item.Id == id);

    public bool ContainsItem(T key) => Find(key) is not null;

    public bool TryGetQuantity<TItem>(TItem item, out int value)
    {
        var stack = item is T own ? Find(own) : null;
        value = stack?.Countable.Quantity ?? 0;
        return stack is not null;
    }

    public CountableItem<T>? GetFirst() => items.Count > 0 ? items[0] : null;

    public int ItemsCount() => items.Sum(stack => stack.Countable.Quantity);

    public int ItemsCount(Func<T, bool> selector) => items.Where(stack => selector(stack.Item)).Sum(stack => stack.Countable.Quantity);

    public IReadOnlyList<CountableItem<T>> GetAll() => items;

    public List<T> GetAllItems() => [.. items.Select(stack => stack.Item)];

    public void Clear()
    {
        foreach (var stack in items.ToArray())
            stack.Countable.Clear();
        items.Clear();
    }

    private CountableItem<T>? Find(T item) => items.Find(stack => stack.Item.Equals(item));
}
