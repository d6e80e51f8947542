namespace MorvaneWorld.Content.Bestiary;

/// <summary>The picture of a bestiary card. It is made smaller by its parts, because an animation changes its scale.</summary>
/// <param name="size">Of the part that must fit into the available space.</param>
internal sealed class CardPicture(Stack stack, float size)
{
    private readonly float height = stack.Rect.Height;

    private readonly (RectTransform Part, Vector2 Size)[] parts =
        [.. stack.Transform.Children.Cast<RectTransform>().Select(part => (part, part.Size))];

    /// <summary>Shows it in its full size, with a margin.</summary>
    public void PlaceAboveTexts()
    {
        stack.Rect.IgnoresLayout = false;
        Resize(1, height);
    }

    public void PlaceAboveTexts(float available)
    {
        stack.Rect.IgnoresLayout = false;
        Resize(available / size, available);
    }

    /// <param name="available">Height of the space for the picture.</param>
    /// <param name="side">Width of the space to the left of the texts.</param>
    /// <param name="below">Height of the space below the picture.</param>
    public void PlaceBesideTexts(float available, float side, float below)
    {
        stack.Rect.IgnoresLayout = true;
        Resize(available / size, available);
        stack.Rect.Pin(Anchor.Left, new Vector2(-12, below / 2));
        // Not fixed: above the texts, it is as wide as they are.
        stack.Rect.SizeDelta = new Vector2(side, available);
    }

    private void Resize(float scale, float stackHeight)
    {
        stack.Rect.Height = stackHeight;
        foreach (var (part, full) in parts)
            part.Size = full * scale;
    }
}
