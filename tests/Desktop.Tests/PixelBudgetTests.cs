/*
 * Simulates frames on machines of different speed and checks how many pixels the budget grants.
 * Draw closes the loop: the budget's number determines the frame time, which goes back into the
 * budget and may change the number for the next frame. Most tests first draw for some seconds to
 * let the number settle, then change the load and look at the numbers that follow. The budget
 * keeps its state between calls of Draw, so their order matters; xUnit creates a new instance, and
 * so a new budget, for each case.
 */
using MorvaneWorld.Desktop.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class PixelBudgetTests
{
    private const int MinPixels = 350_000;
    private const int FirstPixels = 600_000;
    private const int MaxPixels = 2_000_000;

    private readonly PixelBudget budget = new() { MinPixels = MinPixels, FirstPixels = FirstPixels, MaxPixels = MaxPixels };

    /// <summary>Draws for some seconds on a machine that needs this many milliseconds for a million pixels, and more for everything else.</summary>
    private List<int> Draw(double seconds, double perMillion, Func<int, double>? delay = null)
    {
        List<int> pixels = [];
        // A frame lasts at least 16 ms here, as on a display with about 60 frames a second, but
        // the budget is told the shorter time. The delay gets the frame's index within this call.
        for (double spent = 0; spent < seconds * 1000;)
        {
            var time = TimeFor(perMillion, budget.Pixels) + (delay?.Invoke(pixels.Count) ?? 0);
            pixels.Add(budget.Pixels);
            budget.Add(TimeSpan.FromMilliseconds(time));
            spent += Math.Max(time, 16);
        }

        return pixels;
    }

    private static int Changes(List<int> pixels) => pixels.Zip(pixels.Skip(1)).Count(pair => pair.First != pair.Second);

    /// <summary>
    /// Half of the time does not depend on the pixels. At 25 ms per million, 1,000,000 pixels take
    /// 25 ms, and 2,000,000 take 37.5 ms rather than 50.
    /// </summary>
    private static double TimeFor(double perMillion, int pixels) => perMillion * (0.5 + 0.5 * pixels / 1e6);

    [Theory]
    [InlineData(52, 0.5)]
    [InlineData(80, 0.5)]
    [InlineData(300, 1.2)]
    public void Slow_frames_soon_get_fewer_pixels(double perMillion, double seconds)
    {
        Draw(2, 25);
        Draw(seconds, perMillion);
        // All three speeds need more than 34 ms even with MinPixels (52 * 0.675 = 35.1), so the
        // budget must be down at the minimum. At 300, a frame takes over 200 ms, which leaves six
        // frames at most to get there.
        Assert.True(budget.Pixels == MinPixels || TimeFor(perMillion, budget.Pixels) < 34, $"{budget.Pixels} pixels");
    }

    [Theory]
    [InlineData(16)]
    [InlineData(20)]
    [InlineData(25)]
    [InlineData(31)]
    [InlineData(38)]
    public void A_scene_soon_has_as_many_pixels_as_30_frames_a_second_allow(double perMillion)
    {
        Draw(2, perMillion);
        // The lower bound of 28 ms shows that no pixels are wasted. It cannot hold at MaxPixels:
        // at 16, even 2,000,000 pixels take only 24 ms.
        Assert.InRange(TimeFor(perMillion, budget.Pixels), budget.Pixels == MaxPixels ? 0 : 28, 33.3);
    }

    [Theory]
    [InlineData(16)]
    [InlineData(23)]
    [InlineData(27)]
    [InlineData(32)]
    [InlineData(37)]
    [InlineData(42)]
    public void The_number_settles_whatever_the_speed(double perMillion)
    {
        Draw(20, perMillion);
        Assert.Single(Draw(60, perMillion).Distinct());
        // Every second frame takes 3 ms longer, which must not make the number swing either.
        Assert.Single(Draw(60, perMillion, frame => frame % 2 * 3).Distinct());
    }

    /// <summary>As when something in the scene comes and goes, such as smoke.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(25)]
    [InlineData(30)]
    [InlineData(35)]
    [InlineData(45)]
    public void Alternating_speeds_hardly_change_the_number(double perMillion)
    {
        // 70 slower frames alternate with 70 faster ones. A few changes are allowed at first, but
        // none in the last 1000 frames, which span several such turns.
        var pixels = Draw(60, perMillion, frame => frame / 70 % 2 == 0 ? 8 : 0);
        Assert.InRange(Changes(pixels), 0, 5);
        Assert.InRange(Changes(pixels[^1000..]), 0, 0);
    }

    /// <summary>Other programs take the processor for some milliseconds at a time.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(35)]
    [InlineData(50)]
    public void A_busy_machine_hardly_changes_the_number(double perMillion)
    {
        var chance = new Random(1);
        // The cube makes long delays rare: half of them are below 3.1 ms, the mean is about 6 ms
        // and the limit 25 ms. The fixed seed repeats the same delays in each run.
        var pixels = Draw(60, perMillion, _ => 25 * Math.Pow(chance.NextDouble(), 3));
        Assert.InRange(Changes(pixels), 0, 5);
    }

    /// <summary>Only the pictures of a resting camera are made sharp, which takes a quarter longer.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(25)]
    [InlineData(30)]
    [InlineData(35)]
    public void Short_rests_do_not_change_the_number(double perMillion)
    {
        List<int> pixels = [];
        for (var frame = 0; frame < 3000; frame++)
        {
            var isSharp = frame % 170 >= 154;
            // The second argument makes both kinds of frames comparable: time multiplied by it is
            // 1.25 * TimeFor for sharp frames and for others. Without it, the 16 sharp frames in
            // each 170 would look like a slower scene.
            budget.Add(TimeSpan.FromMilliseconds(TimeFor(perMillion, budget.Pixels) * (isSharp ? 1.25 : 1)), isSharp ? 1 : 1.25);
            pixels.Add(budget.Pixels);
        }

        Assert.Single(pixels[300..].Distinct());
    }

    [Fact]
    public void A_load_that_comes_and_goes_seldom_changes_the_number()
    {
        Draw(5, 25);
        var pixels = Draw(120, 25, frame => frame % 120 < 30 ? 15 : 0);
        // More than 20 loads come and go in this time. At least one change is required, so the
        // load may not be ignored, but the number may not follow each of them.
        Assert.InRange(Changes(pixels), 1, 12);
    }

    [Fact]
    public void Single_slow_frames_change_nothing()
    {
        Draw(5, 25);
        var before = budget.Pixels;
        Assert.All(Draw(20, 25, frame => frame % 20 < 3 ? 150 : 0), pixels => Assert.Equal(before, pixels));
    }

    [Fact]
    public void An_effect_with_some_slow_frames_costs_few_pixels()
    {
        Draw(10, 25);
        var before = budget.Pixels;
        Assert.All(Draw(1, 25, frame => frame < 4 ? 27 : 0), pixels => Assert.InRange(pixels, 0.9 * before, before));
    }

    [Theory]
    [InlineData(45)]
    [InlineData(80)]
    public void A_scene_that_becomes_slow_soon_gets_fewer_pixels(double perMillion)
    {
        Draw(10, 25);
        Draw(0.8, perMillion);
        // At 45, up to about 511,000 pixels stay below 34 ms. At 80, even MinPixels take 54 ms, so
        // only the minimum passes.
        Assert.True(budget.Pixels == MinPixels || TimeFor(perMillion, budget.Pixels) < 34, $"{budget.Pixels} pixels");
    }

    [Fact]
    public void After_a_slow_time_the_pixels_return_in_small_steps()
    {
        Draw(5, 14);
        Draw(2, 200);
        Assert.Equal(MinPixels, budget.Pixels);
        var later = Draw(60, 14);
        Assert.Equal(MaxPixels, later[^1]);
        // The number may never fall on the way up. From MinPixels to MaxPixels is a factor of 5.7,
        // so steps of at most 1.47 need five or more.
        Assert.All(later.Zip(later.Skip(1)), pair => Assert.InRange((double)pair.Second / pair.First, 1, 1.47));
    }

    [Theory]
    [InlineData(61)]
    [InlineData(66)]
    [InlineData(200)]
    public void A_machine_that_is_always_too_slow_keeps_the_fewest_pixels(double perMillion)
    {
        Draw(3, perMillion);
        Assert.All(Draw(60, perMillion), pixels => Assert.Equal(MinPixels, pixels));
    }

    [Fact]
    public void Another_scene_begins_with_the_same_number_although_it_loads()
    {
        Draw(10, 25);
        var before = budget.Pixels;
        budget.BeginScene();
        // The first 20 frames are delayed by 40, 38 and so on down to 2 ms, as while loading.
        Assert.All(Draw(20, 25, frame => Math.Max(0, 40 - 2 * frame)), pixels => Assert.Equal(before, pixels));
    }

    [Fact]
    public void A_small_window_is_drawn_in_full()
    {
        // This is below MinPixels, and the maximum has to win.
        budget.MaxPixels = 200_000;
        Draw(2, 500);
        Assert.Equal(200_000, budget.Pixels);
    }

    [Fact]
    public void A_window_that_was_small_for_a_while_gets_its_pixels_back()
    {
        Draw(10, 30);
        var before = budget.Pixels;
        // At either limit, the comparison below would prove little.
        Assert.InRange(before, MinPixels + 1, MaxPixels - 1);
        budget.MaxPixels = 200_000;
        Draw(2, 30);
        budget.MaxPixels = MaxPixels;
        // Draw notes the number before it adds a frame, so the old number must be back with the
        // first frame, not after a new search.
        Assert.All(Draw(10, 30), pixels => Assert.Equal(before, pixels));
    }
}
