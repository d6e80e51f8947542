/*
 * Base for windows that list items in slots copied from a template. A derived window calls AddSlot
 * for each item while loading its data, and CleanUp destroys the copies, so the next load starts
 * with an empty list. The data carries the callbacks for a purchase and for closing.
 */
namespace MorvaneWorld.Shop;

/// <param name="OnClosed">Not called when the window is forced to close.</param>
public record QuickBuyWindowData(IReadOnlyList<Item> Items, Action? OnBought = null, Action? OnClosed = null) : IScrollableWindowContent
{
    public bool ShowableDuringEnviro { get; init; }

    public bool IgnoreDiscard { get; init; }

    public bool ShowWithoutDelay { get; set; }
}

/// <summary>A window that lists items to buy, one slot each.</summary>
public abstract class QuickBuyWindow<T> : ScrollableWindow<T>
    where T : QuickBuyWindowData
{
    private readonly List<SceneObject> slots = [];
    [Inject] private Container container = null!;

    public required Transform SlotsContainer { get; init; }

    public required Template SlotTemplate { get; init; }

    public override bool Close()
    {
        // The callback runs before the base closes the window, while Data can still be read. A
        // Close that comes when the window is hidden or already closing doesn't report again.
        if (IsShownNow && !IsClosingNow)
            Data?.OnClosed?.Invoke();
        return base.Close();
    }

    protected void AddSlot(Item item, string price, Action onClick)
    {
        slots.Add(SlotTemplate.Copy(SlotsContainer, container));
        // The copy was appended just above, so the last entry is the new slot.
        slots[^1].Require<QuickBuyItemSlot>().Show(item, price, onClick);
    }

    protected override void CleanUp()
    {
        slots.ForEach(slot => slot.Destroy());
        slots.Clear();
    }
}
