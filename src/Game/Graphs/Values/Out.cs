namespace MorvaneWorld.Graphs;

/// <summary>A typed output of a node. It is evaluated when another node reads it, not when the script is built.</summary>
public sealed class Out<T>(Func<T> read)
{
    public T Value => read();

    public static implicit operator Out<T>(T value) => new(() => value);

    public Out<TResult> Select<TResult>(Func<T, TResult> convert) => new(() => convert(read()));
}

public static class Out
{
    /// <summary>Creates a constant. Needed for interface types, which have no implicit conversion.</summary>
    public static Out<T> Of<T>(T value) => new(() => value);

    /// <summary>Evaluated on first read, and then cached as long as this copy of the graph exists.</summary>
    public static Out<T> Once<T>(Func<T> make)
    {
        var value = new Lazy<T>(make, LazyThreadSafetyMode.None);
        return new(() => value.Value);
    }
}
