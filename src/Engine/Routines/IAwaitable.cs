namespace MorvaneWorld.Engine;

/// <summary>Anything that a routine can wait for: a load, a request, another routine.</summary>
public interface IAwaitable
{
    bool IsDone { get; }
}
