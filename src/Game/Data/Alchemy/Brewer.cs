namespace MorvaneWorld.Data;

/// <summary>A type of brewing station. Its id is its position in the workshop.</summary>
public sealed class Brewer(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>Durability of a new or repaired station.</summary>
    public int MaxDurability { get; init; }

    public int UnlockPrice { get; init; }

    public int UnlockCurrencyTypeId { get; init; }

    public int RepairPrice { get; init; }

    public int RepairCurrencyTypeId { get; init; }

    /// <summary>Currency for finishing a brew early.</summary>
    public int BoostCurrencyTypeId { get; init; } = (int)CurrencyType.HardCurrency;

    /// <summary>Level at which the station is available; 0 until the player's level path has loaded.</summary>
    public int RequiredLevel { get; private set; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Brewer;

    public void SetRequiredLevel(int level) => RequiredLevel = level;
}

/// <summary>Price of finishing a brew early, by remaining time.</summary>
public sealed record DecreaseCraftingTimePriceModel(int TimeLeftInSeconds, int Price, int CurrencyTypeId);

/// <summary>Compensation for owners of an old type of station.</summary>
public sealed record RetrofittingBrewerModel(string Slug, int ClaimReward, int ClaimRewardCurrencyId);
