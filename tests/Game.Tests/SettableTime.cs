/*
 * Gives tests a clock that stands still until Advance moves it. The seconds are added before the
 * event is raised, so handlers already read the new time.
 */
namespace MorvaneWorld.Tests.Game;

/// <summary>The server's clock, set by the test.</summary>
internal sealed class SettableTime : ISyncedTimeSource
{
    private readonly TimeUpdatedEventArgs arguments = new();

    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    public long LinuxSeconds { get; private set; } = 1_800_000_000;

    public DateTimeOffset Now => DateTimeOffset.FromUnixTimeSeconds(LinuxSeconds);

    public void Advance(int seconds)
    {
        LinuxSeconds += seconds;
        TimeUpdatedEvent?.Invoke(this, arguments);
    }
}
