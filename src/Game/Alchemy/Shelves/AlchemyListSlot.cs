/*
 * Supplies the binding, kind badge and click handling shared by the slots of a scroll list.
 * SetData stores the entry, clears the old look and then calls Show, or ClearItem for an empty
 * slot. Subclasses fill the slot in Show and react in OnSlotPressed.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Alchemy;

/// <summary>An element of one of the workshop's scroll lists: an item with a badge for its kind. The list owns and rebinds it.</summary>
public abstract class AlchemyListSlot<T> : NamedItemSlot, IExtendedScrollRectElement<T>
    where T : class
{
    [Inject] private AlchemySlotSettings settings = null!;

    public required Image TypeImage { get; init; }

    public required SceneObject TypeParent { get; init; }

    public T? Data { get; private set; }

    public int DataIndex { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public bool IsEnabled => Object.ActiveSelf;

    public void Enable(bool enabled) => Object.ActiveSelf = enabled;

    public void SetData(T? data, int dataIndex)
    {
        Data = data;
        DataIndex = dataIndex;
        Clear();
        if (data is null)
            ClearItem();
        else
            Show(data);
    }

    public override void AssignItem(Item? item)
    {
        base.AssignItem(item);
        // The badge is looked up by the item's runtime type. Without an item or a small icon, the
        // badge's parent is hidden as well.
        TypeImage.Sprite = item is null ? null : settings.GetSlotType(item.GetType()).SmallIcon;
        TypeParent.ActiveSelf = TypeImage.Sprite is not null;
    }

    protected abstract void Show(T data);

    protected abstract void OnSlotPressed(T data);

    /// <summary>
    /// Data is read at the moment of the click, so a handler registered once stays right after
    /// rebinding. An empty slot ignores clicks.
    /// </summary>
    protected void OnClick(Button? button, Action<T> action) => button?.OnClick(() =>
    {
        if (Data is { } data)
            action(data);
    });

    protected override void OnCreated() => OnClick(SlotButton, OnSlotPressed);
}
