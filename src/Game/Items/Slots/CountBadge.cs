namespace MorvaneWorld.Items;

/// <summary>A badge with a number or short text, as wide as its content.</summary>
public sealed class CountBadge : Component
{
    private const int PADDING = 60;

    /// <summary>The background. Hidden if there is nothing to show.</summary>
    public required RectTransform Root { get; init; }

    public required Label Text { get; init; }

    /// <summary>Added to the padding beside the text.</summary>
    public int BonusPadding { get; init; }

    public void Set(string text)
    {
        Root.Object.ActiveSelf = true;
        Write(text);
    }

    /// <param name="showQuantityOne">Whether the badge is also shown for 1.</param>
    /// <param name="maxValue">Larger values are shown as this value with a "+".</param>
    public void Set(int value, bool showQuantityOne, int maxValue = GUIUtilities.MaxDefaultLabelValue)
    {
        Root.Object.ActiveSelf = value > 1 || showQuantityOne;
        Write(GUIUtilities.GetQuantity(value, maxValue));
    }

    /// <summary>Shows how many of an item the player gets, as "3 ×". A plain number is how many they have, or an amount of money.</summary>
    public void SetGain(int amount, bool isMoney = false, bool showOne = false, int maxValue = int.MaxValue)
    {
        Root.Object.ActiveSelf = amount > 1 || showOne;
        var number = GUIUtilities.GetQuantity(amount, maxValue);
        Write(isMoney ? number : number + "\u00A0×");
    }

    public void Hide() => Root.Object.ActiveSelf = false;

    public void SetTextColor(Color color) => Text.Color = color;

    private void Write(string text)
    {
        Text.Text = text;
        Root.Width = Text.TextWidth + PADDING + BonusPadding;
    }
}
