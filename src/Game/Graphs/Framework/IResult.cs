namespace MorvaneWorld.Graphs;

/// <summary>The result of a mechanic or graph. Results contain no data; receivers check their type.</summary>
public interface IResult
{
    /// <summary>The type of mechanic that this result belongs to.</summary>
    Type ResultType();
}

public abstract class Result<T> : IResult
{
    public Type ResultType() => typeof(T);
}

public sealed class Win : Result<object>;

public sealed class Lose : Result<object>;

/// <summary>The graph was abandoned or interrupted.</summary>
public sealed class Surrender : Result<object>;
