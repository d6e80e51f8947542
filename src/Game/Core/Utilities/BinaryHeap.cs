namespace MorvaneWorld.Core;

/// <summary>A priority queue, smallest first. To change an element, remove it and push it again.</summary>
public sealed class BinaryHeap<T>(IComparer<T> comparer)
{
    private const int InitialCapacity = 16;

    private T?[] items = new T?[InitialCapacity];
    private int size;

    public int Size() => size;

    /// <summary>The smallest element, or the default if the heap is empty.</summary>
    public T? Peek() => items[0];

    public void Push(T item)
    {
        if (size == items.Length)
            Array.Resize(ref items, size * 2);
        items[size] = item;
        for (var i = size++; i > 0 && IsGreater((i - 1) / 2, i); i = (i - 1) / 2)
            Swap(i, (i - 1) / 2);
    }

    public T? Pop()
    {
        if (size == 0)
            return default;
        var top = items[0];
        Swap(0, --size);
        items[size] = default;
        for (var i = 0; 2 * i + 1 < size;)
        {
            var child = 2 * i + 1;
            if (child + 1 < size && IsGreater(child, child + 1))
                child++;
            if (!IsGreater(i, child))
                break;
            Swap(i, child);
            i = child;
        }

        return top;
    }

    /// <summary>Also releases the memory of a heap that has grown.</summary>
    public void Clear()
    {
        if (size == 0)
            return;
        size = 0;
        items = new T?[InitialCapacity];
    }

    public override string ToString() =>
        $"BinaryHeap(size={size}, items=[{string.Concat(items.Select(item => $"{item}, "))}])";

    private bool IsGreater(int a, int b) => comparer.Compare(items[a]!, items[b]!) > 0;

    private void Swap(int a, int b) => (items[a], items[b]) = (items[b], items[a]);
}
