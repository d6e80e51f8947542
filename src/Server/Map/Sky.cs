using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Server.Map;

internal static class Sky
{
    private const int SecondsADay = 86_400, SearchInterval = 600;

    /// <summary>
    /// Whether the time of day at which a goal wants monsters to be killed occurs where the player is, within the next 24 hours. It may last for
    /// minutes only.
    /// </summary>
    /// <param name="ifUnknown">The result for players whose position is not known yet.</param>
    public static bool HasTimeFor(RequestContext context, Goal goal, bool ifUnknown) =>
        goal is not { Kind: GoalKind.MonsterSlayingType, ValidKillTime: > 0 }
        || (context.Player.Position is { } place
            ? Enumerable.Range(0, SecondsADay / SearchInterval).Any(step => (int)At(place, context.Now + SearchInterval * step) == goal.ValidKillTime)
            : ifUnknown);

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
