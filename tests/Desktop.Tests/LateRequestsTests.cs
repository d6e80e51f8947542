/*
 * Feeds request times to LateRequests, which tells when a sound buffer is too short or longer than
 * needed. Time is only added up, so no test waits.
 */
using MorvaneWorld.Desktop.Sound;

namespace MorvaneWorld.Tests.Desktop;

public class LateRequestsTests
{
    /// <summary>Requests arrive every 40 ms, except for delays of 100 ms before some of them.</summary>
    [Theory]
    [InlineData(new[] { 100, 200 }, false)]
    [InlineData(new[] { 100, 200, 300 }, true)]
    [InlineData(new[] { 100, 1000, 2000, 3000 }, false)]
    public void Buffer_is_enlarged_after_repeated_delays(int[] delayed, bool isEnlarged)
    {
        var requests = new LateRequests(0.04, 0.04);
        var now = 0.0;
        // A hundred requests are about 4 seconds. Three delays that close together enlarge the
        // buffer once; delays 36 seconds or more apart do not.
        var results = Enumerable.Range(0, 4000).Count(i => requests.Add(now += delayed.Contains(i) ? 0.1 : 0.04));
        Assert.Equal(isEnlarged ? 1 : 0, results);
    }

    [Theory]
    [InlineData(19, 0.04, false)]
    [InlineData(21, 0.04, true)]
    [InlineData(21, 0.08, false)]
    public void Machine_is_calm_when_a_shorter_buffer_would_do(int seconds, double longestDelay, bool isCalm)
    {
        var requests = new LateRequests(0.16, 0.08);
        var now = 0.0;
        // The single delay comes after about 8 seconds. Calm needs some 20 seconds in which no
        // delay was too long for the shorter buffer.
        for (var i = 0; now < seconds; i++)
            requests.Add(now += i == 50 ? 0.16 + longestDelay : 0.16);
        Assert.Equal(isCalm, requests.IsCalm);
    }
}
