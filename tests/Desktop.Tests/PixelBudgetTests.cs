using MorvaneWorld.Desktop.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class PixelBudgetTests
{
    private const int MinPixels = 320_000;
    private const int MaxPixels = 1_000_000;

    private readonly PixelBudget budget = new() { MinPixels = MinPixels, MaxPixels = MaxPixels };

    /// <summary>Draws for some seconds on a machine that needs this many milliseconds for a million pixels, and more for everything else.</summary>
    private List<int> Draw(double seconds, double perMillion, Func<int, double>? delay = null)
    {
        List<int> pixels = [];
        for (double spent = 0; spent < seconds * 1000;)
        {
            var time = perMillion * (0.2 + 0.8 * budget.Pixels / 1e6) + (delay?.Invoke(pixels.Count) ?? 0);
            pixels.Add(budget.Pixels);
            budget.Add(TimeSpan.FromMilliseconds(time));
            spent += Math.Max(time, 16);
        }

        return pixels;
    }

    [Theory]
    [InlineData(14, 0.5, MaxPixels, MaxPixels)]
    [InlineData(31, 0.5, 500_000, 750_000)]
    [InlineData(52, 0.5, MinPixels, 400_000)]
    [InlineData(300, 2, MinPixels, MinPixels)]
    public void Slow_machines_soon_get_fewer_pixels(double perMillion, double seconds, int min, int max)
    {
        Draw(seconds, perMillion);
        Assert.InRange(budget.Pixels, min, max);
    }

    [Theory]
    [InlineData(23)]
    [InlineData(27)]
    [InlineData(32)]
    [InlineData(37)]
    [InlineData(42)]
    public void The_number_settles_whatever_the_speed(double perMillion)
    {
        Draw(20, perMillion);
        Assert.Single(Draw(60, perMillion).Distinct());
        Assert.Single(Draw(60, perMillion, frame => frame % 2 * 3).Distinct());
    }

    [Fact]
    public void A_load_that_comes_and_goes_seldom_changes_the_number()
    {
        var pixels = Draw(120, 31, frame => frame % 240 < 30 ? 12 : 0);
        Assert.InRange(pixels.Zip(pixels.Skip(1)).Count(pair => pair.First != pair.Second), 1, 24);
    }

    [Fact]
    public void Single_slow_frames_change_nothing() =>
        Assert.All(Draw(20, 18, frame => frame % 20 < 3 ? 150 : 0), pixels => Assert.Equal(MaxPixels, pixels));

    [Fact]
    public void After_a_slow_time_the_pixels_return_in_small_steps()
    {
        Draw(2, 200);
        Assert.Equal(MinPixels, budget.Pixels);
        Assert.InRange(Draw(1.5, 14)[^1], MinPixels, 450_000);
        var later = Draw(20, 14);
        Assert.Equal(MaxPixels, later[^1]);
        Assert.All(later.Zip(later.Skip(1)), pair => Assert.InRange((double)pair.Second / pair.First, 1, 1.21));
    }

    [Fact]
    public void A_small_window_is_drawn_in_full()
    {
        budget.MaxPixels = 200_000;
        Draw(2, 500);
        Assert.Equal(200_000, budget.Pixels);
    }

    [Fact]
    public void A_window_that_was_small_for_a_while_gets_its_pixels_back()
    {
        Draw(10, 30);
        var before = budget.Pixels;
        Assert.InRange(before, MinPixels + 1, MaxPixels - 1);
        budget.MaxPixels = 200_000;
        Draw(2, 30);
        budget.MaxPixels = MaxPixels;
        Assert.All(Draw(10, 30), pixels => Assert.Equal(before, pixels));
    }
}
