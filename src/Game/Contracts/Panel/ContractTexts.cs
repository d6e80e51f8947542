/*
 * Builds the translated texts of the contracts panel. Get looks up a term and fills its numbered
 * tags; the timers and SeasonReady go through it, with unit names from Unit, and Bold turns
 * brackets into bold tags.
 */
namespace MorvaneWorld.Contracts;

/// <summary>The texts of the contracts panel.</summary>
public static class ContractTexts
{
    /// <param name="values">Replace the tags #0, #1 and so on.</param>
    public static string Get(string name, params ReadOnlySpan<object> values)
    {
        var text = Texts.Translate("UI/PANELS/CONTRACTS_PANEL/" + name);
        for (var i = 0; i < values.Length; i++)
            text = LocalizationHelper.ReplaceTag(text, i, $"{values[i]}");
        return text;
    }

    /// <summary>
    /// Turns a name into a key: "Frost Moon" is looked up as CONTRACTS/NAMES/SEASONS/FROST_MOON.
    /// </summary>
    public static string SeasonName(string name) => Texts.Translate("CONTRACTS/NAMES/SEASONS/" + name.Replace(' ', '_').ToUpperInvariant());

    /// <summary>Finished tasks are often out of view, because the tasks keep their order.</summary>
    public static string SeasonReady(int tasks) => Bold(Get("SEASON_READY", tasks));

    /// <summary>
    /// Below one minute, days, hours and minutes would all be 0, so 59 seconds gets its own text.
    /// 26 hours and 5 minutes gives 1, 2 and 5.
    /// </summary>
    public static string SeasonTimer(TimeSpan left) => left < TimeSpan.FromMinutes(1)
        ? Get("SEASON_TIMER_BELOW_MINUTE", Unit("MINUTES"))
        : Get("SEASON_TIMER", left.Days, Unit("DAYS"), left.Hours, Unit("HOURS"), left.Minutes, Unit("MINUTES"));

    public static string StampTimer(TimeSpan left) => Bold(Get("WEEKLY_TIMER", left.Hours, Unit("HOURS"), left.Minutes, Unit("MINUTES")));

    public static string DailyTimer(TimeSpan left) => Get("BACK_TOMORROW", TimeUtilities.TimeSpanToTime2(left));

    private static string Bold(string text) => LocalizationHelper.ReplaceBrackets(text, 0, "<b>", "</b>")!;

    private static string Unit(string name) => Texts.Translate($"COMMON/{name}_ABBREVATION");
}
