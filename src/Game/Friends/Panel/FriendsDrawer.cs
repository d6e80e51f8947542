using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>A drawer of the social panel. Unlike its base class it can also be closed while it is still opening.</summary>
public abstract class FriendsDrawer : BottomList
{
    /// <summary>Free space for the panel's header.</summary>
    public const float BelowHeader = 230;

    private const float WideMargin = 60;

    /// <summary>An empty list shows a note.</summary>
    private const float MinWideHeight = 700;

    private bool hidesPanel;

    public required Button CloseButton { get; init; }

    /// <summary>In a wide window the drawer is only as high as this needs to show all of its content.</summary>
    public ScrollView? Fitted { get; init; }

    public bool IsOpen
    {
        get;
        private set
        {
            field = value;
            Object.GetComponentInParents<PanelCard>()?.HasDrawer = value;
        }
    }

    /// <summary>In a wide window it is a smaller card in front of the panel's, below the header.</summary>
    protected override (float Top, float Bottom) OpenMargins
    {
        get
        {
            if (!ScreenMetrics.IsWide)
                return base.OpenMargins;
            var room = Panel.ParentRect!.Size.Y - BelowHeader - WideMargin;
            var height = Fitted is { Content: { } content } ? Panel.Size.Y - Fitted.Viewport.Size.Y + content.Size.Y : room;
            var spare = MathF.Max(0, MathF.Floor((room - MathF.Max(MinWideHeight, height)) / 2));
            return (BelowHeader + spare, WideMargin + spare);
        }
    }

    [field: Inject] protected IFriendsModule Friends { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    /// <summary>Closes the drawer by its toggle signal, which also informs the panel.</summary>
    public abstract void Dismiss();

    public override void OnInitialize() => CloseButton.OnClick(Dismiss);

    public override void OnHide()
    {
        IsOpen = false;
        HidePanel(false);
        CloseAtOnce();
    }

    public override void OnClose() => OnHide();

    protected void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;
        IsOpen = isOpen;
        HidePanel(isOpen && ScreenMetrics.IsWide);
        // The panel's card may have become higher.
        Host.Current.Ui.RebuildNow();
        if (isOpen || !IsVisible)
            CloseAtOnce();
        Toggle(isOpen);
    }

    /// <summary>A small drawer would leave parts of the panel visible around it.</summary>
    private void HidePanel(bool isHidden)
    {
        if (hidesPanel != isHidden)
            Covered?.Alpha = isHidden ? 0 : 1;
        hidesPanel = isHidden;
    }
}
