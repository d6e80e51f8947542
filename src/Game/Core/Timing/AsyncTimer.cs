namespace MorvaneWorld.Core;

/// <summary>
/// Calls back immediately and then at regular intervals, on pool threads, until it is disposed. Exceptions are logged and do not stop the
/// timer.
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
            // Stopped by Dispose.
        }
    });

    public void Dispose() => cancellation.Cancel();
}
