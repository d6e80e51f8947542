using MorvaneWorld.Alchemy;
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>A reward with its icon and amount. A click shows its details.</summary>
public sealed class ContractReward : ItemSlot, IPooled<DailyQuestReward>
{
    private const int MaxAmount = 100_000;

    [Inject] private IPlayerInventory inventory = null!;

    /// <summary>Marks the reward as earned.</summary>
    public required Component Tick { get; init; }

    public void OnSpawned(DailyQuestReward values, IPool pool)
    {
        Pool = pool;
        Show(values);
    }

    /// <summary>Hides the slot if the reward is not in the catalogue.</summary>
    public void Show(DailyQuestReward reward) =>
        Show(inventory.TryGetItem(reward.ItemTypeId, out var item, reward.ItemId) ? item : null, reward.Amount);

    public void Show(Item? item, int amount)
    {
        Object.ActiveSelf = item is not null;
        if (item is null)
            ClearItem();
        AssignItem(item);
        Badge?.SetGain(amount, isMoney: item is CurrencyItem, maxValue: MaxAmount);
    }

    protected override void OnCreated() => SlotButton?.OnClick(ShowDetails);

    private void ShowDetails()
    {
        if (HeldItem is null)
            return;
        var details = new InventoryItemData(HeldItem, recipe: null, canCraft: false, brewer: null, isPreviewOnly: true, ComesFromType.None);
        SignalBus.SafeFire(new ShowWindow(details, ignoreShowDelay: false, hideCurrentWindow: true));
    }
}
