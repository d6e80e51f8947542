/*
 * Switches an ingredient slot's management button between selling and throwing away. Show asks the
 * sales controller which icon applies, and two signals flip it while the slot stays bound.
 */
namespace MorvaneWorld.Alchemy;

/// <summary>An ingredient on a shelf. Its management button sells until the daily limit is reached.</summary>
public sealed class AlchemySellableSlot : AlchemyItemSlot
{
    [Inject] private ISalesController salesController = null!;

    public required SceneObject SellIcon { get; init; }

    public required SceneObject ManageIcon { get; init; }

    protected override void Show(CountableItemProxy data)
    {
        base.Show(data);
        ShowButton(salesController.CanSellItems());
    }

    protected override InventoryItemData Details(CountableItemProxy data) =>
        new(data.Item, data.Countable, ComesFromType.AlchemySellableSlot, isPreviewOnly: false);

    /// <summary>
    /// Asks the controller again at the click instead of relying on the icon. Once selling is not
    /// possible, the base class's window data is used.
    /// </summary>
    protected override ItemManagementData Management(CountableItemProxy data) =>
        salesController.CanSellItems() && data.Item is Ingredient ingredient
            ? new ItemSalesData(ingredient, data.Countable.Quantity)
            : base.Management(data);

    private void Construct(SignalBus signalBus)
    {
        // Both signals carry the answer themselves, so the slot changes its icon without being
        // rebound.
        Own(signalBus.Subscribe<NewDaySignal>(() => ShowButton(canSell: true)));
        Own(signalBus.Subscribe<SalesLimitReachedSignal>(() => ShowButton(canSell: false)));
    }

    private void ShowButton(bool canSell)
    {
        SellIcon.ActiveSelf = canSell;
        ManageIcon.ActiveSelf = !canSell;
    }
}
