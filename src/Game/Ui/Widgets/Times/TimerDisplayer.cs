/*
 * Fills numbered tags in a label's text with a duration's hours, minutes and their translated
 * units.
 */
using System.Globalization;

namespace MorvaneWorld.Ui;

/// <summary>Inserts hours and minutes into the initial text of a label: "#0 #1 #2 #3" becomes "5 h 20 min".</summary>
public sealed class TimerDisplayer : Component
{
    private string? template;

    public required Label Text { get; init; }

    public void Refresh(TimeSpan duration)
    {
        // Kept from the first call, because the label's text is overwritten below and then has no
        // tags left to replace.
        template ??= Text.Text;
        string[] values =
        [
            duration.Hours.ToString(CultureInfo.InvariantCulture), Texts.Translate("COMMON/HOURS_ABBREVATION"),
            duration.Minutes.ToString(CultureInfo.InvariantCulture), Texts.Translate("COMMON/MINUTES_ABBREVATION"),
        ];
        var text = template;
        for (var i = 0; i < values.Length; i++)
            text = LocalizationHelper.ReplaceTag(text, i, values[i]);
        Text.Text = text;
    }
}
