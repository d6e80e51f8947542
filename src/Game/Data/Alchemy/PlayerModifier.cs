using MorvaneWorld.Combat;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>Effects that work on the player for a while.</summary>
public sealed class PlayerModifier(ItemIcons? icons = null) : Item(icons)
{
    public IReadOnlyList<CombatEffect> Effects { get; init; } = [];

    public override ItemTypeIds GetItemType() => ItemTypeIds.PlayerModifiers;
}
