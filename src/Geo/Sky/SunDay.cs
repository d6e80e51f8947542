namespace MorvaneWorld.Geo;

/// <summary>
/// When the light changes on one day at one place. An instant is missing when the sun does not cross that altitude: in
/// the white nights, and for months near the poles.
/// </summary>
public sealed record SunDay(DateTimeOffset? Dawn, DateTimeOffset? Sunrise, DateTimeOffset? Sunset, DateTimeOffset? Dusk)
{
    private const int StepMinutes = 10;

    /// <summary>The 24 hours from the start of the given instant's day, in its own offset.</summary>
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

            // In ten minutes the sun moves almost evenly: a straight line is right to a second or two.
            DateTimeOffset? Crossing(float altitude, bool rising) =>
                (rising ? before < altitude && after >= altitude : before >= altitude && after < altitude)
                    ? end.AddMinutes(-StepMinutes * (after - altitude) / (after - before))
                    : null;
        }

        return new(dawn, sunrise, sunset, dusk);

        float AltitudeAt(DateTimeOffset time) => Astro.CalculateSunPosition(time, place.LatDegrees, place.LngDegrees).X;
    }
}
