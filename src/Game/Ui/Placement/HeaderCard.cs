namespace MorvaneWorld.Ui;

/// <summary>A sticky header: it stays at the top of a list while its section is scrolled.</summary>
public sealed class HeaderCard : Component
{
    private const float BackdropFade = 24;

    private ScrollView? list;
    private Vector2 position;

    /// <summary>The section, inside the list's content. The header is attached to its upper edge.</summary>
    public required RectTransform Context { get; init; }

    /// <summary>By default the list that contains the header.</summary>
    public ScrollView? ScrollRect { get; init; }

    /// <summary>Height of elements that cover the top of the list.</summary>
    public float TopInset { get; set; }

    /// <summary>Covers what passes below the header. Visible only while the header is held at the top.</summary>
    public CanvasGroup? Backdrop { get; init; }

    public void RefreshPosition(Vector2 scrollValue)
    {
        if (list?.Content is not { } content)
            return;
        list.CoveredAbove = TopInset + this.Rect.Size.Y;
        var top = Context.Rect.Top;
        for (var at = Context; at is not null && at != content; at = at.ParentRect)
            top += at.LocalPosition.Y;
        var past = content.AnchoredPosition.Y + TopInset - (content.Rect.Top - top);
        var way = Math.Clamp(past, 0f, Math.Max(0f, Context.Size.Y - this.Rect.Size.Y));
        this.Rect.AnchoredPosition = position - new Vector2(0, way);
        if (Backdrop is { } backdrop)
            backdrop.Alpha = Math.Min(1f, way / BackdropFade);

        // Entries that were added later would cover it.
        if (way > 0f && Transform.Parent is { } parent && Transform.SiblingIndex < parent.Children.Count - 1)
            Transform.SetAsLast();
    }

    /// <summary>Called after the section has been moved to another list.</summary>
    public void FindList()
    {
        list?.Scrolled.Remove(RefreshPosition);
        list = ScrollRect ?? Object.GetComponentInParents<ScrollView>();
        list?.Scrolled.Add(RefreshPosition);
    }

    protected override void OnStarted()
    {
        position = this.Rect.AnchoredPosition;
        FindList();
    }

    protected override void OnDestroyed() => list?.Scrolled.Remove(RefreshPosition);
}
