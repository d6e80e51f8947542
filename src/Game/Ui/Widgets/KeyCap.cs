namespace MorvaneWorld.Ui;

/// <summary>Shows in a wide window which key presses a button. A narrow one stands for a phone, which has no keys.</summary>
public sealed class KeyCap : WindowLayout
{
    public required CanvasGroup Group { get; init; }

    /// <summary>Shown in its place in a narrow window.</summary>
    public CanvasGroup? Replaced { get; init; }

    protected override void Arrange()
    {
        Group.Alpha = ScreenMetrics.IsWide ? 1 : 0;
        Replaced?.Alpha = 1 - Group.Alpha;
    }
}
