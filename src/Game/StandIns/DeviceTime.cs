/*
 * Derives its time values from the host clock's UTC time, and hands the current time to the
 * subscribers of TimeUpdatedEvent at each Tick.
 */
using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>The clock of this machine.</summary>
public sealed class DeviceTime : ISyncedTimeSource, ITickable
{
    /// <summary>
    /// One object serves all ticks, so a subscriber who keeps it will see its time change.
    /// </summary>
    private readonly TimeUpdatedEventArgs arguments = new();

    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    public DateTimeOffset Now => Host.Current.Clock.UtcNow;

    /// <summary>
    /// At 22:30 this gives one and a half hours, and at midnight exactly a full day, never zero.
    /// </summary>
    public TimeSpan TimeToNewDay => TimeSpan.FromDays(1) - Now.TimeOfDay;

    public long LinuxSeconds => Now.ToUnixTimeSeconds();

    public long LinuxMilliseconds => Now.ToUnixTimeMilliseconds();

    public int UnixDays => (int)(LinuxSeconds / 86_400);

    public void Tick()
    {
        arguments.Time = Now;
        TimeUpdatedEvent?.Invoke(this, arguments);
    }
}
