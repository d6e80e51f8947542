/*
 * Gives slots a shared icon and optional button; assigning items and reacting to loaded sprites
 * are left to subclasses.
 */
namespace MorvaneWorld.Items;

/// <summary>Base of slots with an icon.</summary>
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
