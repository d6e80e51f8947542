namespace MorvaneWorld.Engine;

internal abstract class Subscription(Delegate original) : IDisposable
{
    /// <summary>The method as it was given, by which it is withdrawn again.</summary>
    public Delegate Original { get; } = original;

    public volatile bool IsLive = true;

    public abstract void Dispose();
}
