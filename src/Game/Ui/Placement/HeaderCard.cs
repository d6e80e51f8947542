namespace MorvaneWorld.Ui;

/// <summary>The header of a section that stays at the top of the list while the section goes by.</summary>
public sealed class HeaderCard : Component
{
    private Vector2 position;

    /// <summary>The section, right below the list's content. The header hangs on its upper edge.</summary>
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
