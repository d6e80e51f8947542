namespace MorvaneWorld.Ui;

/// <summary>
/// Extends the background of a scrollable window to the bottom of the screen, and animates the window: its animator has the triggers
/// "Show", "Hide" and "Close", and must report the end of the last two.
/// </summary>
public sealed class ScrollableWindowScaler : Component
{
    private const float LONG_SCROLL_HIDE_TIME_CAP = 0.07f;
    private const float LONG_SCROLL_HIDE_TIME_SCALING = 20f;

    private Tween? scrollingBack;
    private bool isHiding;
    private bool isClosing;

    /// <summary>Distance of the background from the top of the screen before scrolling. Negative values are further down.</summary>
    public int ScrollRectTopOffset { get; init; } = -236;

    /// <summary>
    /// Distance of the background from the bottom of the screen. Negative values are below the screen, which hides its rounded corners.
    /// </summary>
    public int ScrollRectBottomOffset { get; init; }

    /// <summary>Free space below the content.</summary>
    public int BaseBottomOffset { get; init; } = 420;

    /// <summary>
    /// The area above the background. It gets the remaining height if the content is short; otherwise the background fills the screen.
    /// </summary>
    public Button? Above { get; init; }

    /// <summary>Places the background in a wide window.</summary>
    public SheetCard? Card { get; set; }

    public required Column BackgroundLayout { get; init; }

    /// <summary>The content, with its margins.</summary>
    public required SplitColumn ContentLayout { get; init; }

    public required ScrollView ScrollRect { get; init; }

    public required CanvasGroup RootGroup { get; init; }

    public Animator? Animator { get; init; }

    public Action? OnHide { get; set; }

    public Action? OnClose { get; set; }

    /// <summary>Updates size and layout. Call it after larger changes of the content.</summary>
    public void ScaleAndRefreshWindowContents(bool resetScroll, Action? onRefresh = null) => Host.Current.Ui.AfterLayout(() =>
    {
        if (IsDestroyed)
            return;
        if (Card is not null && ScreenMetrics.IsWide)
        {
            Above?.Height(0);
            BackgroundLayout.Padding = BackgroundLayout.Padding with { Bottom = BaseBottomOffset + ScrollRectBottomOffset };
            RefreshContents(resetScroll, onRefresh);
            return;
        }

        var height = ScreenMetrics.HEIGHT * ScreenMetrics.WidthRatio / ScreenMetrics.HeightRatio - ScreenMetrics.TopSafeOffset
            + ScrollRectTopOffset - ScrollRectBottomOffset;
        // The window may have been wide until now.
        Card?.Join();
        var content = ContentLayout.UnsplitHeight;
        var bottom = BottomPadding((int)height, content + BackgroundLayout.Padding.Top);
        if (Above is not null)
        {
            // If the window is already open, keep the top of the background, so that its buttons do not move away from the pointer.
            if (resetScroll)
                Above.Height(bottom - BaseBottomOffset - ScrollRectTopOffset);
            bottom = Math.Max(BaseBottomOffset, bottom - (int)(Above.Rect.Height + ScrollRectTopOffset));
        }

        BackgroundLayout.Padding = BackgroundLayout.Padding with { Bottom = bottom };
        RefreshContents(resetScroll, onRefresh);
    });

    /// <summary>Updates the layout after small changes without changing the size.</summary>
    public void RefreshWindowContents(bool resetScroll, Action? onRefresh = null) => Host.Current.Ui.AfterLayout(() =>
    {
        if (!IsDestroyed)
            RefreshContents(resetScroll, onRefresh);
    });

    public void ShowWindow(bool ignoreDelay)
    {
        Stop();
        RootGroup.BlocksPointer = true;
        ScrollRect.ResetToTop();
        // The animation fades it in, maybe only from the next frame on.
        if (!ignoreDelay && Animator.TryTrigger(AnimatorHashes.Show))
            return;
        RootGroup.Alpha = 1f;
        if (ignoreDelay && Animator is { } animator && animator.HasState("Show"))
        {
            // Otherwise a pending "Hide" or "Close" would be played.
            animator.ResetAnimatorTriggers();
            animator.Play(AnimatorHashes.Show, from: 1f);
        }
    }

    public void HideWindow()
    {
        if (isHiding)
            return;
        isHiding = true;
        if (!Animator.TryTrigger(AnimatorHashes.Hide))
            OnHideComplete();
    }

    public void CloseWindow()
    {
        if (isClosing)
            return;
        isClosing = true;
        if (!Animator.TryTrigger(AnimatorHashes.MenuClose))
            OnCloseComplete();
    }

    /// <summary>Cancels animations without reporting their end.</summary>
    public void Stop()
    {
        scrollingBack?.Kill();
        isHiding = isClosing = false;
    }

    public void OnHideComplete()
    {
        if (isHiding)
            ScrollBack(OnHide);
    }

    public void OnCloseComplete()
    {
        if (isClosing)
            ScrollBack(OnClose);
    }

    internal int BottomPadding(int windowHeight, float content)
    {
        var spare = windowHeight - (int)(content + BaseBottomOffset);
        return BaseBottomOffset + Math.Max(0, spare);
    }

    /// <summary>Scrolls to the top for the next content.</summary>
    private void ScrollBack(Action? then)
    {
        var seconds = Math.Min(1f - ScrollRect.VerticalPosition / LONG_SCROLL_HIDE_TIME_SCALING, LONG_SCROLL_HIDE_TIME_CAP);
        scrollingBack?.Kill();
        scrollingBack = ScrollRect.ScrollTo(1f, seconds).OnComplete(() =>
        {
            Stop();
            RootGroup.Alpha = 0f;
            RootGroup.BlocksPointer = false;
            then?.Invoke();
        });
    }

    private void RefreshContents(bool resetScroll, Action? onRefresh)
    {
        Host.Current.Ui.RebuildNow();
        Card?.Fit();
        if (resetScroll)
            ScrollRect.ResetToTop();
        onRefresh?.Invoke();
    }
}
