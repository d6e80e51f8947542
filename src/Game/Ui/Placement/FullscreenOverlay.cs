namespace MorvaneWorld.Ui;

/// <summary>A component that is notified when a screen leaves out the reserved areas.</summary>
public interface ISafeAreaSupport
{
    void RefreshPadding();
}

/// <summary>Extends an element over the reserved area at the top, which its parent leaves out.</summary>
public sealed class FullscreenOverlay : Component, ISafeAreaSupport
{
    public void RefreshPadding()
    {
        var covered = ScreenMetrics.TopSafeOffset;
        if (covered > 0f)
            this.Rect.AnchorMax = this.Rect.AnchorMax with { Y = ScreenMetrics.HEIGHT / (ScreenMetrics.HEIGHT - covered) };
    }
}
