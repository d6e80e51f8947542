namespace MorvaneWorld.Player;

/// <summary>The player's active modifiers, and items that add one.</summary>
public interface IPlayerModifiers
{
    IReadOnlyList<ExpiringPlayerModifier> Modifiers { get; }

    /// <summary>Without those of items that a quest lent for its fight.</summary>
    IReadOnlyList<ExpiringPlayerModifier> KnownToServer { get; }

    /// <summary>Null until loaded.</summary>
    PlayerModifiersSettings? ModifiersSettings { get; }

    List<CombatEffect> GetActiveEffects();

    bool IsConsumableActive(TimedItem item);

    /// <summary>Returns the active oil that ends when this item is used, or null. No other items exclude each other.</summary>
    Oil? FindReplacedOil(TimedItem item);

    /// <param name="localItemEffect">Whether the effect is only local: the server is not notified, and no item is used.</param>
    void UseConsumable(TimedItem item, bool localItemEffect);
}
