/*
 * Compares the sun and moon calculations of Astro, and the times of day that SunDay derives for a
 * place, with known values. Sun positions hold the altitude in X and the azimuth in Y, both in
 * degrees. SunDay.After looks ahead from a given moment and leaves a time null if the sun does not
 * reach that height.
 */
using System.Globalization;

namespace MorvaneWorld.Tests.Geo;

public class AstroTests
{
    /// <summary>
    /// The rows for 18:00 UTC and 20:00 at +02:00 are the same instant and must agree. At the poles
    /// the altitude is just the sun's declination, 23.4 degrees in June, and the azimuth is
    /// expected to be 0.
    /// </summary>
    [Theory]
    [InlineData("2000-01-01T12:00:00Z", 0, 0, 66.95, 178.05)]
    [InlineData("2024-06-21T12:00:00Z", 52.2, 21.0, 57.1, 217.2)]
    [InlineData("2024-03-20T06:00:00Z", 0, 0, -1.5, 90.1)]
    [InlineData("2024-03-20T18:00:00Z", 0, 0, 1.4, 270.1)]
    [InlineData("2024-03-20T20:00:00+02:00", 0, 0, 1.4, 270.1)]
    [InlineData("2024-06-21T12:00:00Z", 90, 21.0, 23.4, 0)]
    [InlineData("2024-06-21T12:00:00Z", -90, 0, -23.4, 0)]
    public void Sun_position_matches_observations(string time, double lat, double lng, float altitude, float azimuth)
    {
        var sun = Astro.CalculateSunPosition(DateTimeOffset.Parse(time, CultureInfo.InvariantCulture), lat, lng);
        Assert.Equal(altitude, sun.X, 0.1f);
        Assert.Equal(azimuth, sun.Y, 0.1f);
    }

    [Fact]
    public void Sun_position_is_always_valid()
    {
        var start = new DateTimeOffset(2025, 1, 1, 0, 0, 0, TimeSpan.Zero);
        // 997 minutes share no factor with the 1440 of a day, so the samples drift through the
        // times of day as well as the seasons.
        for (var lat = -90; lat <= 90; lat += 30)
            for (var minute = 0; minute < 366 * 24 * 60; minute += 997)
            {
                var sun = Astro.CalculateSunPosition(start.AddMinutes(minute), lat, 15);
                Assert.InRange(sun.X, -90, 90);
                Assert.InRange(sun.Y, 0, 360);
            }
    }

    /// <summary>
    /// The result is the lit part in percent, not the progress through the month: a half moon gives
    /// about 50.
    /// </summary>
    [Theory]
    [InlineData("2024-01-25T17:54:00Z", 99, 100)]
    [InlineData("2024-01-11T11:57:00Z", 0, 1)]
    [InlineData("2024-01-18T03:53:00Z", 48, 52)]
    [InlineData("2025-09-07T18:09:00Z", 99, 100)]
    public void Moon_phases_match_the_calendar(string time, double from, double to) =>
        Assert.InRange(Astro.MoonPhase(DateTimeOffset.Parse(time, CultureInfo.InvariantCulture)), from, to);

    [Fact]
    public void Dawn_sunrise_sunset_and_dusk_are_in_order()
    {
        var day = SunDay.After(S2LatLng.FromDegrees(52.23, 21.01), new DateTimeOffset(2024, 3, 20, 0, 0, 0, TimeSpan.FromHours(1)));
        // TimeOfDay is local time here, so the results must keep the offset of one hour that was
        // passed in.
        Assert.Equal(5 * 60 + 43, day.Sunrise!.Value.TimeOfDay.TotalMinutes, 6.0);
        Assert.Equal(17 * 60 + 46, day.Sunset!.Value.TimeOfDay.TotalMinutes, 6.0);
        Assert.InRange((day.Sunrise - day.Dawn)!.Value.TotalMinutes, 25, 45);
        Assert.InRange((day.Dusk - day.Sunset)!.Value.TotalMinutes, 25, 45);
    }

    /// <summary>In New York, one evening in August has the second sunset of a day in UTC.</summary>
    [Fact]
    public void Next_sunset_is_less_than_a_day_away()
    {
        for (var afternoon = new DateTimeOffset(2027, 1, 1, 19, 0, 0, TimeSpan.Zero); afternoon.Year == 2027; afternoon = afternoon.AddDays(1))
            Assert.InRange((SunDay.After(S2LatLng.FromDegrees(40.7, -74), afternoon).Sunset - afternoon)!.Value.TotalHours, 2, 6);
    }

    [Fact]
    public void No_sunset_if_the_sun_does_not_set()
    {
        var june = new DateTimeOffset(2024, 6, 21, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal(new SunDay(null, null, null, null), SunDay.After(S2LatLng.FromDegrees(80, 10), june));
        // At 62 degrees north the sun sets, but sinks only about 90 - 62 - 23.4 = 4.6 degrees
        // below the horizon, too little for dusk.
        var whiteNight = SunDay.After(S2LatLng.FromDegrees(62, 10), june);
        Assert.NotNull(whiteNight.Sunset);
        Assert.Null(whiteNight.Dusk);
    }
}
