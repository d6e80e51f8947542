namespace MorvaneWorld.Graphs;

/// <summary>A typed output port: a value that is read when a node needs it, not when the script is wired.</summary>
public sealed class Out<T>(Func<T> read)
{
    public T Value => read();

    public static implicit operator Out<T>(T value) => new(() => value);

    public Out<TResult> Select<TResult>(Func<T, TResult> convert) => new(() => convert(read()));
}

public static class Out
{
    /// <summary>A constant. Needed for interfaces, which C# does not convert implicitly.</summary>
    public static Out<T> Of<T>(T value) => new(() => value);

    /// <summary>Made at the first read and kept for the life of the graph copy.</summary>
    public static Out<T> Once<T>(Func<T> make)
    {
        var value = new Lazy<T>(make, LazyThreadSafetyMode.None);
        return new(() => value.Value);
    }
}
