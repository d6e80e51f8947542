namespace MorvaneWorld.Engine;

internal abstract class Subscription(Delegate original) : IDisposable
{
    /// <summary>The delegate that was passed to Subscribe, by which Unsubscribe finds it.</summary>
    public Delegate Original { get; } = original;

    public volatile bool IsLive = true;

    public abstract void Dispose();
}
