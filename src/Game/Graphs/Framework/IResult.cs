namespace MorvaneWorld.Graphs;

/// <summary>How a mechanic or a graph ended. Results carry no data: receivers test their class.</summary>
public interface IResult
{
    /// <summary>The kind of mechanic that this result belongs to.</summary>
    Type ResultType();
}

public abstract class Result<T> : IResult
{
    public Type ResultType() => typeof(T);
}

public sealed class Win : Result<object>;

public sealed class Lose : Result<object>;

/// <summary>The graph was given up or interrupted.</summary>
public sealed class Surrender : Result<object>;
