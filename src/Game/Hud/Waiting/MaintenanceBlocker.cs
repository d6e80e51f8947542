using System.Globalization;

namespace MorvaneWorld.Hud;

/// <summary>Blocks the game during server maintenance, and shows the reason and the end time.</summary>
public sealed class MaintenanceBlocker : ScreenBlocker
{
    private const string MESSAGES_TERM_PATH = "UI/POPUP/MAINTENANCE/MESSAGES/";
    private const string GENERAL_MESSAGE = "UI/POPUP/MAINTENANCE/MESSAGES/0";
    private const string END_TIME_TERM_PATH = "UI/POPUP/MAINTENANCE/END_TIME";

    public required Label Message { get; init; }

    /// <summary>Returns the general message for an unknown number. The end time is omitted if the server did not send one.</summary>
    /// <param name="message">See <see cref="MaintenanceMessage"/>.</param>
    public static string Describe(int message, string endTime)
    {
        var term = MESSAGES_TERM_PATH + message.ToString(CultureInfo.InvariantCulture);
        var text = Texts.Translate(term);
        if (text == term)
            text = Texts.Translate(GENERAL_MESSAGE);
        return DateTimeOffset.TryParse(endTime, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var end)
            ? $"{text} {LocalizationHelper.ReplaceTag(Texts.Translate(END_TIME_TERM_PATH), 0, Write(end.ToLocalTime()))}"
            : text;
    }

    /// <summary>Formats the date for the current language, followed by the time.</summary>
    private static string Write(DateTimeOffset time) =>
        time.ToString(LocalizationHelper.ConvertToDateTimeFormat(Texts.Translate("COMMON/DATE_TIME_FORMAT")) + ", HH:mm.",
            CultureInfo.InvariantCulture);

    private void Construct(SignalBus signalBus) => signalBus.Subscribe<ShowMaintenanceBlockerSignal>(signal =>
    {
        Message.Text = Describe(signal.Message, signal.EndTime);
        IsNeeded = true;
    });
}
