namespace MorvaneWorld.Core;

/// <summary>
/// Calls back at once and then every so many seconds, on threads of the pool, until it is disposed. A call that fails is
/// logged and does not end the timer.
/// </summary>
public sealed class AsyncTimer(TimeProvider? time = null) : IDisposable
{
    private readonly CancellationTokenSource cancellation = new();

    public Task Run(Action callback, float intervalSeconds) => Task.Run(async () =>
    {
        using var timer = new PeriodicTimer(TimeSpan.FromSeconds(intervalSeconds), time ?? TimeProvider.System);
        try
        {
            do
                Guard.Run(callback, "a timer's callback");
            while (await timer.WaitForNextTickAsync(cancellation.Token));
        }
        catch (OperationCanceledException)
        {
            // Disposed: that is how it ends.
        }
    });

    public void Dispose() => cancellation.Cancel();
}
