/*
 * Converts Unix seconds, date text, second counts and time spans, with no state shared between
 * calls. The duration formatters drop whatever is smaller than their last unit instead of
 * rounding. GetTranslatedTimeAgo compares calendar fields rather than elapsed time. It and the
 * fallback of ParseDateTime read the host clock, so their results can change between calls.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Ui;

/// <summary>Formats times and durations for the player.</summary>
public static partial class TimeUtilities
{
    public const int SECONDS_IN_HOUR = 3600;
    public const int SECONDS_IN_MINUTE = 60;
    public const int HOURS_IN_DAY = 24;

    public static DateTime UnixTimeStampToDateTime(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime;

    /// <summary>Parses the first day/month/year in a text. Returns the current time if there is none.</summary>
    public static DateTime ParseDateTime(string dateString, DateTimeKind kind) =>
        DateTime.TryParseExact(DayMonthYear()
            .Match(dateString).Value, "dd/MM/yyyy", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? DateTime.SpecifyKind(date, kind)
            : Host.Current.Clock.UtcNow.UtcDateTime;

    /// <summary>Formats "12:34", or "01:02:05" from one hour on.</summary>
    public static string SecondsToTime(int timeInSeconds)
    {
        // 3725 leaves 125 / 60 = 2 minutes and 5 seconds, so "02:05", preceded by "01" for the
        // hour.
        var minutesAndSeconds = $"{timeInSeconds % SECONDS_IN_HOUR / SECONDS_IN_MINUTE:00}:{timeInSeconds % SECONDS_IN_MINUTE:00}";
        return timeInSeconds < SECONDS_IN_HOUR ? minutesAndSeconds : $"{timeInSeconds / SECONDS_IN_HOUR:00}:{minutesAndSeconds}";
    }

    /// <summary>Formats "1 h 30 min".</summary>
    public static string SecondsToTimeLong(int timeInSeconds)
    {
        // 5400 gives 1 hour and a rest of 1800 seconds, shown as 30 minutes.
        var (hours, rest) = Math.DivRem(timeInSeconds, SECONDS_IN_HOUR);
        return string.Join(' ', Parts());

        IEnumerable<string> Parts()
        {
            if (hours > 0)
                yield return $"{hours} {Texts.Translate("COMMON/HOURS_ABBREVATION")}";
            if (rest > 0)
                yield return $"{rest / SECONDS_IN_MINUTE} {Texts.Translate("COMMON/MINUTES_ABBREVATION")}";
        }
    }

    /// <summary>Formats hours and minutes of a time of day: "5:07".</summary>
    public static string TimeSpanToTime(TimeSpan duration) => $"{duration.Hours}:{duration.Minutes:00}";

    /// <summary>Formats "04:05", "03:04:05", and days as hours: "26:03:04".</summary>
    public static string TimeSpanToTime2(TimeSpan duration)
    {
        // Hours only runs from 0 to 23, so 1 day and 2 hours become 2 + 24 = 26.
        var hours = duration.Hours + duration.Days * HOURS_IN_DAY;
        var minutesAndSeconds = $"{duration.Minutes:00}:{duration.Seconds:00}";
        return hours > 0 ? $"{hours:00}:{minutesAndSeconds}" : minutesAndSeconds;
    }

    /// <summary>Formats "3 days ago". Months are calendar months: from 31 January to 1 March is one month.</summary>
    public static string GetTranslatedTimeAgo(DateTimeOffset originalDate)
    {
        // Both dates need the same offset, because their calendar fields are compared below. A
        // future date is then treated as now, which gives today.
        var now = Host.Current.Clock.UtcNow.ToOffset(originalDate.Offset);
        if (now < originalDate)
            now = originalDate;
        var months = (now.Year - originalDate.Year) * 12 + now.Month - originalDate.Month;
        if (months >= 12)
            return Ago("YEARS", months / 12);
        var days = now.Day - originalDate.Day;
        if (days < 0)
        {
            // Borrows the length of the starting month: 25 January to 3 February is first 1 month
            // and -22 days, then 0 months and 9 days.
            months--;
            days += DateTime.DaysInMonth(originalDate.Year, originalDate.Month);
        }

        if (months >= 1)
            return Ago("MONTHS", months);
        // Two minutes across midnight already count as one day.
        return days > 0 ? Ago("DAYS", days) : Texts.Translate("COMMON/DATE_TIME_TODAY");

        static string Ago(string unit, int count) =>
            LocalizationHelper.ResolvePlural(Texts.Translate($"COMMON/DATE_TIME_{unit}_AGO"), count);
    }

    /// <summary>
    /// Checks only the shape: 99/99/9999 matches but fails the exact parse, so the current time is
    /// returned.
    /// </summary>
    [GeneratedRegex(@"\d\d/\d\d/\d\d\d\d", RegexOptions.CultureInvariant)]
    private static partial Regex DayMonthYear();
}
