using System.Threading.Channels;

namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Everybody's turn, one after the other, in the order in which they came. Whoever waits holds no thread meanwhile.
/// </summary>
internal sealed class TurnQueue : IDisposable
{
    private readonly Channel<Action> waiting = Channel.CreateUnbounded<Action>(new() { SingleReader = true });
    private readonly Task running;

    public TurnQueue() => running = Task.Run(Work);

    /// <summary>What the work throws comes out here, and concerns nobody else.</summary>
    public Task<T> Run<T>(Func<T> work)
    {
        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!waiting.Writer.TryWrite(Turn))
            result.SetException(new ObjectDisposedException(nameof(TurnQueue)));
        return result.Task;

        void Turn()
        {
            try
            {
                result.SetResult(work());
            }
            catch (Exception e)
            {
                result.SetException(e);
            }
        }
    }

    /// <summary>Those already waiting still have their turn.</summary>
    public void Dispose()
    {
        waiting.Writer.TryComplete();
        running.Wait();
    }

    private async Task Work()
    {
        await foreach (var turn in waiting.Reader.ReadAllAsync())
            turn();
    }
}
