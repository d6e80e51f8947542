/*
 * Keeps a sorted, pooled list of item stacks in step with the player's inventory. Subclasses
 * supply the stacks, the pool size and the scroll rule. Load subscribes to the inventory and
 * builds the list; later changes only set a flag, which OnUpdate turns into one Refresh. Unload
 * ends the subscription and drops the entries.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>A tab that lists stacks of the player and follows the inventory while the panel is open.</summary>
public abstract class AlchemyListPanel : AlchemyTabPanel
{
    private List<CountableItemProxy> entries = [];
    private ObjectPool<AlchemyItemSlot, Item> pool = null!;
    private bool isStale;

    public required CountableItemScroll List { get; init; }

    public required Template SlotTemplate { get; init; }

    public required Label AmountText { get; init; }

    public required SceneObject EmptyNote { get; init; }

    public IReadOnlyList<CountableItemProxy> Entries => entries;

    [field: Inject] protected IPlayerInventory Inventory { get; private set; } = null!;

    /// <summary>Whether the list scrolls to the top when a stack runs out.</summary>
    protected abstract bool RewindsOnRemoval { get; }

    /// <summary>
    /// The lambda reads the pool only when the list asks for a slot, so Construct must have set it
    /// by then.
    /// </summary>
    public override void OnInitialize() => List.Initialize(null, entry => pool.Spawn(entry.Item, List.Content));

    protected static IEnumerable<CountableItemProxy> StacksOf<T>(PlayerStorage<T> storage)
        where T : Item => storage.GetAll().Select(stack => new CountableItemProxy(stack.Item, stack.Countable));

    protected abstract IEnumerable<CountableItemProxy> Stacks();

    /// <summary>
    /// Called from Construct, before an override can count on anything set up in OnInitialize.
    /// </summary>
    protected abstract int PoolSize(AlchemySlotSettings settings);

    protected override void Load()
    {
        // Removing the handler first keeps a single subscription even if Load runs twice without
        // Unload.
        Inventory.Updated -= MarkStale;
        Inventory.Updated += MarkStale;
        Refresh();
    }

    protected override void Unload()
    {
        Inventory.Updated -= MarkStale;
        entries = [];
        isStale = false;
        List.ClearData();
    }

    protected override void ShowUnreadMarks()
    {
        // The mark is stored on the entry too, because a slot bound to it later reads IsUnread in
        // Show.
        foreach (var entry in entries)
            entry.IsUnread = IsUnread(entry.Item.Slug);
        List.ForEachSlot<AlchemyItemSlot>((slot, entry) =>
        {
            slot.UnreadIcon.ActiveSelf = entry is { IsUnread: true };
            return true;
        });
    }

    protected override void OnUpdate()
    {
        if (isStale)
            Refresh();
    }

    protected override void OnDestroyed() => Inventory.Updated -= MarkStale;

    private void Construct(Container container, AlchemySlotSettings settings)
    {
        pool = new(container, new PoolPlan(SlotTemplate, PoolSize(settings), Root: Transform));
    }

    /// <summary>A synchronisation changes many stacks in one frame, so the list is rebuilt only once, in the next update.</summary>
    private void MarkStale() => isStale = true;

    private void Refresh()
    {
        isStale = false;
        var before = entries.Count;
        entries = [.. Stacks().OrderBy(entry => entry.Item.Priority).ThenBy(entry => entry.Item.Name, StringComparer.Ordinal)];
        List.ReplaceData(entries);
        // Only the number of stacks counts: going from 12 to 11 rewinds, but losing one stack and
        // gaining another in the same refresh does not.
        if (RewindsOnRemoval && entries.Count < before)
            List.ResetPosition();
        // Stacks creates new proxies with IsUnread false, so the marks must be set again after
        // each rebuild.
        ShowUnreadMarks();
        EmptyNote.ActiveSelf = entries.Count == 0;
        AmountText.Text = $"{Texts.Translate("UI/PANELS/ALCHEMY/ITEMS_IN_CATEGORY")} {Texts.Number(entries.Sum(entry => entry.Countable.Quantity))}";
    }
}
