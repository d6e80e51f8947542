namespace MorvaneWorld.Engine;

/// <summary>
/// Work that other threads hand to the game. Done once a frame, in order; what is added meanwhile waits for the
/// next frame. It is also the game's synchronisation context, so an <c>await</c> on the main thread resumes there.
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
