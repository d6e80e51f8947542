namespace MorvaneWorld.Server;

/// <summary>Limits lists by the number of their entries, never by a date: the clock may be wrong, and what it deletes is lost.</summary>
internal static class Newest
{
    public static void AddNewest<T>(this List<T> list, T item, int most)
    {
        list.Add(item);
        list.RemoveRange(0, Math.Max(0, list.Count - most));
    }

    public static void AddNewest<TKey, TValue>(this OrderedDictionary<TKey, TValue> entries, TKey key, TValue value, int most) where TKey : notnull
    {
        entries.Remove(key);
        entries.Add(key, value);
        while (entries.Count > most)
            entries.RemoveAt(0);
    }
}
