namespace MorvaneWorld.Platform;

/// <summary>The server's clock. All rules of the game use it instead of the device's clock.</summary>
public interface ISyncedTimeSource
{
    /// <summary>Raised once a frame. The arguments object is reused.</summary>
    event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    /// <summary>In UTC.</summary>
    DateTimeOffset Now { get; }

    /// <summary>Time until the next midnight in UTC.</summary>
    TimeSpan TimeToNewDay => TimeSpan.FromDays(1) - Now.TimeOfDay;

    long LinuxSeconds => Now.ToUnixTimeSeconds();

    long LinuxMilliseconds => Now.ToUnixTimeMilliseconds();

    /// <summary>Number of whole days since 1970.</summary>
    int UnixDays => (int)(Now - DateTimeOffset.UnixEpoch).TotalDays;
}

public sealed class TimeUpdatedEventArgs : EventArgs
{
    public DateTimeOffset Time { get; set; }
}
