namespace MorvaneWorld.Alchemy;

/// <summary>The name and icon of an item type in lists.</summary>
/// <param name="TypeName">The name of its item class, such as "Potion". Case-insensitive.</param>
/// <param name="Translation">Key of its name.</param>
/// <param name="SmallIcon">For the corner of a slot; none = no mark.</param>
/// <param name="BigIcon">For filters.</param>
public sealed record AlchemySlotType(string TypeName, string Translation, Sprite? SmallIcon = null, Sprite? BigIcon = null);

/// <param name="MiscellaneousType">For everything that has no entry of its own.</param>
public sealed record AlchemySlotSettings(AlchemySlotType MiscellaneousType, IReadOnlyList<AlchemySlotType> AlchemySlotTypes)
{
    /// <summary>This and the three below are the numbers of slots created when the workshop is loaded.</summary>
    public int BrewerSlotsPool { get; init; } = 5;

    public int ItemSlotsPool { get; init; } = 16;

    public int ResourcesSlotsPool { get; init; } = 16;

    public int RecipeSlotsPool { get; init; } = 8;

    public AlchemySlotType GetSlotType(Type itemClass) =>
        AlchemySlotTypes.FirstOrDefault(type => type.TypeName.Equals(itemClass.Name, StringComparison.OrdinalIgnoreCase)) ?? MiscellaneousType;
}
