/*
 * Shows one statistic of the player. UpdateValue puts the item for StatType into the slot and
 * writes its number; later changes of equipment or modifiers rewrite only the number. The held
 * item also marks the bar as in use: without one, signals and clicks have no effect.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>One of the player's statistics. A click opens its description.</summary>
public sealed class StatBar : ItemSlot
{
    [Inject] private IPlayerStats stats = null!;
    [Inject] private FightStatistics inFight = null!;

    public required PlayerStatType StatType { get; init; }

    public required Label Value { get; init; }

    public void UpdateValue()
    {
        // Cleared first, so that a statistic without an item doesn't keep the previous one.
        ClearItem();
        if (!stats.TryGetStatItem(StatType, out var item))
            return;
        AssignItem(item);
        RefreshNumber();
    }

    /// <summary>Does nothing while the panel is closed.</summary>
    private void RefreshNumber()
    {
        if (HeldItem is null)
            return;
        var value = inFight.Get(StatType);
        Value.Text = StatType == PlayerStatType.Defense ? Texts.Percent(value) : Texts.Number(value);
    }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<PlayerEquippedItemSignal>(RefreshNumber);
        signalBus.Subscribe<PlayerModifiersUpdated>(RefreshNumber);
        SlotButton!.OnClick(() =>
        {
            if (HeldItem is { } item)
                SignalBus.SafeFire(new ShowWindow(new SkillDetailsWindowData(item), hideCurrentWindow: true));
        });
    }
}
