namespace MorvaneWorld.Ui;

/// <summary>A list that starts to move only after a minimum distance, measured from there.</summary>
public class TouchScroll : ScrollView
{
    private Vector2 drag;
    private bool hasBegun;

    /// <summary>In pixels of the screen, for each direction of scrolling.</summary>
    public Vector2 MinimumDragToMove { get; init; }

    public override void OnDrag(PointerEvent pointer)
    {
        if (!hasBegun)
        {
            drag += pointer.Delta;
            if ((Horizontal && Math.Abs(drag.X) < MinimumDragToMove.X) || (Vertical && Math.Abs(drag.Y) < MinimumDragToMove.Y))
                return;
            hasBegun = true;
            OnBeginDrag(pointer);
        }

        base.OnDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        drag = Vector2.Zero;
        hasBegun = false;
        base.OnEndDrag(pointer);
    }
}
