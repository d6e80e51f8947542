/*
 * Turns a current and a total value into a fill ratio and switches on the one style object whose
 * range contains it.
 */
namespace MorvaneWorld.Ui;

/// <summary>A progress bar whose colour shows how full it is: green, brown, then red when full.</summary>
public sealed class ProgressBarController : Component
{
    private const float Tight = 0.9f;
    private const float Full = 0.99f;

    public required SceneObject InnerStyleGreen { get; init; }

    public required SceneObject InnerStyleBrown { get; init; }

    public required SceneObject InnerStyleRed { get; init; }

    public required Bar ProgressFill { get; init; }

    public Label? Text { get; init; }

    public void RefreshProgressBar(float totalValue, float currentValue, string optionalText = "")
    {
        // A current value of 0 or less gives 0 without dividing. Otherwise 0 of 0 would be NaN,
        // which fails all three comparisons below and would leave no style active.
        var progress = currentValue > 0f ? currentValue / totalValue : 0f;
        ProgressFill.Value = progress;
        InnerStyleGreen.ActiveSelf = progress < Tight;
        // For example, 95 of 100 gives 0.95 and shows brown.
        InnerStyleBrown.ActiveSelf = progress is >= Tight and <= Full;
        InnerStyleRed.ActiveSelf = progress > Full;
        if (Text is { } text && optionalText.Length > 0)
            text.Text = optionalText;
    }
}
