using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Map;

/// <summary>The time of day as players see it in the sky. The numbers are those of contracts that ask for one.</summary>
internal enum Daylight
{
    Dawn = 1,
    Day = 2,
    Dusk = 3,
    Night = 4,
}

internal static class Sky
{
    public static Daylight At(S2LatLng place, long unixSeconds)
    {
        var now = Altitude(unixSeconds);
        if (now > Astro.SunriseEndSunsetStart)
            return Daylight.Day;
        if (now < Astro.DawnDusk)
            return Daylight.Night;
        return Altitude(unixSeconds + 60) > now ? Daylight.Dawn : Daylight.Dusk;

        float Altitude(long seconds) =>
            Astro.CalculateSunPosition(DateTimeOffset.FromUnixTimeSeconds(seconds), place.LatDegrees, place.LngDegrees).X;
    }
}
