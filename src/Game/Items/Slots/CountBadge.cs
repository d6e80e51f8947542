using MorvaneWorld.Ui;

namespace MorvaneWorld.Items;

/// <summary>A badge with a number or short text, as wide as its content.</summary>
public sealed class CountBadge : Component
{
    private const int PADDING = 60;

    /// <summary>The plate; hidden while there is nothing to say.</summary>
    public required RectTransform Root { get; init; }

    public required Label Text { get; init; }

    /// <summary>More room beside the text, or less.</summary>
    public int BonusPadding { get; init; }

    public void Set(string text)
    {
        Write(text);
        Root.Object.ActiveSelf = true;
    }

    /// <param name="showQuantityOne">A single thing usually needs no number.</param>
    /// <param name="maxValue">From here on it only says that there is more.</param>
    public void Set(int value, bool showQuantityOne, int maxValue = GUIUtilities.MaxDefaultLabelValue)
    {
        Write(GUIUtilities.GetQuantity(value, maxValue));
        Root.Object.ActiveSelf = value > 1 || showQuantityOne;
    }

    public void Hide() => Root.Object.ActiveSelf = false;

    public void SetTextColor(Color color) => Text.Color = color;

    private void Write(string text)
    {
        Text.Text = text;
        Root.Width = Text.Rect.PreferredWidth + PADDING + BonusPadding;
    }
}
