namespace MorvaneWorld.Content.Look;

/// <summary>An item slot, with the elements that views change.</summary>
public sealed record SlotParts(Button Button, Box Plate, Image Icon, Label Count)
{
    public static implicit operator Part(SlotParts slot) => slot.Button;

    /// <summary>Sets the border to the colour of a rarity or state.</summary>
    public SlotParts In(Color color)
    {
        Widgets.SetPlate(Button, Plates.Slot.In(color), Plates.EmptySlot);
        return this;
    }
}
