using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>
/// The scrolling item list of the preparation screen. It has a pooled entry per item stack and is synchronised with the storage.
/// </summary>
public sealed class PreparationEntries : Component
{
    private readonly List<PreparationSlot> shown = [];
    private ObjectPool<PreparationSlot, Item> pool = null!;
    private Action? stopWatching;

    public event Action<PreparationSlot>? Added;
    public event Action<PreparationSlot>? Selected;

    /// <summary>Raised when the last unit of an item was used, before its entry is removed.</summary>
    public event Action<PreparationSlot>? RanOut;

    public required Template PreparationItemSlotPrefab { get; init; }
    public required ScrollView Scroll { get; init; }

    /// <summary>Parent of the entries, inside the list.</summary>
    public required Grid Items { get; init; }
    public required SceneObject EmptyInfo { get; init; }
    public IReadOnlyList<PreparationSlot> Shown => shown;

    /// <param name="order">Sort order of the initial stacks. Later ones are appended.</param>
    public void Show<T>(PlayerStorage<T> storage, Func<IEnumerable<CountableItem<T>>, IEnumerable<CountableItem<T>>> order) where T : Item
    {
        Clear();
        foreach (var stack in order(storage.GetAll()))
            CreateItemSlot(stack);
        storage.ItemAdded += CreateItemSlot;
        stopWatching = () => storage.ItemAdded -= CreateItemSlot;
        Scroll.ResetToTop();
    }

    public PreparationSlot? Find(Item? item) => shown.Find(entry => ReferenceEquals(entry.HeldItem, item));

    public void Clear()
    {
        stopWatching?.Invoke();
        stopWatching = null;
        shown.ForEach(entry => entry.Despawn());
        shown.Clear();
        EmptyInfo.ActiveSelf = true;
    }

    protected override void OnDestroyed() => stopWatching?.Invoke();

    private void Construct(Container container, SignalBus signalBus)
    {
        pool = new(container, new PoolPlan(PreparationItemSlotPrefab, Root: Items.Transform));
        signalBus.Subscribe<SelectedItemForCombatSignal>(OnSelected);
    }

    private void OnSelected(SelectedItemForCombatSignal signal)
    {
        if (shown.Contains(signal.SelectedPreparationItemSlot))
            Selected?.Invoke(signal.SelectedPreparationItemSlot);
    }

    private void CreateItemSlot<T>(CountableItem<T> stack) where T : Item
    {
        var entry = pool.Spawn(stack.Item, Items.Transform);
        var isCounted = stack.Item is not Sword;
        entry.HideLabel();
        entry.ToggleTip(false);
        entry.ToggleTypeIcon(isCounted);
        if (isCounted)
            entry.Assign(stack.Countable, () => Remove(entry), null);
        shown.Add(entry);
        EmptyInfo.ActiveSelf = false;
        Added?.Invoke(entry);
    }

    private void Remove(PreparationSlot entry)
    {
        RanOut?.Invoke(entry);
        shown.Remove(entry);
        entry.Despawn();
        EmptyInfo.ActiveSelf = shown.Count == 0;
    }
}
