namespace MorvaneWorld.Engine;

/// <summary>
/// Runs work that other threads post to the game, once a frame and in order. Work posted meanwhile runs in the next frame. It is also the
/// synchronisation context of the main thread, so that code after an <c>await</c> continues there.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    private readonly Lock gate = new();
    private List<Action> waiting = [];
    private List<Action> running = [];

    public void Enqueue(Action action)
    {
        lock (gate)
            waiting.Add(action);
    }

    public override void Post(SendOrPostCallback d, object? state) => Enqueue(() => d(state));

    public override SynchronizationContext CreateCopy() => this;

    internal void Run()
    {
        lock (gate)
            (waiting, running) = (running, waiting);
        foreach (var action in running)
            Guard.Run(action, "an action on the main thread");
        running.Clear();
    }

    internal void Clear()
    {
        lock (gate)
            waiting.Clear();
    }
}
