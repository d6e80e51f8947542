namespace MorvaneWorld.Engine;

/// <summary>Anything that a routine can wait for, such as a load, a request or another routine.</summary>
public interface IAwaitable
{
    bool IsDone { get; }
}
