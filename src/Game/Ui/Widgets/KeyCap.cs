namespace MorvaneWorld.Ui;

/// <summary>Shows in a wide window which key presses a button. A narrow one stands for a phone, which has no keys.</summary>
public sealed class KeyCap : Component
{
    private bool? isShown;

    public required CanvasGroup Group { get; init; }

    /// <summary>Shown in its place in a narrow window.</summary>
    public CanvasGroup? Replaced { get; init; }

    protected override void OnCreated() => Follow();

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (isShown == ScreenMetrics.IsWide)
            return;
        isShown = ScreenMetrics.IsWide;
        Group.Alpha = isShown == true ? 1 : 0;
        Replaced?.Alpha = 1 - Group.Alpha;
    }
}
