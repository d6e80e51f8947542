namespace MorvaneWorld.Ui;

/// <summary>Resizes an element to its text with a margin, up to a maximum width from which the text shrinks.</summary>
public sealed class TextAdjustedRect : Component
{
    private const float MinTextSize = 24f;

    public required Label Text { get; init; }

    /// <summary>Sum of both sides.</summary>
    public Vector2 Padding { get; init; }

    public float MaxWidth { get; init; } = float.MaxValue;

    public void Refresh()
    {
        Text.ShrinksTo = 0f;
        var width = Math.Clamp(Text.Rect.PreferredWidth + Padding.X, 0f, MaxWidth);
        this.Rect.Size = new Vector2(width, Text.Rect.HeightFor(width - Padding.X) + Padding.Y);
        Text.ShrinksTo = width >= MaxWidth ? MinTextSize : 0f;
    }
}
