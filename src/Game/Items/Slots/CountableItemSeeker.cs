using MorvaneWorld.Player;

namespace MorvaneWorld.Items;

/// <summary>
/// Notifies an open screen when the player receives items that they did not have before, so that it can add them without
/// rebuilding its list. Must be cleared when the screen closes.
/// </summary>
public sealed class CountableItemSeeker<T>(PlayerStorage<T> storage, Action<CountableItem<T>>? onAdded)
    where T : Item
{
    private readonly List<Binding> bindings = [];
    private PlayerStorage<T>? storage = storage;
    private Action<CountableItem<T>>? onAdded = onAdded;

    /// <param name="isPersistent">Whether to notify every time, not only once.</param>
    public void AddBinding(int id, bool isPersistent)
    {
        if (storage is null || bindings.Exists(binding => binding.Id == id))
            return;
        bindings.Add(new Binding(id, isPersistent));
        if (bindings.Count == 1)
            storage.ItemAdded += OnItemAdded;
    }

    public void AddAllBindings(IIntStorage<T> catalogue, bool isPersistent)
    {
        foreach (var (id, _) in catalogue.GetAll())
            AddBinding(id, isPersistent);
    }

    public void Clear()
    {
        bindings.Clear();
        onAdded = null;
        if (storage is not null)
            storage.ItemAdded -= OnItemAdded;
        storage = null;
    }

    private void OnItemAdded(CountableItem<T> stack)
    {
        var found = bindings.Find(binding => binding.Id == stack.Item.Id);
        if (found is null)
            return;
        onAdded?.Invoke(stack);
        // The callback may have cleared this object.
        if (found.IsPersistent || !bindings.Remove(found) || bindings.Count > 0 || storage is null)
            return;
        storage.ItemAdded -= OnItemAdded;
    }

    private sealed record Binding(int Id, bool IsPersistent);
}
