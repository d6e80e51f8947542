using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>A drawer of the social panel. Unlike its base class it can also be closed while it is still opening.</summary>
public abstract class FriendsDrawer : BottomList
{
    /// <summary>Free space for the panel's header.</summary>
    public const float BelowHeader = 230;

    public required Button CloseButton { get; init; }

    public bool IsOpen
    {
        get;
        private set
        {
            field = value;
            Object.GetComponentInParents<PanelCard>()?.HasDrawer = value;
        }
    }

    /// <summary>In a wide window the panel is a card, of which the drawer leaves only the header.</summary>
    protected override (float Top, float Bottom) OpenMargins => ScreenMetrics.IsWide ? (BelowHeader, 0) : base.OpenMargins;

    [field: Inject] protected IFriendsModule Friends { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    /// <summary>Closes the drawer by its toggle signal, which also informs the panel.</summary>
    public abstract void Dismiss();

    public override void OnInitialize() => CloseButton.OnClick(Dismiss);

    public override void OnHide()
    {
        IsOpen = false;
        CloseAtOnce();
    }

    public override void OnClose() => OnHide();

    protected void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;
        IsOpen = isOpen;
        if (isOpen || !IsVisible)
            CloseAtOnce();
        Toggle(isOpen);
    }
}
