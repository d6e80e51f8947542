using MorvaneWorld.Data;

namespace MorvaneWorld.Items;

/// <summary>A place for one thing to look at: an item, a weakness, a friend. What it shows is up to its kinds.</summary>
public class BaseSlot : Component
{
    public required Image Icon { get; init; }

    public Button? SlotButton { get; init; }

    public virtual void ClearItem() => Icon.Enabled = false;

    public virtual void AssignItem(Item? item)
    {
    }

    protected virtual void OnSpritesLoaded()
    {
    }
}
