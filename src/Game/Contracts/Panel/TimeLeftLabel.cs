namespace MorvaneWorld.Contracts;

/// <summary>Writes the time that is left into its label, whenever another second has passed.</summary>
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
