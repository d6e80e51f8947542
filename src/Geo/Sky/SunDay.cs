namespace MorvaneWorld.Geo;

/// <summary>
/// The times of dawn, sunrise, sunset and dusk on one day at one place. A time is null if the sun does not cross that altitude, as in polar
/// summer and winter.
/// </summary>
public sealed record SunDay(DateTimeOffset? Dawn, DateTimeOffset? Sunrise, DateTimeOffset? Sunset, DateTimeOffset? Dusk)
{
    private const int StepMinutes = 10;

    /// <summary>Calculates the 24 hours from the start of the given day, in its own time zone.</summary>
    public static SunDay At(S2LatLng place, DateTimeOffset day)
    {
        var midnight = new DateTimeOffset(day.Date, day.Offset);
        DateTimeOffset? dawn = null, sunrise = null, sunset = null, dusk = null;
        var before = AltitudeAt(midnight);
        for (var minute = StepMinutes; minute <= 24 * 60; minute += StepMinutes)
        {
            var end = midnight.AddMinutes(minute);
            var after = AltitudeAt(end);
            dawn ??= Crossing(Astro.DawnDusk, rising: true);
            sunrise ??= Crossing(Astro.SunriseEndSunsetStart, rising: true);
            sunset ??= Crossing(Astro.SunriseEndSunsetStart, rising: false);
            dusk ??= Crossing(Astro.DawnDusk, rising: false);
            before = after;

            // Interpolates linearly between samples ten minutes apart, which is accurate to a second or two.
            DateTimeOffset? Crossing(float altitude, bool rising) =>
                (rising ? before < altitude && after >= altitude : before >= altitude && after < altitude)
                    ? end.AddMinutes(-StepMinutes * (after - altitude) / (after - before))
                    : null;
        }

        return new(dawn, sunrise, sunset, dusk);

        float AltitudeAt(DateTimeOffset time) => Astro.CalculateSunPosition(time, place.LatDegrees, place.LngDegrees).X;
    }
}
