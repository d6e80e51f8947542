using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>A drawer of the social panel. Unlike its base class it can also be closed while it is still opening.</summary>
public abstract class FriendsDrawer : BottomList
{
    /// <summary>Free space for the panel's header.</summary>
    public const float BelowHeader = 230;

    /// <summary>In a wide window, the lower border of the sheet is in view too.</summary>
    private const float MinBottom = 150;

    public required Button CloseButton { get; init; }

    public bool IsOpen { get; private set; }

    /// <summary>Whether it leaves the lower edge of a wide window.</summary>
    protected virtual bool IsCard => true;

    /// <summary>In a wide window, a card is in the middle of the space below the header.</summary>
    protected override (float Top, float Bottom) OpenMargins
    {
        get
        {
            if (!IsCard || !ScreenMetrics.IsWide)
                return base.OpenMargins;
            var height = Screen.DefaultHeight - TopListOffset;
            var margin = MathF.Max(0, (Panel.ParentRect!.Size.Y - BelowHeader - height) / 2);
            return (BelowHeader + margin, MathF.Max(MinBottom, margin));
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
        CloseAtOnce();
    }

    public override void OnClose() => OnHide();

    /// <summary>Follows the window while the drawer is open.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsVisible)
            return;
        var (top, bottom) = OpenMargins;
        if ((-Panel.OffsetMax.Y, Panel.OffsetMin.Y) == (top, bottom))
            return;
        Panel.OffsetMin = Panel.OffsetMin with { Y = bottom };
        Panel.OffsetMax = Panel.OffsetMax with { Y = -top };
    }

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
