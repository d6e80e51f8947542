namespace MorvaneWorld.Platform;

/// <summary>
/// Spares a service that does not answer. After some failures every call fails at once for a while; then one that gets
/// through closes the circuit again. Only so many calls run at the same time, the others wait.
/// </summary>
/// <param name="time">The device's clock.</param>
public sealed class CircuitBreaker(int failuresLimit, TimeSpan openFor, int maxConcurrentRequests, Func<DateTimeOffset> time)
{
    private readonly SemaphoreSlim places = new(maxConcurrentRequests);
    private readonly Lock gate = new();
    private int failures;
    private DateTimeOffset? openSince;
    private Exception? lastException;

    public async Task<T> ExecuteAsync<T>(Func<Task<T>> call)
    {
        await places.WaitAsync().ConfigureAwait(false);
        try
        {
            lock (gate)
            {
                if (openSince is { } since && time() <= since + openFor)
                    throw new CircuitOpenException(lastException!);
            }

            var result = await call().ConfigureAwait(false);
            lock (gate)
            {
                if (openSince is not null)
                    (openSince, failures) = (null, 0);
            }

            return result;
        }
        catch (Exception exception) when (exception is not CircuitOpenException)
        {
            lock (gate)
            {
                lastException = exception;
                failures = Math.Min(failures + 1, failuresLimit);
                if (failures == failuresLimit)
                    openSince = time();
            }

            throw;
        }
        finally
        {
            places.Release();
        }
    }
}

/// <summary>The call was not even tried: the ones before it failed.</summary>
public sealed class CircuitOpenException(Exception reason) : Exception(reason.Message, reason);
