namespace MorvaneWorld.Ui;

/// <summary>A text with separate colours for available and unavailable items.</summary>
public sealed class TextColorHelper : Component
{
    public required Label Text { get; init; }

    public Color ActiveColor { get; init; } = Color.White;

    public Color InactiveColor { get; init; } = Color.White;

    public void SetColor(bool active) => Text.Color = active ? ActiveColor : InactiveColor;
}
