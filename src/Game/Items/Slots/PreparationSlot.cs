using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Items;

/// <summary>The player selected an item for the fight.</summary>
public sealed record SelectedItemForCombatSignal(PreparationSlot SelectedPreparationItemSlot);

/// <summary>An item that the player can take into a fight. A click assigns it to a <see cref="CombatSlot"/>.</summary>
public sealed class PreparationSlot : SelectableSlot
{
    private const float FADED_ALPHA = 0.4f;
    [Inject] private AlchemySlotSettings slotSettings = null!;
    private bool vulnerable;

    /// <summary>The icon of the item's type.</summary>
    public Image? TypeImage { get; init; }

    /// <summary>Contains the type icon, for hiding it.</summary>
    public SceneObject? TypeParent { get; init; }

    /// <summary>Shown if the enemy is vulnerable to the item.</summary>
    public Image? TipIcon { get; init; }

    public Graphic? Background { get; init; }

    public Label? Description { get; init; }

    /// <summary>Says what makes the item effective against the enemy.</summary>
    public Label? Effect { get; init; }

    public AlchemySlotType? SlotType { get; private set; }

    /// <summary>The slot that its item is assigned to.</summary>
    public CombatSlot? AssociatedSlot { get; private set; }

    public override void AssignItem(Item? item)
    {
        base.AssignItem(item);
        if (item is null)
            return;
        if (Description is { } description)
            description.Text = item.Description;
        if (SlotButton is { } button)
        {
            button.Clicked.RemoveAll();
            button.Clicked.Add(OnClick);
        }

        if (TypeImage is not { } type)
            return;
        SlotType = slotSettings.GetSlotType(item.GetType());
        type.SetAndEnable(SlotType.SmallIcon);
    }

    public void OnClick()
    {
        if (HeldItem is not null)
            SignalBus.SafeFire(new SelectedItemForCombatSignal(this));
    }

    public void AssociateSlot(CombatSlot? slot)
    {
        if (slot is null)
            return;
        AssociatedSlot = slot;
        ToggleSelection(true);
    }

    public void ClearSlot()
    {
        AssociatedSlot = null;
        ToggleSelection(false);
    }

    public void ClearAssociatedSlot() => AssociatedSlot = null;

    public override void ClearItem()
    {
        base.ClearItem();
        ClearSlot();
        ToggleTip(false);
    }

    public override void ToggleSelection(bool isSelected)
    {
        base.ToggleSelection(isSelected);
        ToggleTip(vulnerable);
    }

    public void ToggleTip(bool isVisible)
    {
        vulnerable = isVisible && TipIcon is not null;
        if (TipIcon is { } tip)
            tip.Enabled = vulnerable;
    }

    public void ToggleTypeIcon(bool value)
    {
        if (TypeParent is { } parent)
            parent.ActiveSelf = value;
    }

    public void Fade(bool interactable)
    {
        var alpha = interactable ? 1 : FADED_ALPHA;
        var seconds = interactable ? 0.15f : 0.1f;
        Host.Current.Tweens.Kill(this);
        foreach (var part in (ReadOnlySpan<Graphic?>)[Icon, Background, TipIcon])
        {
            if (part is { } graphic)
                Tween.To(() => graphic.Alpha, value => graphic.Alpha = value, alpha, seconds).Of(this);
        }

        IsFaded = !interactable;
    }
}
