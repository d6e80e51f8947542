namespace MorvaneWorld.Engine;

/// <summary>Runs an action once when disposed.</summary>
public sealed class ActionDisposable(Action end) : IDisposable
{
    private Action? end = end;

    public void Dispose() => Interlocked.Exchange(ref end, null)?.Invoke();
}
