using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Combat;

/// <summary>Reports every tenth fight, up to the fiftieth, within a day of the first start of the game.</summary>
public sealed class FirstDayFightCounter(IPersistentDataController preferences, SignalBus signalBus) : IInitializable
{
    private const string EventName = "player_fights_{0}_times_in_firtst_day";

    private DateTimeOffset? firstStartupDate;

    /// <summary>Uses the device's clock, which also provided the stored date.</summary>
    public bool IsActive => Host.Current.Clock.UtcNow <= firstStartupDate?.AddDays(1);

    public int FightCount
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value is >= 1 and <= 50 && value % 10 == 0)
                signalBus.SafeFire(
                    new AFDedicatedEvent(string.Format(CultureInfo.InvariantCulture, EventName, value), new Dictionary<string, string>()));
        }
    }

    public void Initialize()
    {
        var stored = preferences.GetString(SettingsProperty.FIRST_TIME_APP_STARTUP_DATE);
        if (DateTimeOffset.TryParse(stored, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date) && date.Year < 9999)
            firstStartupDate = date;
        if (!IsActive)
            return;

        if (int.TryParse(preferences.GetString(SettingsProperty.FIRST_DAY_FIGHT_COUNT), CultureInfo.InvariantCulture, out var count))
            FightCount = count;
        signalBus.Subscribe<NestFightFinished>(Count);
        signalBus.Subscribe<MapFightFinished>(Count);
    }

    private void Count()
    {
        if (!IsActive)
            return;
        FightCount++;

        // Saved immediately: a desktop window can be closed without losing the focus first.
        preferences.SaveKey(SettingsProperty.FIRST_DAY_FIGHT_COUNT, FightCount.ToString(CultureInfo.InvariantCulture));
    }
}
