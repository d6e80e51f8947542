namespace MorvaneWorld.Friends;

/// <summary>A drawer of the social panel. In a wide window it is a page of the panel's card, and the panel's back button closes it.</summary>
public abstract class FriendsDrawer : BottomList
{
    /// <summary>Free space for the panel's header.</summary>
    public const float BelowHeader = 230;

    private const float WideTop = 246;
    private const float WideBottom = 70;
    private const float PanelFadeTime = 0.2f;

    public required string Title { get; init; }

    public required Button CloseButton { get; init; }

    /// <summary>In a wide window the panel is only as high as this needs to show all of its content.</summary>
    public required ScrollView Fitted { get; init; }

    /// <summary>Whether a narrow window still shows the panel above the drawer. In a wide one, parts of it would be visible on all sides.</summary>
    public bool KeepsPanelVisible { get; init; }

    public bool IsOpen { get; private set; }

    protected override (float Top, float Bottom) OpenMargins => ScreenMetrics.IsWide ? (WideTop, WideBottom) : base.OpenMargins;

    [field: Inject] protected IFriendsModule Friends { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    /// <summary>Closes the drawer by its toggle signal, which also informs the panel.</summary>
    public abstract void Dismiss();

    public override void OnInitialize() => CloseButton.OnClick(Dismiss);

    public override void OnHide()
    {
        IsOpen = false;
        ShowOrHidePanel(seconds: 0);
        CloseAtOnce();
        FitPanel();
    }

    public override void OnClose() => OnHide();

    protected override void OnEnabled() => Host.Current.Screen.Resized += OnResized;

    protected override void OnDisabled() => Host.Current.Screen.Resized -= OnResized;

    protected void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;
        IsOpen = isOpen;
        ShowOrHidePanel(ScreenMetrics.IsWide ? 0 : PanelFadeTime);
        // Otherwise it would change its height with the panel's card while it fades out.
        if (isOpen || ScreenMetrics.IsWide)
            CloseAtOnce();
        Toggle(isOpen);
        FitPanel();
    }

    /// <summary>Call it also when the open drawer shows other parts around its list.</summary>
    protected void FitPanel() => Object.GetComponentInParents<PanelCard>()?.Drawer = IsOpen ? (Title, Fitted) : null;

    private void ShowOrHidePanel(float seconds)
    {
        var alpha = IsOpen && (ScreenMetrics.IsWide || !KeepsPanelVisible) ? 0 : 1;
        Host.Current.Tweens.Kill(Covered!);
        if (seconds > 0)
            Covered!.FadeTo(alpha, seconds);
        else
            Covered!.Alpha = alpha;
    }

    private void OnResized()
    {
        if (IsOpen)
            ShowOrHidePanel(seconds: 0);
    }
}
