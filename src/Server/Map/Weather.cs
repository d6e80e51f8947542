using MorvaneWorld.Geo;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Server.Map;

/// <summary>Weather that changes every two hours and is the same for all players within some kilometres.</summary>
internal static class Weather
{
    private const int Spell = 2 * 3600;
    private const double Width = 0.5;

    /// <summary>Keeps the borders away from whole degrees, where new players start. They would cross one with every few steps.</summary>
    private const double Shift = 0.05;
    private const double SnowLine = 35;

    private static readonly (int Share, WeatherCode Code)[] Shares =
    [
        (40, WeatherCode.Clear), (25, WeatherCode.Clouds), (12, WeatherCode.Rain), (9, WeatherCode.Drizzle), (8, WeatherCode.Atmosphere),
        (6, WeatherCode.Thunderstorm),
    ];

    public static GetWeatherResponse Report(RequestContext context, S2LatLng place)
    {
        var code = At(context, place.LatDegrees, place.LngDegrees);
        context.Player.LastWeather = code;
        return new() { Code = code };
    }

    /// <summary>
    /// Friends would see different skies until their games ask again. Also tells the weather to a game that has connected again, because it
    /// may have missed a change.
    /// </summary>
    public static void ReportChange(RequestContext context)
    {
        var player = context.Player;
        if ((player.LastPosition ?? player.Position) is { } place && At(context, place.LatDegrees, place.LngDegrees) != player.LastWeather)
            context.Notifications.Add(Report(context, place));
    }

    private static WeatherCode At(RequestContext context, double latitude, double longitude)
    {
        if (context.ForcedWeather is { } forced)
            return forced;
        if (!double.IsFinite(latitude) || !double.IsFinite(longitude))
            return WeatherCode.None;
        var dice = new Random(HashCode(Cell(latitude), Cell(longitude), context.Now / Spell));
        var left = dice.Next(Shares.Sum(share => share.Share));
        var code = Shares.First(share => (left -= share.Share) < 0).Code;
        return code is WeatherCode.Rain or WeatherCode.Drizzle && IsWinter(context, latitude) ? WeatherCode.Snow : code;
    }

    private static int Cell(double degrees) => (int)Math.Floor((degrees + Shift) / Width);

    private static bool IsWinter(RequestContext context, double latitude)
    {
        var month = DateTimeOffset.FromUnixTimeSeconds(context.Now).Month;
        return latitude > SnowLine && month is 12 or 1 or 2 || latitude < -SnowLine && month is 6 or 7 or 8;
    }

    /// <summary>Unlike <see cref="System.HashCode"/>, the same in every process.</summary>
    private static int HashCode(int a, int b, int c) => unchecked(((a * 397 ^ b) * 397 ^ c) * 486187739);
}
