namespace MorvaneWorld.Ui;

/// <summary>
/// Arranges elements anew when the window changes. Belongs on a canvas that is laid out over the window, or on an element that fills one.
/// </summary>
public abstract class WindowLayout : Component
{
    /// <summary>Whether there is room beside the middle column.</summary>
    public bool IsWide => this.Rect.Width >= ScreenMetrics.WideWidth;

    protected abstract void Arrange();

    protected override void OnStarted() => Arrange();

    protected override void OnRectChanged() => Arrange();
}
