/*
 * Leaves the animations to the scaler, while the base class keeps the state of the window. Hide
 * and Close only begin the step; the scaler reports its end through the callbacks set in
 * OnInitialized, which complete it. LoadData lets the scaler update the layout and only then marks
 * the window as initialized.
 */
namespace MorvaneWorld.Ui;

/// <summary>
/// A window with scrollable content. Its <see cref="ScrollableWindowScaler"/> determines the size and plays the animations.
/// </summary>
public abstract class ScrollableWindow<T> : Window<T>
    where T : class, IScrollableWindowContent
{
    private bool ignoreShowDelay;
    private int loads;

    public required ScrollableWindowScaler ScrollableWindowScaler { get; init; }

    public override void Show()
    {
        // Read before the base call, so that the animation starts only when the window changes
        // from hidden to visible.
        var wasShown = IsShownNow;
        base.Show();
        if (IsShownNow && !wasShown)
            ScrollableWindowScaler.ShowWindow(ignoreShowDelay);
    }

    public override void Hide()
    {
        if (!IsShownNow)
        {
            base.Hide();
            return;
        }

        BeginHiding();
        ScrollableWindowScaler.HideWindow();
    }

    public override bool Close()
    {
        if (CloseWhileWaiting() || IsClosingNow || !IsShownNow)
            return true;
        BeginClosing();
        ScrollableWindowScaler.CloseWindow();
        return true;
    }

    public override void ForceClose()
    {
        // Stopped first, so that a running animation does not report its end later.
        ScrollableWindowScaler.Stop();
        base.ForceClose();
    }

    public void CloseAnimationEnd()
    {
        if (!IsShownNow || !IsClosingNow)
            return;
        IsClosingNow = false;
        End(isForced: false);
    }

    protected override void OnInitialized()
    {
        ScrollableWindowScaler.OnClose = CloseAnimationEnd;
        ScrollableWindowScaler.OnHide = FinishHiding;
    }

    /// <summary>Shows the window after its layout has been updated. Fill the views before calling this.</summary>
    protected override void LoadData(T data)
    {
        ignoreShowDelay = data.ShowWithoutDelay;
        var load = ++loads;
        // If content is loaded twice before the layout ends, the first callback compares 1 with 2
        // and changes nothing; the second sets the flag.
        ScrollableWindowScaler.ScaleAndRefreshWindowContents(resetScroll: true, () => IsInitialized |= load == loads);
    }

    protected override void PlayOnOpenSfx()
    {
        if (!ignoreShowDelay)
            base.PlayOnOpenSfx();
    }
}
