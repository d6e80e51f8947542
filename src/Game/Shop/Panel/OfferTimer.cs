namespace MorvaneWorld.Shop;

/// <summary>The time until the daily deals change or a timed offer ends, by the server's clock. Inactive until it is started.</summary>
public sealed class OfferTimer : Component
{
    [Inject] private ISyncedTimeSource time = null!;
    private DateTime? dateLimit;
    private long shownSecond;

    public required Label RemainingTimeLabel { get; init; }

    public static string DailyText(TimeSpan left) => Format("DAILY_UPDATE_TIME", left.Hours, "HOURS", left.Minutes, "MINUTES");

    public static string TimedText(TimeSpan left) => left switch
    {
        { Days: > 0 } => Format("OFFERS_UPDATE_TIME", left.Days, "DAYS", left.Hours, "HOURS"),
        { Hours: > 0 } => Format("OFFERS_UPDATE_TIME", left.Hours, "HOURS", left.Minutes, "MINUTES"),
        _ => Format("OFFERS_UPDATE_TIME", Math.Max(0, left.Minutes), "MINUTES", Math.Max(0, left.Seconds), "SECOND"),
    };

    public void CountToMidnight() => Start(null);

    public void CountTo(DateTime utc) => Start(utc);

    protected override void OnUpdate() => ShowTime();

    /// <summary>Shows the time at once. Without a text the timer is lower, and the shop would scroll to a place that moves.</summary>
    private void Start(DateTime? limit)
    {
        dateLimit = limit;
        Object.ActiveSelf = true;
        ShowTime();
    }

    private void ShowTime()
    {
        if (shownSecond == time.LinuxSeconds)
            return;
        shownSecond = time.LinuxSeconds;
        RemainingTimeLabel.Text = dateLimit is { } limit ? TimedText(limit - time.Now.UtcDateTime) : DailyText(time.TimeToNewDay);
    }

    private static string Format(string term, int first, string firstUnit, int second, string secondUnit)
    {
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/SHOP/" + term), 0, first);
        text = LocalizationHelper.ReplaceTag(text, 1, Texts.Translate($"COMMON/{firstUnit}_ABBREVATION"));
        text = LocalizationHelper.ReplaceTag(text, 2, second);
        return LocalizationHelper.ReplaceTag(text, 3, Texts.Translate($"COMMON/{secondUnit}_ABBREVATION"));
    }
}
