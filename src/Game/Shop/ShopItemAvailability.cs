using MorvaneWorld.Protocol;

namespace MorvaneWorld.Shop;

/// <summary>When an offer can be had: always, or when all conditions of at least one group hold.</summary>
public sealed class ShopItemAvailability
{
    private readonly List<IReadOnlyList<ShopItemAvailabilityConditions.Condition>> conditions = [];
    private readonly List<DateTime> endDates = [];

    public IReadOnlyList<IReadOnlyList<ShopItemAvailabilityConditions.Condition>> Conditions => conditions;

    /// <summary>Whether the shop shows how long it is still to be had.</summary>
    public bool IsTimedOffer { get; private set; }

    public DateTime AvailableTo => GetExpirationDate();

    public void AddConditions(IReadOnlyList<ShopItemAvailabilityConditions.Condition> group) => conditions.Add(group);

    /// <summary>Dates in the past are passed over.</summary>
    public void AddAvailableToDate(DateTime date)
    {
        if (date < DateTime.UtcNow)
            return;
        IsTimedOffer |= date < GetExpirationDate();
        endDates.Add(date);
    }

    /// <summary>The next end that is still to come.</summary>
    public DateTime GetExpirationDate()
    {
        endDates.RemoveAll(date => date < DateTime.UtcNow);
        return endDates.Count == 0 ? DateTime.MaxValue : endDates.Min();
    }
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
