/*
 * Holds the list of combat effects that a timed item, such as an oil, applies.
 */
namespace MorvaneWorld.Data;

/// <summary>Temporary effects on the player.</summary>
public sealed class PlayerModifier(ItemIcons? icons = null) : Item(icons)
{
    public IReadOnlyList<CombatEffect> Effects { get; init; } = [];

    public override ItemTypeIds GetItemType() => ItemTypeIds.PlayerModifiers;
}
