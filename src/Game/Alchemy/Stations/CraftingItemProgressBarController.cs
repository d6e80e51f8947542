/*
 * Turns a station's remaining time into a timer text and a bar that fills up as the brew advances.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>Progress and remaining time of a brew.</summary>
public sealed class CraftingItemProgressBarController : Component
{
    public required Bar Bar { get; init; }

    public required Label CraftingTimerText { get; init; }

    public void UpdateCraftingProgress(BrewerInstance station)
    {
        var left = station.TimeLeft;
        var whole = station.GetBrewingRecipeCraftTime();
        CraftingTimerText.Text = TimeUtilities.SecondsToTime((int)Math.Max(0, left));
        // With no time left, or a craft time of zero, the bar is full and the division is skipped.
        Bar.Value = left > 0 && whole > 0 ? Math.Clamp(1f - left / whole, 0f, 1f) : 1f;
    }
}
