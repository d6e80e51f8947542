using System.Runtime.ExceptionServices;
using Polly;
using Polly.CircuitBreaker;

namespace MorvaneWorld.Platform;

/// <summary>
/// Stops calls to a service that does not respond. After a number of failures, all calls fail immediately for some time; the next
/// successful call closes the circuit. The number of concurrent calls is limited.
/// </summary>
public sealed class AsyncLimitedTimeoutCircuitBreaker
{
    private readonly CircuitBreakerStateProvider state = new();
    private readonly CircuitBreakerManualControl control = new();
    private readonly ResiliencePipeline pipeline;
    private readonly SemaphoreSlim places;
    private int failures;

    /// <param name="time">The device's clock.</param>
    public AsyncLimitedTimeoutCircuitBreaker(int failuresLimit, TimeSpan openFor, int maxConcurrentRequests, TimeProvider time)
    {
        places = new(maxConcurrentRequests);
        pipeline = new ResiliencePipelineBuilder { TimeProvider = time }.AddCircuitBreaker(new()
        {
            // The library compares failures with successes, but here successes between failures do not count. So only the failure that
            // reaches the limit is reported, with the minimum ratio.
            ShouldHandle = call => new(call.Outcome.Exception is not null && Interlocked.Increment(ref failures) >= failuresLimit),
            FailureRatio = double.Epsilon,
            MinimumThroughput = 2,
            SamplingDuration = TimeSpan.FromDays(1),
            // The end of the break is exclusive in the library, but inclusive here.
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

    /// <summary>While the circuit is open, the last exception is thrown again without a call.</summary>
    public async Task<T> ExecuteAsync<T>(Func<Task<T>> call)
    {
        await places.WaitAsync().ConfigureAwait(false);
        try
        {
            return await pipeline.ExecuteAsync(_ => new ValueTask<T>(call())).ConfigureAwait(false);
        }
        catch (BrokenCircuitException) when (state.CircuitState != CircuitState.Open)
        {
            // A trial call is in progress. Further calls are let through as trials, too.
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
