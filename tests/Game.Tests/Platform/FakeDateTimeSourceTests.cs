/*
 * Checks that moving the fake clock to another date, forwards or backwards, fires one new day
 * signal, however many days are skipped.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public class FakeDateTimeSourceTests
{
    [Theory]
    [InlineData(59, 0)]
    [InlineData(60, 1)]
    [InlineData(31 * 24 * 60, 1)]
    [InlineData(-24 * 60, 1)]
    public void Change_past_midnight_fires_a_new_day(int minutes, int newDays)
    {
        // At 23:00, 59 minutes stay within the day and 60 reach midnight. The 31 days lead to 15
        // February, the same day number in another month.
        var evening = new DateTimeOffset(2030, 1, 15, 23, 0, 0, TimeSpan.Zero);
        using var game = new TestGame { UtcNow = evening };
        using var scope = new Container();
        var told = 0;
        scope.Signals.Subscribe<NewDaySignal>(() => told++);
        var clock = new FakeDateTimeSource(scope.Signals);
        clock.InitializeModule();

        clock.AddMinutesToLocalCurrentDate(minutes);
        clock.Tick();
        clock.Tick();

        Assert.Equal((evening.AddMinutes(minutes), newDays), (clock.Now, told));
    }
}
