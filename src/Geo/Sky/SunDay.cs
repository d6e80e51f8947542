namespace MorvaneWorld.Geo;

/// <summary>
/// The next dawn, sunrise, sunset and dusk within 24 hours at one place. A time is null if the sun does not cross that altitude, as in polar
/// summer and winter.
/// </summary>
public sealed record SunDay(DateTimeOffset? Dawn, DateTimeOffset? Sunrise, DateTimeOffset? Sunset, DateTimeOffset? Dusk)
{
    private const int StepMinutes = 10;

    public static SunDay After(S2LatLng place, DateTimeOffset start)
    {
        DateTimeOffset? dawn = null, sunrise = null, sunset = null, dusk = null;
        var before = AltitudeAt(start);
        for (var minute = StepMinutes; minute <= 24 * 60; minute += StepMinutes)
        {
            var end = start.AddMinutes(minute);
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
