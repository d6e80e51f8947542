namespace MorvaneWorld.Core;

/// <summary>Sorts parts of a list in place.</summary>
public static class SortAlgorithms
{
    /// <summary>Stable. Suitable for short or nearly sorted lists.</summary>
    public static void InsertionSort<T>(IList<T> list)
        where T : IComparable<T>
    {
        for (var i = 1; i < list.Count; i++)
        {
            var element = list[i];
            var at = i;
            for (; at > 0 && list[at - 1].CompareTo(element) > 0; at--)
                list[at] = list[at - 1];
            list[at] = element;
        }
    }

    public static void QuickSort<T>(IList<T> list)
        where T : IComparable<T> => QuickSort(list, 0, list.Count - 1);

    public static void QuickSort<T>(IList<T> list, int left, int right)
        where T : IComparable<T>
    {
        // Recursion only for the shorter part, so that a sorted list does not overflow the stack.
        while (left >= 0 && right > left)
        {
            var pivot = SetPartition(list, left, right);
            if (pivot - left < right - pivot)
            {
                QuickSort(list, left, pivot - 1);
                left = pivot + 1;
            }
            else
            {
                QuickSort(list, pivot + 1, right);
                right = pivot - 1;
            }
        }
    }

    /// <summary>Moves elements smaller than the last one to its left, and returns the new index of that element.</summary>
    public static int SetPartition<T>(IList<T> list, int left, int right)
        where T : IComparable<T>
    {
        if (right < left)
            return -1;
        var pivot = list[right];
        var store = left;
        for (var i = left; i < right; i++)
        {
            if (list[i].CompareTo(pivot) < 0)
                Swap(list, i, store++);
        }

        Swap(list, store, right);
        return store;
    }

    public static void Swap<T>(IList<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);
}
