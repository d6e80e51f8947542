/*
 * Combines the server's weather with sun and moon data calculated for the player's location.
 * UpdateWeather sends the request and makes the next Tick recalculate; the answer arrives as a
 * message in OnWeather. Both paths write into one shared conditions object and end in Broadcast,
 * which stays silent until weather and day phase are both known. Tick must run regularly, as it
 * drives the refresh and the fallback for a missing answer.
 */
using MorvaneWorld.Geo;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>Provides the weather reported by the server, and the real positions of sun and moon.</summary>
public sealed class RealWeatherProvider : IWeatherProvider, ITickable
{
    private const float FullMoonShare = 95;

    /// <summary>Sum of the changes in latitude and longitude, in degrees.</summary>
    private const double RecalculateNextPhaseDistance = 0.015;

    /// <summary>Seconds after which the game starts with a clear sky if there is no response.</summary>
    private const float MaxWait = 4;

    /// <summary>
    /// Used to tell whether the sun is rising, by comparing its altitude now and this much later.
    /// </summary>
    private static readonly TimeSpan SunStep = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan WithoutPhase = TimeSpan.FromDays(2);

    private readonly LocationModule location;
    private readonly IClientWorker client;
    private readonly ISyncedTimeSource time;
    private readonly WeatherSettings settings;
    /// <summary>
    /// Changed in place and passed to subscribers each time, so a reference they keep shows later
    /// updates too.
    /// </summary>
    private readonly WeatherConditions conditions = new(WeatherCode.Clear, TimeOfDay.None, MoonPhase.None, 0, false);
    /// <summary>
    /// Where moon and next phase were last calculated. Null forces a new calculation.
    /// </summary>
    private S2LatLng? lastPhasePlace;
    private float timeToNextPhaseUpdate;
    private float waited;
    private bool isAsked;
    private bool hasWeather;
    private bool hasDayPhase;

    public RealWeatherProvider(
        LocationModule location, IClientWorker client, ISyncedTimeSource time, WeatherSettings settings, SignalBus signalBus)
    {
        this.location = location;
        this.client = client;
        this.time = time;
        this.settings = settings;
        signalBus.Subscribe<MethodMessage<GetWeatherResponse>>(answer => OnWeather(answer.Data.Code));
    }

    public event Action<WeatherConditions>? ConditionsUpdated;

    public void UpdateWeather()
    {
        isAsked = true;
        // The clock may have jumped to the same time of another day.
        lastPhasePlace = null;
        timeToNextPhaseUpdate = 0;
        var place = location.PlayerLocation;
        client.Send(new GetWeatherRequest((float)place.LatDegrees, (float)place.LngDegrees));
    }

    public void Tick()
    {
        var frameTime = Host.Current.Clock.UnscaledFrameTime;
        // Time counts only after a request and until the first weather. The code is still the
        // initial Clear then, and a late answer replaces it.
        if (isAsked && !hasWeather && (waited += frameTime) > MaxWait)
            OnWeather(conditions.Code);

        timeToNextPhaseUpdate -= frameTime;
        // Without a location the timer just keeps falling, so the first Tick after initialization
        // calculates at once.
        if (timeToNextPhaseUpdate > 0 || !location.LocationInitialized)
            return;
        timeToNextPhaseUpdate = settings.TimeOfDayRefreshRate;
        UpdateDayPhase();
        hasDayPhase = true;
        Broadcast();
    }

    private void OnWeather(WeatherCode code)
    {
        conditions.UpdateWeather(code);
        hasWeather = true;
        Broadcast();
    }

    private void Broadcast()
    {
        if (hasWeather && hasDayPhase)
            ConditionsUpdated?.Invoke(conditions);
    }

    private void UpdateDayPhase()
    {
        var place = location.PlayerLocation;
        var now = time.Now;
        var altitude = Altitude(now);
        var soon = Altitude(now + SunStep);
        // Between the two limits the sun's direction decides: higher in ten minutes means sunrise,
        // otherwise sunset.
        var phase = altitude > Astro.SunriseEndSunsetStart ? TimeOfDay.Day
            : altitude < Astro.DawnDusk ? TimeOfDay.Night
            : altitude < soon ? TimeOfDay.Sunrise
            : TimeOfDay.Sunset;
        // Compared before the update below overwrites the old phase.
        var isNewPhase = phase != conditions.TimeOfDay;
        conditions.UpdateTimeOfDay(phase);
        conditions.UpdateSunPosition(altitude, altitude < soon);
        // Altitude is refreshed each time, but moon and next phase only on a new phase, after a
        // request or after a move.
        if (!isNewPhase && lastPhasePlace is { } last && !IsFarFrom(last, place))
            return;
        lastPhasePlace = place;
        conditions.UpdateMoonPhase(Astro.MoonPhase(now) > FullMoonShare ? MoonPhase.FullMoon : MoonPhase.RegularMoon);
        conditions.UpdateNextDayPhaseDateTime(FindNextPhase(place, phase, now));

        float Altitude(DateTimeOffset at) => Astro.CalculateSunPosition(at, place.LatDegrees, place.LngDegrees).X;
    }

    /// <summary>
    /// Differences of 0.01 and 0.006 degrees add up to 0.016, which is far enough.
    /// </summary>
    private static bool IsFarFrom(S2LatLng a, S2LatLng b) =>
        Math.Abs(a.LatDegrees - b.LatDegrees) + Math.Abs(a.LngDegrees - b.LngDegrees) > RecalculateNextPhaseDistance;

    /// <summary>
    /// Returns the time of the next light phase. Near the poles it can be months away; a fixed interval is returned then.
    /// </summary>
    private static DateTimeOffset FindNextPhase(S2LatLng place, TimeOfDay phase, DateTimeOffset now)
    {
        // A time is null if that event was not found, and now plus two days replaces it.
        var next = SunDay.After(place, now);
        return phase switch
        {
            TimeOfDay.Day => next.Sunset,
            TimeOfDay.Sunset => next.Dusk,
            TimeOfDay.Night => next.Dawn,
            _ => next.Sunrise,
        } ?? now + WithoutPhase;
    }
}
