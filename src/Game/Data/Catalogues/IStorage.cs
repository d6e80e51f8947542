namespace MorvaneWorld.Data;

/// <summary>Records by key, in the order in which they were added. Records are shared, so changes to them affect all users.</summary>
public interface IStorage<TKey, TRecord>
    where TKey : notnull
{
    bool ContainsKey(TKey key);

    bool TryGetValue(TKey key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out TRecord value);

    /// <summary>Returns a new list of all entries.</summary>
    List<KeyValuePair<TKey, TRecord>> GetAll();

    List<TKey> GetKeys();

    /// <summary>Returns the record of a key that is known to exist. Use <see cref="TryGetValue"/> or <c>Find</c> for unknown keys.</summary>
    TRecord Get(TKey id);

    TRecord GetFirst();

    TRecord GetRandom(Chance chance);

    bool TryRemove(TKey key);

    /// <summary>Throws if the key already exists.</summary>
    void Add(TKey id, TRecord item);

    /// <summary>Returns the records in the order of the keys. Throws if a key is unknown.</summary>
    List<TRecord> GetRange(IEnumerable<TKey> ids);

    void Clear();
}

/// <summary>A catalogue with integer keys.</summary>
public interface IIntStorage<TRecord> : IStorage<int, TRecord>;

/// <summary>A catalogue with enum keys.</summary>
public interface IEnumStorage<TKey, TRecord> : IStorage<TKey, TRecord>
    where TKey : struct, Enum;

/// <summary>A catalogue with case-sensitive text keys.</summary>
public interface IStringStorage<TRecord> : IStorage<string, TRecord>;

public static class StorageExtensions
{
    /// <summary>Returns null if the key is unknown.</summary>
    public static TRecord? Find<TKey, TRecord>(this IStorage<TKey, TRecord> storage, TKey key)
        where TKey : notnull
        where TRecord : class => storage.TryGetValue(key, out var record) ? record : null;
}
