namespace MorvaneWorld.Data;

/// <summary>
/// Records by key, in the order in which they were added. What stands in one is shared by everybody: a change to a
/// record is seen by all.
/// </summary>
public interface IStorage<TKey, TRecord>
    where TKey : notnull
{
    bool ContainsKey(TKey key);

    bool TryGetValue(TKey key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out TRecord value);

    /// <summary>All entries, in a list of the caller's own.</summary>
    List<KeyValuePair<TKey, TRecord>> GetAll();

    List<TKey> GetKeys();

    /// <summary>For keys that come from the data itself. Where a key may be unknown, ask <see cref="TryGetValue"/>.</summary>
    TRecord Get(TKey id);

    TRecord GetFirst();

    TRecord GetRandom(Chance chance);

    bool TryRemove(TKey key);

    /// <summary>Refuses a key that is taken.</summary>
    void Add(TKey id, TRecord item);

    /// <summary>The records of these keys, in their order. One unknown key fails the call.</summary>
    List<TRecord> GetRange(IEnumerable<TKey> ids);

    void Clear();
}

/// <summary>A catalogue by number.</summary>
public interface IIntStorage<TRecord> : IStorage<int, TRecord>;

/// <summary>A catalogue by the members of an enumeration.</summary>
public interface IEnumStorage<TKey, TRecord> : IStorage<TKey, TRecord>
    where TKey : struct, Enum;

/// <summary>A catalogue by text, upper and lower case apart.</summary>
public interface IStringStorage<TRecord> : IStorage<string, TRecord>;
