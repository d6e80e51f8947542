/*
 * Checks the texts made from durations and dates, the parsing of dates, a countdown, and the fonts
 * that a language puts in place of others. A TestGame supplies the clock and the frames, and the
 * constructor hands it a small set of English and Russian texts. The language is chosen in the
 * test of elapsed time, and the font settings get their language code directly.
 */
using System.Globalization;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class TimeTests : IDisposable
{
    private readonly TestGame game = new();
    /// <summary>
    /// The bars separate plural forms: two in English, three in Russian.
    /// </summary>
    private readonly Texts texts = new(
        [new Language("en", "English"), new Language("ru", "Russian")],
        new Dictionary<string, IReadOnlyDictionary<string, string>>
        {
            ["en"] = new Dictionary<string, string>
            {
                ["COMMON/HOURS_ABBREVATION"] = "h",
                ["COMMON/MINUTES_ABBREVATION"] = "min",
                ["COMMON/DATE_TIME_TODAY"] = "Today",
                ["COMMON/DATE_TIME_DAYS_AGO"] = "VALUE day ago|VALUE days ago",
                ["COMMON/DATE_TIME_MONTHS_AGO"] = "VALUE month ago|VALUE months ago",
                ["COMMON/DATE_TIME_YEARS_AGO"] = "VALUE year ago|VALUE years ago",
            },
            ["ru"] = new Dictionary<string, string> { ["COMMON/DATE_TIME_DAYS_AGO"] = "VALUE день назад|VALUE дня назад|VALUE дней назад" },
        });

    /// <summary>
    /// Stored under its type before any test runs, because the calls to TimeUtilities are not given
    /// the texts.
    /// </summary>
    public TimeTests() => game.Host.KeptOnRestart[typeof(Texts)] = texts;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(59, "00:59", "0 min")]
    [InlineData(754, "12:34", "12 min")]
    [InlineData(3600, "01:00:00", "1 h")]
    [InlineData(5400, "01:30:00", "1 h 30 min")]
    [InlineData(360000, "100:00:00", "100 h")]
    [InlineData(0, "00:00", "")]
    public void Seconds(int seconds, string time, string inWords)
    {
        // Hours appear only from 3600 seconds on and are not cut at a day: 360000 gives 100 hours.
        // In words, seconds are dropped and so is a part that is zero, but 59 seconds still give
        // "0 min" and 0 gives an empty text.
        Assert.Equal(time, TimeUtilities.SecondsToTime(seconds));
        Assert.Equal(inWords, TimeUtilities.SecondsToTimeLong(seconds));
    }

    [Theory]
    [InlineData("1.01:05:00", "1:05", "25:05:00")]
    [InlineData("10:00:00", "10:00", "10:00:00")]
    [InlineData("00:04:05", "0:04", "04:05")]
    [InlineData("1.02:03:04", "2:03", "26:03:04")]
    public void Durations(string duration, string ofDay, string whole)
    {
        var span = TimeSpan.Parse(duration, CultureInfo.InvariantCulture);
        // The first form drops days and seconds, the second adds the days to the hours: 1 day and
        // 1:05 gives "1:05" and "25:05:00".
        Assert.Equal(ofDay, TimeUtilities.TimeSpanToTime(span));
        Assert.Equal(whole, TimeUtilities.TimeSpanToTime2(span));
    }

    // The clock of the test says the 1st of June 2026.
    [Theory]
    [InlineData("en", "2026-06-01", "Today")]
    [InlineData("en", "2026-05-31", "1 day ago")]
    [InlineData("en", "2026-04-30", "1 month ago")]
    [InlineData("en", "2025-07-01", "11 months ago")]
    [InlineData("en", "2025-06-30", "1 year ago")]
    [InlineData("en", "2022-01-01", "4 years ago")]
    [InlineData("en", "2027-01-01", "Today")]
    [InlineData("ru", "2026-05-30", "2 дня назад")]
    [InlineData("ru", "2026-05-27", "5 дней назад")]
    public void Elapsed_time_is_formatted(string language, string date, string expected)
    {
        texts.Choose(texts.Languages.Single(known => known.Code == language));
        // The Z makes the date midnight in UTC, whatever the zone of the machine. 335 days give 11
        // months and 336 already a year; a date in the future counts as today. In Russian, 2 takes
        // the second plural form and 5 the third.
        Assert.Equal(expected, TimeUtilities.GetTranslatedTimeAgo(DateTimeOffset.Parse(date + "Z", CultureInfo.InvariantCulture)));
    }

    [Theory]
    [InlineData("on 05/11/2023, at night", 2023)]
    [InlineData("2023-11-05", 0)]
    [InlineData("31/02/2024", 0)]
    public void Dates_are_parsed(string text, int year) =>
        Assert.Equal(year == 0 ? game.Host.Clock.UtcNow.Year : year, TimeUtilities.ParseDateTime(text, DateTimeKind.Utc).Year);

    [Fact]
    public void Countdown_reports_each_second_and_its_end()
    {
        var heard = new List<string>();
        var host = new SceneObject("Host").Add(new Spot());
        var counter = new IntCounter(host, () => heard.Add("interrupted"), () => heard.Add("done"), left => heard.Add($"{left}"));

        counter.StartCounting(2);
        Assert.Equal(["2"], heard);
        // Two seconds in steps of 0.1 bring the count to 1 but not yet to the end; the two frames
        // after them do. Zero is never reported as a number.
        game.Frames(20, 0.1);
        Assert.Equal(["2", "1"], heard);
        game.Frames(2, 0.1);
        Assert.Equal(["2", "1", "done"], heard);

        heard.Clear();
        counter.StartCounting(5);
        // Disposing a running count reports the interruption, and the frames after it must add
        // nothing.
        counter.Dispose();
        game.Frames(20, 0.1);
        Assert.Equal(["5", "interrupted"], heard);
    }

    [Fact]
    public void A_language_replaces_any_font_that_exists()
    {
        const string narrow = "OpenSans_Condensed-Bold";
        const string semi = "OpenSans_SemiCondensed-SemiBold";
        var fonts = new Fonts();
        var settings = new FontAssetsMasterSettings(
            new Dictionary<string, string> { ["quarn"] = "OpenSans-Bold", ["plain"] = "OpenSans-Regular" },
            new Dictionary<string, IReadOnlyDictionary<string, string>>
            {
                ["ru"] = new Dictionary<string, string> { ["quarn"] = narrow, ["plain"] = "NoSuchFont", [semi] = "OpenSans-Bold" },
            });

        // Russian replaces quarn, and also a font addressed by its own name. The font meant for
        // plain does not exist, so plain keeps its default.
        settings.Use(fonts, "ru");
        Assert.Equal((narrow, "OpenSans-Regular"), (fonts.Find("Quarn")?.Name, fonts.Find("plain")?.Name));
        Assert.Equal("OpenSans-Bold", fonts.Find(semi)?.Name);
        // English has no replacements, so this has to undo those of Russian and not merely add to
        // them.
        settings.Use(fonts, "en");
        Assert.Equal(("OpenSans-Bold", semi), (fonts.Find("quarn")?.Name, fonts.Find(semi)?.Name));
    }

    /// <summary>
    /// Has no behaviour of its own; it gives the countdown a component to run on.
    /// </summary>
    private sealed class Spot : Component;
}
