using MorvaneWorld.World;

namespace MorvaneWorld.Shop;

/// <summary>One tab of the shop: a list of groups that ends with the terms of service.</summary>
public sealed class ShopSlidingPanel : SlidingSubPanel
{
    [Inject] private PrivacyPolicySettings policy = null!;
    [Inject] private SignalBus signalBus = null!;

    /// <summary>Height at the top that the list is long enough to scroll away, however short it is.</summary>
    private float? heightToScroll;

    public required Column ListContent { get; init; }

    public required RectTransform GroupsRoot { get; init; }

    public required ScrollBar ScrollBar { get; init; }

    public required Button TermsOfServiceButton { get; init; }

    /// <summary>Distance from the top in UI units.</summary>
    public float Scrolled
    {
        get => ListContent.Rect.AnchoredPosition.Y;
        set => ListContent.Rect.AnchoredPosition = new(0, value);
    }

    public override void OnInitialize() => TermsOfServiceButton.OnClick(() => signalBus.OpenPage(policy.TermOfServiceUrl));

    public override void OnSlide(bool isInView)
    {
        base.OnSlide(isInView);
        ScrollRect!.StopMovement();
    }

    /// <summary>Scrolls to the top and reserves space there.</summary>
    /// <param name="isLong">Makes short lists long enough to scroll this space away.</param>
    public void Reset(float triggerHeight, float menuHeight, bool isLong)
    {
        ListContent.Padding = ListContent.Padding with { Top = triggerHeight + menuHeight };
        Host.Current.Ui.RebuildNow();
        heightToScroll = isLong ? triggerHeight : null;
        ListContent.AtLeast(0, 0);
        Lengthen();
        ScrollRect!.StopMovement();
        Scrolled = 0;
    }

    /// <summary>Scrolls so that a group is directly below the tab buttons, as far as the list's length allows.</summary>
    public void MoveTo(ShopPanelGroupView group, float menuHeight)
    {
        Host.Current.Ui.RebuildNow();
        var fromTop = (ListContent.Rect.ScreenRect.Top - group.Rect.ScreenRect.Top) / Host.Current.Ui.UnitSize;
        Scrolled = Math.Clamp(fromTop - menuHeight, 0, Math.Max(0, ListContent.Rect.Size.Y - ScrollRect!.Viewport.Size.Y));
    }

    protected override void OnRectChanged() => Lengthen();

    private void Lengthen()
    {
        if (heightToScroll is { } height)
            ListContent.AtLeast(0, ScrollRect!.Viewport.Size.Y + height);
    }
}
