namespace MorvaneWorld.Ui;

/// <summary>Limits how far a list can be dragged beyond its ends.</summary>
public sealed class ScrollRectConstraint : Component
{
    public required ScrollView ScrollRect { get; init; }

    public float MaxTopOffset { get; init; } = 50f;

    public float MaxBotOffset { get; init; } = 50f;

    protected override void OnStarted() => ScrollRect.Scrolled.Add(Clamp);

    private void Clamp(Vector2 position)
    {
        if (ScrollRect.Content is not { } content)
            return;
        // A list that is shorter than its viewport rests at the top.
        var lowest = Math.Max(0f, content.Size.Y - ScrollRect.Viewport.Size.Y) + MaxBotOffset;
        content.AnchoredPosition = content.AnchoredPosition with { Y = Math.Clamp(content.AnchoredPosition.Y, -MaxTopOffset, lowest) };
    }
}
