namespace MorvaneWorld.Ui;

/// <summary>A text with one colour for what can be had and one for what cannot.</summary>
public sealed class TextColorHelper : Component
{
    public required Label Text { get; init; }

    public Color ActiveColor { get; init; } = Color.White;

    public Color InactiveColor { get; init; } = Color.White;

    public void SetColor(bool active) => Text.Color = active ? ActiveColor : InactiveColor;
}

/// <summary>As large as its text with some room around it, up to a width from which the text gets smaller instead.</summary>
public sealed class TextAdjustedRect : Component
{
    private const float SmallestText = 24f;

    public required Label Text { get; init; }

    /// <summary>Both sides together.</summary>
    public Vector2 Padding { get; init; }

    public float MaxWidth { get; init; } = float.MaxValue;

    public void Refresh()
    {
        Text.ShrinksTo = 0f;
        var width = Math.Clamp(Text.Rect.PreferredWidth + Padding.X, 0f, MaxWidth);
        this.Rect.Size = new Vector2(width, Text.Rect.HeightFor(width - Padding.X) + Padding.Y);
        Text.ShrinksTo = width >= MaxWidth ? SmallestText : 0f;
    }
}
