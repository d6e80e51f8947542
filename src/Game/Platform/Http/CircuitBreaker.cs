using System.Runtime.ExceptionServices;
using Polly;
using Polly.CircuitBreaker;

namespace MorvaneWorld.Platform;

/// <summary>
/// Spares a service that does not answer. After some failures every call fails at once for a while; then one that gets
/// through closes the circuit again. Only so many calls run at the same time, the others wait.
/// </summary>
public sealed class CircuitBreaker
{
    private readonly CircuitBreakerStateProvider state = new();
    private readonly CircuitBreakerManualControl control = new();
    private readonly ResiliencePipeline pipeline;
    private readonly SemaphoreSlim places;
    private int failures;

    /// <param name="time">The device's clock.</param>
    public CircuitBreaker(int failuresLimit, TimeSpan openFor, int maxConcurrentRequests, TimeProvider time)
    {
        places = new(maxConcurrentRequests);
        pipeline = new ResiliencePipelineBuilder { TimeProvider = time }.AddCircuitBreaker(new()
        {
            // Polly weighs failures against successes; here no success makes up for one. So it hears only of the failure
            // that fills the count, and the smallest share is enough.
            ShouldHandle = call => new(call.Outcome.Exception is not null && Interlocked.Increment(ref failures) >= failuresLimit),
            FailureRatio = double.Epsilon,
            MinimumThroughput = 2,
            SamplingDuration = TimeSpan.FromDays(1),
            // The last moment of the pause still belongs to it.
            BreakDuration = openFor + TimeSpan.FromTicks(1),
            StateProvider = state,
            ManualControl = control,
            OnClosed = _ =>
            {
                Volatile.Write(ref failures, 0);
                return default;
            },
        }).Build();
    }

    /// <summary>While the circuit is open the last failure is thrown again, and the call not even tried.</summary>
    public async Task<T> ExecuteAsync<T>(Func<Task<T>> call)
    {
        await places.WaitAsync().ConfigureAwait(false);
        try
        {
            return await pipeline.ExecuteAsync(_ => new ValueTask<T>(call())).ConfigureAwait(false);
        }
        catch (BrokenCircuitException) when (state.CircuitState != CircuitState.Open)
        {
            // A trial call is running. A call that arrives meanwhile is let through as another trial.
            var result = await call().ConfigureAwait(false);
            await control.CloseAsync().ConfigureAwait(false);
            return result;
        }
        catch (BrokenCircuitException refusal) when (refusal.InnerException is { } lastFailure)
        {
            ExceptionDispatchInfo.Throw(lastFailure);
            throw;
        }
        finally
        {
            places.Release();
        }
    }
}
