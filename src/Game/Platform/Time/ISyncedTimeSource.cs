namespace MorvaneWorld.Platform;

/// <summary>The server's clock. Every rule of the game goes by it, never by that of the device.</summary>
public interface ISyncedTimeSource
{
    /// <summary>Once a frame. The arguments object is the same each time.</summary>
    event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    /// <summary>UTC.</summary>
    DateTimeOffset Now { get; }

    /// <summary>Until the next midnight, UTC.</summary>
    TimeSpan TimeToNewDay => TimeSpan.FromDays(1) - Now.TimeOfDay;

    long LinuxSeconds => Now.ToUnixTimeSeconds();

    long LinuxMilliseconds => Now.ToUnixTimeMilliseconds();

    /// <summary>Whole days since 1970.</summary>
    int UnixDays => (int)(Now - DateTimeOffset.UnixEpoch).TotalDays;
}

public sealed class TimeUpdatedEventArgs : EventArgs
{
    public DateTimeOffset Time { get; set; }
}
