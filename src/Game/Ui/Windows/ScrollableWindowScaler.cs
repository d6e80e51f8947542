namespace MorvaneWorld.Ui;

/// <summary>
/// Makes the sheet of a scrolling window end at the lower edge of the screen, however short its content is, and moves the window:
/// its animator has the triggers "Show", "Hide" and "Close", and tells of the ends of the last two.
/// </summary>
public sealed class ScrollableWindowScaler : Component
{
    private const float LONG_SCROLL_HIDE_TIME_CAP = 0.07f;
    private const float LONG_SCROLL_HIDE_TIME_SCALING = 20f;

    private Tween? scrollingBack;
    private bool isHiding;
    private bool isClosing;

    /// <summary>From the upper edge of the screen to the sheet while it is not scrolled; negative is below.</summary>
    public int ScrollRectTopOffset { get; init; } = -236;

    /// <summary>From the lower edge of the screen to that of the sheet; negative is below, where round corners do not show.</summary>
    public int ScrollRectBottomOffset { get; init; }

    /// <summary>Always free below the content.</summary>
    public int BaseBottomOffset { get; init; } = 420;

    /// <summary>What lies above the sheet. A short sheet leaves the spare height to it, otherwise the sheet itself fills the screen.</summary>
    public Button? Above { get; init; }

    /// <summary>The sheet.</summary>
    public required Column BackgroundLayout { get; init; }

    /// <summary>What lies on it, with its margins.</summary>
    public required Column ContentLayout { get; init; }

    public required ScrollView ScrollRect { get; init; }

    public required CanvasGroup RootGroup { get; init; }

    public Animator? Animator { get; init; }

    public Action? OnHide { get; set; }

    public Action? OnClose { get; set; }

    /// <summary>To be called after the content has changed much.</summary>
    public void ScaleAndRefreshWindowContents(bool resetScroll, Action? onRefresh = null) => Host.Current.Ui.AfterLayout(() =>
    {
        if (IsDestroyed)
            return;
        var height = ScreenMetrics.HEIGHT * ScreenMetrics.WidthRatio / ScreenMetrics.HeightRatio - ScreenMetrics.TopSafeOffset
            + ScrollRectTopOffset - ScrollRectBottomOffset;
        var content = ContentLayout.Rect.HeightFor(ContentLayout.Rect.Size.X);
        var bottom = BottomPadding((int)height, content + BackgroundLayout.Padding.Top);
        if (Above is not null)
        {
            // A sheet that changes while it is open keeps its top, or its buttons would move away under the pointer.
            if (resetScroll)
                Above.Height(bottom - BaseBottomOffset - ScrollRectTopOffset);
            bottom = Math.Max(BaseBottomOffset, bottom - (int)(Above.Rect.Height + ScrollRectTopOffset));
        }

        BackgroundLayout.Padding = BackgroundLayout.Padding with { Bottom = bottom };
        Refresh(resetScroll, onRefresh);
    });

    /// <summary>The same for small changes: the sheet keeps its size.</summary>
    public void RefreshWindowContents(bool resetScroll, Action? onRefresh = null) => Host.Current.Ui.AfterLayout(() =>
    {
        if (!IsDestroyed)
            Refresh(resetScroll, onRefresh);
    });

    public void ShowWindow(bool ignoreDelay)
    {
        Stop();
        RootGroup.Alpha = 1f;
        RootGroup.BlocksPointer = true;
        ScrollRect.ResetToTop();
        if (!ignoreDelay)
        {
            Animator.TryTrigger("Show");
        }
        else if (Animator is { } animator && animator.HasState("Show"))
        {
            // Otherwise the pose of the last "Hide" or "Close" would stay.
            animator.ResetTriggers();
            animator.Play("Show", from: 1f);
        }
    }

    public void HideWindow()
    {
        if (isHiding)
            return;
        isHiding = true;
        if (!Animator.TryTrigger("Hide"))
            OnHideComplete();
    }

    public void CloseWindow()
    {
        if (isClosing)
            return;
        isClosing = true;
        if (!Animator.TryTrigger("Close"))
            OnCloseComplete();
    }

    /// <summary>Gives up what it was doing; nobody hears of an end.</summary>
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

    /// <summary>The next content begins at its top.</summary>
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

    private void Refresh(bool resetScroll, Action? onRefresh)
    {
        Host.Current.Ui.RebuildNow();
        if (resetScroll)
            ScrollRect.ResetToTop();
        onRefresh?.Invoke();
    }
}
