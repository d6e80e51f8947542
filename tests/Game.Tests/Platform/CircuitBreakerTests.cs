using MorvaneWorld.Platform;

namespace MorvaneWorld.Tests.Game.Platform;

public class CircuitBreakerTests
{
    private DateTimeOffset now = DateTimeOffset.UnixEpoch;

    [Fact]
    public async Task Two_failures_open_it_for_half_a_minute_whatever_went_well_between()
    {
        var breaker = new CircuitBreaker(2, TimeSpan.FromSeconds(30), 2, () => now);
        var tried = 0;

        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        Assert.Equal(1, await breaker.ExecuteAsync(Succeed));
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        now += TimeSpan.FromSeconds(30);
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Succeed));
        Assert.Equal(3, tried);

        now += TimeSpan.FromSeconds(1);
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Fail));
        await Assert.ThrowsAsync<IOException>(() => breaker.ExecuteAsync(Succeed));

        now += TimeSpan.FromSeconds(31);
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
    public async Task The_third_call_waits_for_one_of_the_first_two()
    {
        var breaker = new CircuitBreaker(2, TimeSpan.FromSeconds(30), 2, () => now);
        var (first, second) = (new TaskCompletionSource<int>(), new TaskCompletionSource<int>());
        var running = breaker.ExecuteAsync(() => first.Task);
        _ = breaker.ExecuteAsync(() => second.Task);
        var begun = false;

        var third = breaker.ExecuteAsync(() =>
        {
            begun = true;
            return Task.FromResult(3);
        });
        Assert.False(begun);
        first.SetResult(1);

        Assert.Equal(3, await third);
        Assert.Equal(1, await running);
        second.SetResult(2);
    }
}
