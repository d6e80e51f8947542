namespace MorvaneWorld.Platform;

/// <summary>The server's clock. Every rule of the game goes by it, never by that of the device.</summary>
public interface ISyncedTimeSource
{
    /// <summary>Until the next midnight, UTC.</summary>
    TimeSpan TimeToNewDay { get; }

    long LinuxSeconds { get; }

    long LinuxMilliseconds { get; }

    /// <summary>UTC.</summary>
    DateTimeOffset Now { get; }

    /// <summary>Whole days since 1970.</summary>
    int UnixDays { get; }

    /// <summary>Once a frame. The arguments object is the same each time.</summary>
    event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;
}

public sealed class TimeUpdatedEventArgs : EventArgs
{
    public DateTimeOffset Time { get; set; }
}
