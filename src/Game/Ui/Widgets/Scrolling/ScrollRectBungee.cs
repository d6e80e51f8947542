/*
 * Listens to a scroll view and writes its position back whenever it leaves the configured range.
 */
namespace MorvaneWorld.Ui;

/// <summary>Limits a scroll view to a part of its range.</summary>
public sealed class ScrollRectBungee : Component
{
    public required ScrollView ScrollRect { get; init; }

    public Vector2 MinClamp { get; init; }

    public Vector2 MaxClamp { get; init; } = Vector2.One;

    protected override void OnCreated() => ScrollRect.Scrolled.Add(Clamp);

    private void Clamp(Vector2 position)
    {
        // With a MinClamp.Y of 0.2, a position of 0.1 is set to 0.2. Positions within the range
        // are not written.
        var kept = Vector2.Clamp(position, MinClamp, MaxClamp);
        if (ScrollRect.Vertical && kept.Y != position.Y)
            ScrollRect.VerticalPosition = kept.Y;
        if (ScrollRect.Horizontal && kept.X != position.X)
            ScrollRect.HorizontalPosition = kept.X;
    }
}
