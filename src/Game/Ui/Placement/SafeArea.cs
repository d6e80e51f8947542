namespace MorvaneWorld.Ui;

/// <summary>Leaves out the reserved area at the top of the screen, for the whole window or panel below it.</summary>
public sealed class SafeArea : Component, ISafeAreaSupport
{
    public void RefreshPadding()
    {
        var screen = Host.Current.Screen;
        this.Rect.AnchorMax = this.Rect.AnchorMax with { Y = 1f - (float)screen.Notch / screen.Height };
    }

    protected override void OnStarted() => RefreshPadding();
}
