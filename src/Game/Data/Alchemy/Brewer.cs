using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>A kind of brewing station. Its number is its place in the workshop.</summary>
public sealed class Brewer(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>The durability of a new or repaired one.</summary>
    public int MaxDurability { get; init; }

    public int UnlockPrice { get; init; }

    public int UnlockCurrencyTypeId { get; init; }

    public int RepairPrice { get; init; }

    public int RepairCurrencyTypeId { get; init; }

    /// <summary>What finishing a brew early is paid in.</summary>
    public int BoostCurrencyTypeId { get; init; } = (int)CurrencyType.HardCurrency;

    /// <summary>The level at which it is to be had; 0 until the player's path is known.</summary>
    public int RequiredLevel { get; private set; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Brewer;

    public void SetRequiredLevel(int level) => RequiredLevel = level;
}

/// <summary>The price of finishing a brew that has this much time left.</summary>
public sealed record DecreaseCraftingTimePriceModel(int TimeLeftInSeconds, int Price, int CurrencyTypeId);

/// <summary>What the owner of a station of the old kind is paid for it.</summary>
public sealed record RetrofittingBrewerModel(string Slug, int ClaimReward, int ClaimRewardCurrencyId);
