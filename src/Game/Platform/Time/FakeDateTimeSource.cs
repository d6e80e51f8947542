/*
 * Recomputes Now on each tick from the device's clock and an offset in minutes. The adjusting
 * methods change only the offset and raise OffsetChanged; Now, TimeUpdatedEvent and NewDaySignal
 * follow in the next Tick, which does nothing before InitializeModule.
 */
namespace MorvaneWorld.Platform;

/// <summary>The device's time with an adjustable offset, for scenes that run without a server.</summary>
public sealed class FakeDateTimeSource(SignalBus signalBus) : ISyncedTimeSource, IModule, ITickable
{
    private const float MinutesAnHour = 60;

    private readonly TimeUpdatedEventArgs timeUpdatedEventArgs = new();
    private float offset;

    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    /// <summary>Raised with the change in minutes.</summary>
    public event Action<float>? OffsetChanged;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.ServerlessSyncedTime;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/SYNCED_TIME";

    public DateTimeOffset Now { get; private set; } = Host.Current.Clock.UtcNow;

    public void InitializeModule() => Initialized = true;

    public void AddDayToCurrentUtcDate() => AddMinutesToLocalCurrentDate(24 * MinutesAnHour);

    public void AddHourToLocalCurrentDate() => AddMinutesToLocalCurrentDate(MinutesAnHour);

    public void RemoveHourFromLocalCurrentDate() => AddMinutesToLocalCurrentDate(-MinutesAnHour);

    public void AddMinutesToLocalCurrentDate(float minutes)
    {
        offset += minutes;
        OffsetChanged?.Invoke(minutes);
    }

    /// <summary>
    /// The offset is in minutes, so 1.5 gives 90. The cast cuts fractions of a second towards zero.
    /// </summary>
    public int GetOffsetInSeconds() => (int)(offset * 60);

    public void Tick()
    {
        if (!Initialized)
            return;
        var before = Now;
        Now = Host.Current.Clock.UtcNow.AddMinutes(offset);
        timeUpdatedEventArgs.Time = Now;
        TimeUpdatedEvent?.Invoke(this, timeUpdatedEventArgs);
        // Dates are compared, so going back over midnight counts too: 00:30 less an hour is 23:30
        // of the previous day.
        if (Now.Date != before.Date)
            signalBus.SafeFire(new NewDaySignal());
    }
}
