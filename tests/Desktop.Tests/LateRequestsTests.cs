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
        var requests = new LateRequests(0.04);
        var now = 0.0;
        var results = Enumerable.Range(0, 4000).Count(i => requests.Add(now += delayed.Contains(i) ? 0.1 : 0.04));
        Assert.Equal(isEnlarged ? 1 : 0, results);
    }
}
