using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>The picture of a bestiary card. It is made smaller by its parts, because an animation changes its scale.</summary>
/// <param name="width">Of the part that must fit beside the texts.</param>
internal sealed class CardPicture(Stack stack, float width)
{
    private readonly float height = stack.Rect.Height;

    private readonly (RectTransform Part, Vector2 Size)[] parts =
        [.. stack.Transform.Children.Cast<RectTransform>().Select(part => (part, part.Size))];

    public void PlaceAboveTexts()
    {
        stack.Rect.IgnoresLayout = false;
        Resize(1);
    }

    /// <param name="side">Width of the space to the left of the texts.</param>
    /// <param name="below">Height of the space below the picture.</param>
    public void PlaceBesideTexts(float side, float below)
    {
        const float overhang = 10;
        stack.Rect.IgnoresLayout = true;
        Resize((side + overhang) / width);
        stack.Rect.Pin(Anchor.Left, new Vector2(-12, below / 2));
        // Not fixed: above the texts, it is as wide as they are.
        stack.Rect.SizeDelta = new Vector2(side, stack.Rect.Height);
    }

    private void Resize(float scale)
    {
        stack.Rect.Height = height * scale;
        foreach (var (part, size) in parts)
            part.Size = size * scale;
    }
}
