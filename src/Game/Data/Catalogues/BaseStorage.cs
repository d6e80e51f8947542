/*
 * Keeps records in an ordered dictionary, which allows lookup by key as well as by position. The
 * base class does all the work, and the sealed classes only fix the key type and add the interface
 * under which a catalogue is injected.
 */
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Data;

public class BaseStorage<TKey, TRecord> : IStorage<TKey, TRecord>
    where TKey : notnull
{
    private readonly OrderedDictionary<TKey, TRecord> records = [];

    public int Count => records.Count;

    /// <summary>Enumerates the records without allocating a list.</summary>
    public IEnumerable<TRecord> Records => records.Values;

    public bool ContainsKey(TKey key) => records.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TRecord value) => records.TryGetValue(key, out value);

    /// <summary>
    /// The copy lets a caller add or remove records while looping over the result, which the live
    /// Records view does not allow.
    /// </summary>
    public List<KeyValuePair<TKey, TRecord>> GetAll() => [.. records];

    public List<TKey> GetKeys() => [.. records.Keys];

    public TRecord Get(TKey id) => records[id];

    /// <summary>
    /// Throws on an empty catalogue, because there is no position 0.
    /// </summary>
    public TRecord GetFirst() => records.GetAt(0).Value;

    /// <summary>
    /// Picks by position, not by key, so gaps between the keys do not matter.
    /// </summary>
    public TRecord GetRandom(Chance chance) => records.GetAt(chance.Range(0, records.Count)).Value;

    public bool TryRemove(TKey key) => records.Remove(key);

    public void Add(TKey id, TRecord item) => records.Add(id, item);

    public List<TRecord> GetRange(IEnumerable<TKey> ids) => [.. ids.Select(Get)];

    public void Clear() => records.Clear();

    /// <summary>Returns the key of the first record that equals this one, or the default key.</summary>
    public TKey? GetID(TRecord value)
    {
        // Searches linearly with the record's own equality: two Ingredient objects with the same
        // Id match even if they are different instances.
        foreach (var (key, record) in records)
        {
            if (EqualityComparer<TRecord>.Default.Equals(record, value))
                return key;
        }

        // For integer keys this is 0, so a result of 0 identifies a record only if the caller
        // knows that it is stored.
        return default;
    }

    public override string ToString() =>
        string.Concat(records.Select(entry => $"[{entry.Key}, {entry.Value}]\n").Prepend($"{typeof(TRecord).Name}\n"));
}

public sealed class Storage<TRecord> : BaseStorage<int, TRecord>, IIntStorage<TRecord>;

public sealed class EnumStorage<TKey, TRecord> : BaseStorage<TKey, TRecord>, IEnumStorage<TKey, TRecord>
    where TKey : struct, Enum;

public sealed class StringStorage<TRecord> : BaseStorage<string, TRecord>, IStringStorage<TRecord>;
