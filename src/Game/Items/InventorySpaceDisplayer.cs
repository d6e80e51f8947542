/*
 * Writes used and total space from the injected provider to a label and an optional bar, then
 * colours the label by how full the inventory is. Without a provider, Refresh leaves everything as
 * it was.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Items;

/// <summary>Shows the used and the total inventory space.</summary>
public sealed class InventorySpaceDisplayer : AnimatedGuiDecor
{
    [Inject, Id("inventory_item_space")] private IInventorySpaceProvider? itemsSpaceProvider = null;

    /// <summary>Text colours, with the fill ratio from which each applies.</summary>
    public sealed record SpaceColors(Color Empty, Color SemiFull, Color Full, float SemiFullThreshold = 0.9f, float FullThreshold = 1f);

    public required Label Text { get; init; }

    public required SpaceColors Colors { get; init; }

    public ProgressBarController? Bar { get; init; }

    public void Refresh()
    {
        if (itemsSpaceProvider is not { } space)
            return;
        Text.Text = $"{InlineIconTags.InventoryTintedTag}  {Texts.Number(space.OccupiedSpace)}/{Texts.Number(space.TotalSpace)}";
        Bar?.RefreshProgressBar(space.TotalSpace, space.OccupiedSpace);
        // Avoids dividing by zero: with a total of 0, any used space counts as Full and none as
        // Empty. With the default thresholds, 46 of 50 gives 0.92, so SemiFull.
        Text.Color = GetColorForFraction(
            space.TotalSpace > 0 ? (float)space.OccupiedSpace / space.TotalSpace : space.OccupiedSpace > 0 ? float.PositiveInfinity : 0f);
    }

    public Color GetColorForFraction(float fraction) =>
        fraction >= Colors.FullThreshold ? Colors.Full : fraction >= Colors.SemiFullThreshold ? Colors.SemiFull : Colors.Empty;
}
