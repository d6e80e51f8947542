/*
 * Checks that silence is added up over several requests until it is as long as the device may
 * discard, and that any sound resets the sum.
 */
using MorvaneWorld.Desktop.Sound;

namespace MorvaneWorld.Tests.Desktop;

public class QuietTimeTests
{
    /// <summary>The device can discard 1000 samples. Requests have different lengths, down to a single sample.</summary>
    [Theory]
    [InlineData(new[] { 1 }, false)]
    [InlineData(new[] { 1, 998 }, false)]
    [InlineData(new[] { 1, 999 }, true)]
    [InlineData(new[] { 4000 }, true)]
    public void Quiet_requests_are_added_up(int[] lengths, bool isLongEnough)
    {
        var time = new QuietTime(1000);
        // Each sample has two values, one for each channel.
        foreach (var length in lengths)
            time.Add(new float[length * 2]);
        Assert.Equal(isLongEnough, time.IsLongEnough);
    }

    [Fact]
    public void One_loud_sample_starts_the_count_anew()
    {
        var time = new QuietTime(1000);
        time.Add(new float[4000]);
        // Silence before the loud value in the same request does not count, and a negative value
        // is loud too.
        time.Add([0, 0, 0, -0.1f]);
        Assert.False(time.IsLongEnough);
        // These are 999 samples, one too few.
        time.Add(new float[1998]);
        Assert.False(time.IsLongEnough);
        time.Add(new float[2]);
        Assert.True(time.IsLongEnough);
    }
}
