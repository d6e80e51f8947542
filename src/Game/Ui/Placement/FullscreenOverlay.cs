namespace MorvaneWorld.Ui;

/// <summary>Something that reacts when a screen keeps clear of what covers the screen's edges.</summary>
public interface ISafeAreaSupport
{
    void RefreshPadding();
}

/// <summary>Covers the strip at the upper edge too, although its parent leaves that free.</summary>
public sealed class FullscreenOverlay : Component, ISafeAreaSupport
{
    public void RefreshPadding()
    {
        var covered = ScreenMetrics.TopSafeOffset;
        if (covered > 0f)
            this.Rect.AnchorMax = this.Rect.AnchorMax with { Y = ScreenMetrics.HEIGHT / (ScreenMetrics.HEIGHT - covered) };
    }
}
