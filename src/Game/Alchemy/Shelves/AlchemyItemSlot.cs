/*
 * Binds one stack to a shelf slot and turns its two buttons into window requests. The list hands
 * over data through SetData in the base class, which calls Show. Details and Management build the
 * window contents, and a subclass can replace them without touching the click handling.
 */
namespace MorvaneWorld.Alchemy;

/// <summary>A stack on a shelf. A click opens its details, the management button opens the window for throwing some away.</summary>
public class AlchemyItemSlot : AlchemyListSlot<CountableItemProxy>
{
    public required Button ManagementButton { get; init; }

    public required SceneObject UnreadIcon { get; init; }

    protected override void Show(CountableItemProxy data)
    {
        AssignItem(data.Item);
        Assign(data.Countable, null, null);
        UnreadIcon.ActiveSelf = data.IsUnread;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        OnClick(ManagementButton, data => SignalBus.SafeFire(new ShowWindow(Management(data), hideCurrentWindow: true)));
    }

    protected override void OnSlotPressed(CountableItemProxy data)
    {
        // Ingredients and other items keep their unread marks in separate containers, so the path
        // must fit the item's kind for its slug to be found.
        var path = data.Item is Ingredient ? Keys.Preset.AlchemyIngredientNotifiContainerIds : Keys.Preset.AlchemyItemNotifiContainerIds;
        SignalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(path, data.Item.Slug));
        SignalBus.SafeFire(new ShowWindow(Details(data), hideCurrentWindow: true));
    }

    protected virtual InventoryItemData Details(CountableItemProxy data) =>
        new(data.Item, LocalItemEffect: false, ComesFromType.AlchemyItemSlot);

    protected virtual ItemManagementData Management(CountableItemProxy data) => new(data.Item, data.Countable.Quantity);
}
