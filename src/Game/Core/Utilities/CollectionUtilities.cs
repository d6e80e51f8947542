/*
 * Helpers for dictionaries, lists, arrays and enums, and for ordering components in the scene.
 * Random choices come from the Chance that the caller passes in.
 */
using System.Runtime.InteropServices;

namespace MorvaneWorld.Core;

public static class CollectionUtilities
{
    /// <summary>Returns the value, or throws an exception that contains the key.</summary>
    public static V TryGet<K, V>(this IReadOnlyDictionary<K, V> map, K key) =>
        map.TryGetValue(key, out var value)
            ? value
            : throw new KeyNotFoundException($"Cannot find a {typeof(V).Name} with {typeof(K).Name} key: {key}");

    public static T GetSum<T>(this IReadOnlyList<T> list)
        where T : INumber<T>
    {
        // An empty list gives zero. The sum is kept in T itself, not in a wider type.
        var sum = T.Zero;
        for (var i = 0; i < list.Count; i++)
            sum += list[i];
        return sum;
    }

    public static void AddElementsToCountMap<T>(this Dictionary<T, int> countMap, IEnumerable<T> list)
        where T : notnull
    {
        // The reference points into the map, and a new key starts at 0: "a", "b", "a" added to an
        // empty map gives a = 2 and b = 1.
        foreach (var element in list)
            CollectionsMarshal.GetValueRefOrAddDefault(countMap, element, out _)++;
    }

    public static void Shuffle<T>(this T[] array, Chance chance)
    {
        // Swaps in place from the end, each element with one at or before it, so positions above i
        // are final. Index 0 has no partner left.
        for (var i = array.Length - 1; i > 0; i--)
        {
            var other = chance.Range(0, i + 1);
            (array[i], array[other]) = (array[other], array[i]);
        }
    }

    public static T RandomEnumValue<T>(Chance chance)
        where T : struct, Enum => chance.Pick(Enum.GetValues<T>());

    /// <summary>Sorts the objects of these components in their parent by the order of the list.</summary>
    public static void SetComponentListSiblingIndexes<T>(this IReadOnlyList<T> list)
        where T : Component
    {
        for (var i = 0; i < list.Count; i++)
            list[i].Transform.SiblingIndex = i;
    }
}
