using MorvaneWorld.Items;

namespace MorvaneWorld.Character;

/// <summary>Shows the equipped item, and opens the list of items of its kind.</summary>
public sealed class EquipmentButton : NamedItemSlot
{
    /// <summary>Shown for an item without a picture.</summary>
    public required Sprite FallbackIcon { get; init; }

    public override void AssignItem(Item? item)
    {
        base.AssignItem(item);
        if (!Icon.Enabled)
        {
            Icon.Sprite = FallbackIcon;
            Icon.Enabled = true;
        }
    }
}
