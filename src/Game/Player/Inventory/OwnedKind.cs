namespace MorvaneWorld.Player;

/// <summary>An item type: its catalogue records and the player's stacks.</summary>
internal interface IOwnedKind
{
    /// <summary>Raised when a quantity has changed.</summary>
    event Action? Updated;

    IStorageCounter Counter { get; }

    Item? FindRecord(int id);

    /// <summary>Returns the player's stack, or null.</summary>
    ICountable? Find(int id);

    bool Add(int id, int amount);

    /// <summary>False for an item of another type.</summary>
    bool TryAdd(Item item, int amount);

    void Remove(int id, int amount);

    void Clear();
}

/// <param name="isUnique">Whether the player can own only one of each.</param>
internal sealed class OwnedKind<T>(PlayerStorage<T> storage, IIntStorage<T> catalogue, bool isUnique = false) : IOwnedKind
    where T : Item
{
    public event Action? Updated
    {
        add => storage.Updated += value;
        remove => storage.Updated -= value;
    }

    public IStorageCounter Counter => storage;

    public Item? FindRecord(int id) => catalogue.Find(id);

    public ICountable? Find(int id) => storage.Get(id)?.Countable;

    public bool Add(int id, int amount)
    {
        if (catalogue.TryGetValue(id, out var item))
            return TryAdd(item, amount);
        Log.Warning($"Cannot add the unknown {typeof(T).Name} {id}.");
        return false;
    }

    public bool TryAdd(Item item, int amount) => !(isUnique && Find(item.Id) is not null) && storage.TryAdd(item, amount);

    public void Remove(int id, int amount) => storage.Remove(id, amount);

    public void Clear() => storage.Clear();
}
