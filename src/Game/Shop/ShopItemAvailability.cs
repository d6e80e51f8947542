namespace MorvaneWorld.Shop;

/// <summary>When an offer is available: always, or when all conditions of at least one group hold.</summary>
public sealed class ShopItemAvailability
{
    private readonly List<IReadOnlyList<ShopItemAvailabilityConditions.Condition>> conditions = [];
    private readonly List<DateTime> endDates = [];

    public IReadOnlyList<IReadOnlyList<ShopItemAvailabilityConditions.Condition>> Conditions => conditions;

    public void AddConditions(IReadOnlyList<ShopItemAvailabilityConditions.Condition> group) => conditions.Add(group);

    public void AddAvailableToDate(DateTime date) => endDates.Add(date);

    /// <summary>Whether the shop shows how long it is still to be had.</summary>
    public bool IsTimedOffer(DateTime now) => GetExpirationDate(now) != DateTime.MaxValue;

    /// <summary>The next end that is still to come. All dates are UTC.</summary>
    public DateTime GetExpirationDate(DateTime now) => endDates.Where(date => date >= now).DefaultIfEmpty(DateTime.MaxValue).Min();
}

public static class ShopItemAvailabilityConditions
{
    public abstract record Condition;

    /// <summary>UTC, like the next.</summary>
    public sealed record AfterDate(DateTime DateTime) : Condition;

    public sealed record BeforeDate(DateTime DateTime) : Condition;

    public abstract record Possession(ItemTypeIds ItemTypeId, int ItemId, int Amount) : Condition;

    public sealed record PossessionGreaterThan(ItemTypeIds ItemTypeId, int ItemId, int Amount) : Possession(ItemTypeId, ItemId, Amount);

    public sealed record PossessionLessThan(ItemTypeIds ItemTypeId, int ItemId, int Amount) : Possession(ItemTypeId, ItemId, Amount);
}
