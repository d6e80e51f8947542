using MorvaneWorld.Data;
using MorvaneWorld.Items;

namespace MorvaneWorld.Character;

/// <summary>Shows what is equipped, and opens the list of its kind.</summary>
public sealed class EquipmentButton : NamedItemSlot
{
    /// <summary>For an item without a picture.</summary>
    public required Sprite FallbackIcon { get; init; }

    public override void AssignItem(Item? item)
    {
        base.AssignItem(item);
        if (!Icon.Enabled)
            (Icon.Sprite, Icon.Enabled) = (FallbackIcon, true);
    }
}
