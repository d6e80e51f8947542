/*
 * Links a handle and a ScrollView in both directions. A press or drag goes through MoveTo, which
 * sets the view's position and makes it raise Scrolled; Follow listens to that and lays out the
 * handle, as it does when the content moves by other means. Assigning View makes and breaks this
 * subscription, so OnDestroyed only has to set it to null.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Shows and sets the position of a scroll view. Its handle is the first child.</summary>
public sealed class ScrollBar : Control, IBeginDrag, IDrag
{
    private const float MinHandleLength = 60f;
    private float grip;

    public ScrollView? View
    {
        get;
        set
        {
            // Unsubscribes from the old view first, so that only one view moves the handle and
            // assigning the same one again does not subscribe twice.
            field?.Scrolled.Remove(Follow);
            field = value;
            value?.Scrolled.Add(Follow);
        }
    }

    public RectTransform? Handle { get; set; }

    /// <summary>Hides the bar while the whole content is visible.</summary>
    public bool HidesWhenUseless { get; set; } = true;

    private bool IsVertical => View is { Vertical: true };

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (Handle is null || Rect.FromScreen(pointer.Position) is not { } local)
            return;
        var middle = new Vector2(Handle.LocalPosition.X, Handle.LocalPosition.Y) + Handle.Rect.Center;
        // Keeps the pointer's distance from the handle's middle, so that the handle does not jump
        // when grabbed. With a length of 60, a press 20 above the middle keeps 20; one 40 above is
        // outside, so grip becomes 0 and the middle goes to the pointer.
        grip = IsVertical ? local.Y - middle.Y : local.X - middle.X;
        if (Math.Abs(grip) > (IsVertical ? Handle.Size.Y : Handle.Size.X) / 2)
            grip = 0f;
        MoveTo(local);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (Rect.FromScreen(pointer.Position) is { } local)
            MoveTo(local);
    }

    protected internal override void OnDestroyed() => View = null;

    private void MoveTo(Vector2 local)
    {
        if (View is not { Content: { } content } view || Handle is null)
            return;
        var before = content.AnchoredPosition;
        var own = Rect.Rect;
        // Divides by the handle's free travel, at least 1 in case it fills the bar. Height 300,
        // handle 60, own.Y -150, local.Y 0 and no grip give (150 - 30) / 240 = 0.5.
        if (IsVertical)
            view.VerticalPosition = Math.Clamp((local.Y - grip - own.Y - Handle.Size.Y / 2) / Math.Max(1f, own.Height - Handle.Size.Y), 0f, 1f);
        else
            view.HorizontalPosition = Math.Clamp((local.X - grip - own.X - Handle.Size.X / 2) / Math.Max(1f, own.Width - Handle.Size.X), 0f, 1f);
        // Setting the position raises no event itself; this does, with the direction of the jump.
        view.SetVelocityForEvent(content.AnchoredPosition - before);
    }

    private void Follow(Vector2 position)
    {
        if (View is not { } view || Handle is null || IsDestroyed)
            return;
        var part = IsVertical ? view.VisiblePart.Y : view.VisiblePart.X;
        Handle.Object.ActiveSelf = !HidesWhenUseless || part < 0.999f;
        var room = IsVertical ? Rect.Size.Y : Rect.Size.X;
        // The bar's length wins over the minimum: room 300 and part 0.1 give 60, but room 40 gives
        // 40.
        var length = Math.Min(room, Math.Max(MinHandleLength, room * part));
        if (IsVertical)
        {
            Handle.AnchorMin = new Vector2(0, 0);
            Handle.AnchorMax = new Vector2(1, 0);
            Handle.Pivot = Anchor.Bottom;
            Handle.SizeDelta = new Vector2(0, length);
            Handle.AnchoredPosition = new Vector2(0, (room - length) * position.Y);
        }
        else
        {
            Handle.AnchorMin = new Vector2(0, 0);
            Handle.AnchorMax = new Vector2(0, 1);
            Handle.Pivot = Anchor.Left;
            Handle.SizeDelta = new Vector2(length, 0);
            Handle.AnchoredPosition = new Vector2((room - length) * position.X, 0);
        }
    }
}
