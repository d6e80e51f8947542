namespace MorvaneWorld.Content.Look;

/// <summary>An item's place with the parts that views write to.</summary>
public sealed record SlotParts(Button Button, Box Plate, Image Icon, Label Count)
{
    public static implicit operator Part(SlotParts slot) => slot.Button;

    /// <summary>Its rim and light in the colour of a rarity or state.</summary>
    public SlotParts In(Color color)
    {
        Widgets.WearPlate(Button, Plates.Slot.In(color), Plates.EmptySlot);
        return this;
    }
}
