using MorvaneWorld.Items;

namespace MorvaneWorld.Encounter;

/// <summary>
/// While a list is open beside the panel, a click on one of the panel's other slots opens the list of that slot. Belongs on what covers the
/// panel.
/// </summary>
public sealed class SlotSwitch(CombatPrepItemsList list, IReadOnlyList<CombatSlot> slots) : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (slots.FirstOrDefault(slot => slot.Rect.ScreenRect.Contains(pointer.Position)) is not { } slot || list.IsFor(slot))
            return;
        list.CleanUp();
        slot.OnPressedAction?.Invoke();
    }
}
