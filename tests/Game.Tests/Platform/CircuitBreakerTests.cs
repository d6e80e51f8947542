/*
 * Checks when the circuit breaker refuses calls, how it recovers and how many calls it runs at
 * once. It is built with limits of two failures and two parallel calls and a pause of 30 seconds
 * on a manual clock, so no test really waits. Local functions count the calls that were really
 * run, which tells a refused call from one that failed.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public class CircuitBreakerTests
{
    private readonly ManualTimeProvider clock = new();
    private readonly AsyncLimitedTimeoutCircuitBreaker breaker;

    public CircuitBreakerTests() => breaker = new(2, TimeSpan.FromSeconds(30), 2, clock);

    [Fact]
    public async Task Two_failures_open_the_circuit_breaker_for_30_seconds()
    {
        var tried = 0;

        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        // A success between two failures does not clear the count, so the next failure opens the
        // circuit.
        Assert.Equal(1, await breaker.ExecuteAsync(Succeed));
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        clock.Now += TimeSpan.FromSeconds(30);
        // After exactly 30 seconds the circuit is still open. The call would succeed, but it is
        // answered with an IOException and not run, so tried stays at 3.
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Succeed));
        Assert.Equal(3, tried);

        clock.Now += TimeSpan.FromSeconds(1);
        // The first call after the pause is a trial, and this single failure opens the circuit
        // again.
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Succeed));

        clock.Now += TimeSpan.FromSeconds(31);
        // A successful trial closes the circuit and restarts the count, so the one failure that
        // follows does not open it.
        Assert.Equal(1, await breaker.ExecuteAsync(Succeed));
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        Assert.Equal(1, await breaker.ExecuteAsync(Succeed));

        Task<int> Fail()
        {
            tried++;
            throw new IOException();
        }

        Task<int> Succeed()
        {
            tried++;
            return Task.FromResult(1);
        }
    }

    [Fact]
    public async Task At_most_two_calls_run_in_parallel()
    {
        var first = new TaskCompletionSource<int>();
        var second = new TaskCompletionSource<int>();
        var running = breaker.ExecuteAsync(() => first.Task);
        _ = breaker.ExecuteAsync(() => second.Task);
        var begun = false;

        var third = breaker.ExecuteAsync(() =>
        {
            begun = true;
            return Task.FromResult(3);
        });
        // Two calls are pending, so the third waits until the first has ended.
        Assert.False(begun);
        first.SetResult(1);

        Assert.Equal(3, await third);
        Assert.Equal(1, await running);
        second.SetResult(2);
    }

    [Fact]
    public async Task Calls_during_the_trial_are_executed()
    {
        for (var i = 0; i < 2; i++)
            await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync<int>(() => throw new IOException()));
        clock.Now += TimeSpan.FromSeconds(31);
        var slow = new TaskCompletionSource<int>();
        var trial = breaker.ExecuteAsync(() => slow.Task);

        // The trial is still pending here, and a second call is run instead of refused.
        Assert.Equal(2, await breaker.ExecuteAsync(() => Task.FromResult(2)));

        // The second call has closed the circuit, so the first one counts as a single failure.
        slow.SetException(new IOException());
        await Assert.ThrowsAsync<IOException>(() => trial);
        Assert.Equal(3, await breaker.ExecuteAsync(() => Task.FromResult(3)));
    }
}
