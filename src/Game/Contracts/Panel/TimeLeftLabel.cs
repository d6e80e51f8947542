namespace MorvaneWorld.Contracts;

/// <summary>Shows the remaining time. Updates its label once per second.</summary>
public sealed class TimeLeftLabel : Component
{
    private long shownSeconds = -1;

    public required Label Text { get; init; }

    public required Func<TimeSpan, string> Format { get; init; }

    public void Refresh(TimeSpan left)
    {
        if (shownSeconds == (long)left.TotalSeconds)
            return;
        shownSeconds = (long)left.TotalSeconds;
        Text.Text = Format(left);
    }
}
