namespace MorvaneWorld.Data;

/// <summary>A quantity with change events.</summary>
public interface ICountable
{
    int Quantity { get; }

    /// <summary>Raised once when the quantity reaches 0. Listeners are removed afterwards.</summary>
    event Action? Removed;

    event Action<int>? Updated;

    void Add(int count);

    void Remove(int count);

    void Clear();
}

public sealed class Countable : ICountable
{
    public Countable(int amount) => Add(amount);

    public event Action? Removed;

    public event Action<int>? Updated;

    public int Quantity { get; private set; }

    public void Add(int count)
    {
        Quantity += count;
        Updated?.Invoke(Quantity);
    }

    /// <summary>Reduces the quantity, to 0 at the lowest.</summary>
    public void Remove(int count)
    {
        Quantity = Math.Max(Quantity - count, 0);
        Updated?.Invoke(Quantity);
        if (Quantity > 0)
            return;
        Removed?.Invoke();
        Updated = null;
        Removed = null;
    }

    public void Clear() => Remove(Quantity);
}

/// <summary>An item stack: a record and its quantity.</summary>
public sealed class CountableItem<T>(T item, int amount = 0)
{
    public ICountable Countable { get; } = new Countable(amount);

    public T Item { get; } = item;
}
