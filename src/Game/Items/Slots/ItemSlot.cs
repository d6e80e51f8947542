namespace MorvaneWorld.Items;

/// <summary>
/// Shows an item with picture, name and amount. If a stack of the player is assigned, the amount is updated with it, and a callback
/// reports when the stack is empty. Slots are pooled; <see cref="Despawn"/> returns them.
/// </summary>
public class ItemSlot : BaseSlot, IPooled<Item>, IGuiSfxToggle, ICountableItemHolder
{
    private Action? countableOnRemoved;
    private Action<int>? countableOnUpdated;

    /// <summary>Whether the amount is also shown if it is 1.</summary>
    public bool ShowQuantityOne { get; init; }

    /// <summary>Whether the amount is what the player gets, not what they have.</summary>
    public bool IsGain { get; init; }

    public CountBadge? Badge { get; init; }

    /// <summary>Shows the picture instead of <see cref="BaseSlot.Icon"/>, depending on the type of item.</summary>
    public ItemIconHelper? ItemIconHelper { get; init; }

    public Label? NameLabel { get; init; }

    public Item? HeldItem { get; protected set; }

    public ICountable? Countable { get; private set; }

    public virtual bool IsToggled => HeldItem is not null;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    protected IPool? Pool { get; set; }

    /// <summary>The amount that is shown.</summary>
    protected int Quantity { get; set; }

    public virtual void OnSpawned(Item values, IPool pool)
    {
        Pool = pool;
        AssignItem(values);
        OnQuantityUpdated(0);
        OnSpawnedInternal();
    }

    public virtual void OnDespawned() => Pool = null;

    /// <summary>Releases item and stack, and returns the slot to its pool.</summary>
    public virtual void Despawn()
    {
        Clear();
        ClearItem();
        Pool?.Despawn(this);
    }

    public override void AssignItem(Item? item)
    {
        HideIcon();
        if (item is null)
            return;
        if (!ReferenceEquals(HeldItem, item))
            HeldItem?.UnloadSprite(this);
        HeldItem = item;
        if (NameLabel is { } name)
            name.Text = item.Name;
        LoadSprites();
    }

    public override void ClearItem()
    {
        UnloadSprites();
        HeldItem = null;
    }

    public virtual void Assign(ICountable countable, Action? onRemoved, Action<int>? onUpdated)
    {
        StopListening();
        Countable = countable;
        countableOnRemoved = onRemoved;
        countableOnUpdated = onUpdated;
        countable.Removed += OnCountableRemoved;
        countable.Updated += OnCountableUpdated;
        OnQuantityUpdated(countable.Quantity);
    }

    public virtual void Clear()
    {
        countableOnRemoved = null;
        countableOnUpdated = null;
        StopListening();
        Countable = null;
    }

    public void HideLabel() => Badge?.Hide();

    /// <summary>For subclasses: called when the slot is taken from its pool.</summary>
    protected virtual void OnSpawnedInternal()
    {
    }

    protected virtual void OnCountableRemoved()
    {
        OnQuantityUpdated(0);
        countableOnRemoved?.Invoke();
    }

    protected virtual void OnCountableUpdated(int value)
    {
        OnQuantityUpdated(value);
        countableOnUpdated?.Invoke(value);
    }

    protected virtual void OnQuantityUpdated(int quantity)
    {
        Quantity = quantity;
        if (IsGain)
            Badge?.SetGain(quantity, isMoney: HeldItem is CurrencyItem, showOne: ShowQuantityOne);
        else
            Badge?.Set(quantity, ShowQuantityOne);
    }

    protected virtual void LoadSprites() => HeldItem?.LoadSprite(this, OnSpritesLoaded);

    protected virtual void UnloadSprites()
    {
        HideIcon();
        if (ItemIconHelper is null)
            Icon.Sprite = null;
        HeldItem?.UnloadSprite(this);
    }

    protected override void OnSpritesLoaded()
    {
        if (HeldItem is not { } item)
            return;
        if (ItemIconHelper is { } helper)
        {
            helper.SetItemIcon(item.Image, item.GetItemType());
            return;
        }

        Icon.KeepsAspect = true;
        Icon.SetAndEnable(item.Image);
    }

    /// <summary>Also releases the item if the slot is destroyed while in use.</summary>
    protected override void OnDestroyed()
    {
        Clear();
        HeldItem?.UnloadSprite(this);
    }

    private void HideIcon()
    {
        if (ItemIconHelper is { } helper)
            helper.Hide();
        else
            Icon.Enabled = false;
    }

    private void StopListening()
    {
        if (Countable is not { } countable)
            return;
        countable.Removed -= OnCountableRemoved;
        countable.Updated -= OnCountableUpdated;
    }
}
