namespace MorvaneWorld.Ui;

/// <summary>Ends below what covers the screen's upper edge. With it on a window or a room, everything in there keeps clear of it.</summary>
public sealed class SafeArea : Component, ISafeAreaSupport
{
    public void RefreshPadding()
    {
        var screen = Host.Current.Screen;
        this.Rect.AnchorMax = this.Rect.AnchorMax with { Y = 1f - (float)screen.Notch / screen.Height };
    }

    protected override void OnStarted() => RefreshPadding();
}
