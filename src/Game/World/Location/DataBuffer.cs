namespace MorvaneWorld.World;

/// <summary>A buffer of the newest values with a maximum size, oldest first.</summary>
public class DataBuffer<T>(int bufferSize)
{
    private readonly List<T> entries = new(bufferSize + 1);

    public IReadOnlyList<T> Entries => entries;

    public int Count => entries.Count;

    public bool Empty => entries.Count == 0;

    public bool Full => entries.Count >= bufferSize;

    public T First => entries[0];

    public T Last => entries[^1];

    protected List<T> Values => entries;

    public virtual void AddEntry(T entry)
    {
        entries.Add(entry);
        if (entries.Count > bufferSize)
            entries.RemoveAt(0);
    }

    public virtual void Clear() => entries.Clear();
}

public sealed class FloatBuffer(int bufferSize) : DataBuffer<float>(bufferSize)
{
    public float AverageValue { get; private set; }

    public override void AddEntry(float entry)
    {
        base.AddEntry(entry);
        var sum = 0f;
        foreach (var value in Values)
            sum += value;
        AverageValue = sum / Count;
    }

    public override void Clear()
    {
        base.Clear();
        AverageValue = 0;
    }
}

public sealed class Vector3Buffer(int bufferSize) : DataBuffer<Vector3>(bufferSize)
{
    public void OffsetEntries(Vector3 offset)
    {
        foreach (ref var entry in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Values))
            entry += offset;
    }

    /// <summary>Removes the oldest entry, if there is one.</summary>
    public void Pop()
    {
        if (!Empty)
            Values.RemoveAt(0);
    }

    /// <summary>Inserts an entry before the oldest. Has no effect on an empty buffer.</summary>
    public void InsertFirst(Vector3 entry)
    {
        if (!Empty)
            Values.Insert(0, entry);
    }
}
