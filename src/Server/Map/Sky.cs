using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Server.Map;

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
