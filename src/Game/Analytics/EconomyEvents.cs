/*
 * Defines the messages about currencies, items, crafting and purchases. Most are thin records
 * around a model in Data, so that each kind of event has its own type on the signal bus.
 * AnalyticsModule subscribes to BusinessEvent alone among them; the others must be turned into a
 * UniversalEvent before EventAnalyticsSystem can write them.
 */
namespace MorvaneWorld.Analytics;

/// <summary>The player received an amount of a currency.</summary>
public sealed record EarnVirtualCurrencyAnalyticsEvent(EarnVirtualCurrencyAnalyticsEventModel Data);

/// <param name="SourceGuid">Shared by all events that one action of the player caused; also in the models below.</param>
public sealed record EarnVirtualCurrencyAnalyticsEventModel(
    string SourceGuid, string VirtualCurrencyName, long Value, EarnVirtualCurrencyAnalyticsEventModel.EventSourceType EventSource)
{
    public enum EventSourceType
    {
        MorvanePath = 0,
        ShopBundle = 1,
        ShopBundleRecommendedPreparationWindow = 2,
        NestCombat = 3,
        Quest = 4,
        WeeklyContract = 5,
        SeasonContract = 6,
        DailyContract = 7,
        AlchemySales = 8,
        Bestiary = 9,
    }
}

public sealed record SpendVirtualCurrencyAnalyticsEvent(SpendVirtualCurrencyAnalyticsEventModel Data);

public sealed record SpendVirtualCurrencyAnalyticsEventModel(
    string SourceGuid, string VirtualCurrencyName, string ItemName, long Value, SpendVirtualCurrencyAnalyticsEventModel.ActionType CurrentAction)
{
    /// <summary>
    /// Numbered independently of EventSourceType: Quest is 6 here but 4 there. The default value is
    /// ShopOffer, not None, so a missing reason must be set to None explicitly.
    /// </summary>
    public enum ActionType
    {
        ShopOffer = 0,
        CraftingStation = 1,
        NewCraftingStation = 2,
        RepairCraftingStation = 3,
        SpeedupCrafting = 4,
        FightPrep = 5,
        Quest = 6,
        None = 7,
    }
}

public sealed record ItemEarnedAnalyticsEvent(ItemEarnedAnalyticsEventModel Data);

/// <summary>
/// ItemSlug may be null, so consumers must cope with an item that has no slug.
/// </summary>
public sealed record ItemEarnedAnalyticsEventModel(
    string ParentGuid, string? ItemSlug, ItemEarnedAnalyticsEventModel.SourceType Source, int Amount)
{
    /// <summary>
    /// Not interchangeable with the enum of the same name in ItemUsedAnalyticsEventModel: 1 is
    /// CombatEnd here and Crafting there.
    /// </summary>
    public enum SourceType
    {
        Shop = 0,
        CombatEnd = 1,
        NestReward = 2,
        ItemCrafted = 3,
        Map = 4,
        Path = 5,
        WeeklyContract = 6,
    }
}

public sealed record ItemUsedAnalyticsEvent(ItemUsedAnalyticsEventModel Data);

/// <summary>The player's timed modifiers changed while a screen was open from which they can be used.</summary>
public sealed record ItemUsedPlayerModifiersAnalyticsEvent(
    IReadOnlyList<ExpiringPlayerModifier> Modifiers, ItemUsedAnalyticsEventModel.SourceType Source);

/// <summary>
/// A caller that omits Amount reports one item.
/// </summary>
public sealed record ItemUsedAnalyticsEventModel(
    string ItemSlug, ItemTypeIds Category, ItemUsedAnalyticsEventModel.SourceType Source, int Amount = 1)
{
    public enum SourceType
    {
        FightPrep = 0,
        Crafting = 1,
        FriendsList = 2,
        Inventory = 3,
    }
}

public sealed record CraftingStartAnalyticsEvent(CraftingStartAnalyticsEventModel Data);

public sealed record CraftingStartAnalyticsEventModel(string Guid, string RecipeSlug, int BrewerSlotId);

public sealed record CraftingDoneAnalyticsEvent(CraftingDoneAnalyticsEventModel Data);

public sealed record CraftingDoneAnalyticsEventModel(string Guid, string ItemSlug, int BrewerSlotId, int UnlockedBrewersCount);

public sealed record HerbGatheredAnalyticsEvent(string EncounterGuid, string HerbSlug);

/// <summary>Sets the reason for the next spend event.</summary>
public sealed record SpendVirtualCurrencyAnalyticsBeginEvent(SpendVirtualCurrencyAnalyticsEventModel.ActionType Type);

/// <summary>A paid store purchase, for the attribution service. Its receipt must not be logged.</summary>
public sealed class BusinessEvent
{
    public required string ProductId { get; init; }

    public required string TransactionId { get; init; }

    /// <summary>
    /// A float keeps about seven significant digits, so 1234567.89 is held as 1234567.875.
    /// </summary>
    public required float Amount { get; init; }

    public required string Currency { get; init; }

    public required string ItemType { get; init; }

    public required string ItemId { get; init; }

    public required string CartType { get; init; }

    /// <summary>
    /// Stays out of the log only because this type is a class without its own ToString: formatting
    /// it prints the type name. As a record it would print its properties, including this one and
    /// Signature.
    /// </summary>
    public required string ReceiptPayload { get; init; }

    public required string Signature { get; init; }
}
