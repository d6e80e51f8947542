using System.Runtime.ExceptionServices;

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

    /// <summary>While the circuit is open the last failure is thrown again, and the call not even tried.</summary>
    public async Task<T> ExecuteAsync<T>(Func<Task<T>> call)
    {
        await places.WaitAsync().ConfigureAwait(false);
        try
        {
            var isTrial = Enter();
            try
            {
                var result = await call().ConfigureAwait(false);
                if (isTrial)
                    Close();
                return result;
            }
            catch (Exception exception)
            {
                Count(exception, isTrial);
                throw;
            }
        }
        finally
        {
            places.Release();
        }
    }

    /// <summary>Whether this call is to find out if the service is back.</summary>
    private bool Enter()
    {
        lock (gate)
        {
            if (openSince is not { } since)
                return false;
            if (time() <= since + openFor)
                ExceptionDispatchInfo.Throw(lastException!);
            return true;
        }
    }

    private void Close()
    {
        lock (gate)
            (openSince, failures) = (null, 0);
    }

    private void Count(Exception exception, bool isTrial)
    {
        lock (gate)
        {
            lastException = exception;
            failures = Math.Min(failures + 1, failuresLimit);
            // A straggler from before it opened does not keep it open for longer.
            if (failures == failuresLimit && (openSince is null || isTrial))
                openSince = time();
        }
    }
}
