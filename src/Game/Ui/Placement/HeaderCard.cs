namespace MorvaneWorld.Ui;

/// <summary>A sticky header: it stays at the top of a list while its section is scrolled.</summary>
public sealed class HeaderCard : Component
{
    private Vector2 position;

    /// <summary>The section, a direct child of the list's content. The header is attached to its upper edge.</summary>
    public required RectTransform Context { get; init; }

    public required ScrollView ScrollRect { get; init; }

    public void RefreshPosition(Vector2 scrollValue)
    {
        if (ScrollRect.Content is not { } content)
            return;
        var sectionTop = content.Rect.Top - Context.LocalPosition.Y - Context.Rect.Top;
        var past = content.AnchoredPosition.Y - sectionTop;
        var way = Math.Clamp(past, 0f, Math.Max(0f, Context.Size.Y - this.Rect.Size.Y));
        this.Rect.AnchoredPosition = position - new Vector2(0, way);
    }

    protected override void OnStarted()
    {
        position = this.Rect.AnchoredPosition;
        ScrollRect.Scrolled.Add(RefreshPosition);
    }
}
