namespace MorvaneWorld.Data;

/// <summary>How much there is of something, and word of every change.</summary>
public interface ICountable
{
    int Quantity { get; }

    /// <summary>Nothing is left. Said once; after it the listeners are forgotten.</summary>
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

    /// <summary>Takes away as much as there is, at most.</summary>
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

/// <summary>A stack: so many of one record.</summary>
public sealed class CountableItem<T>(T item, int amount = 0)
{
    public ICountable Countable { get; } = new Countable(amount);

    public T Item { get; } = item;
}
