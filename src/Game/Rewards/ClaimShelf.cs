using MorvaneWorld.Items;

namespace MorvaneWorld.Rewards;

/// <summary>A list with a plate for each item of an opened pack. The plates are filled one after the other.</summary>
public sealed class ClaimShelf : Component
{
    private readonly List<PlateSlot> plates = [];
    private ObjectPool<PlateSlot, Item> pool = null!;

    public required ScrollView List { get; init; }

    public required Template Plate { get; init; }

    /// <summary>Says how many items have come out of the pack, and how many it held.</summary>
    public required Label Heading { get; init; }

    /// <summary>Called when the number of items has changed.</summary>
    public Action? Changed { get; set; }

    public int Count => plates.Count;

    public void SetItems(IReadOnlyList<(Item Item, int Amount)> items)
    {
        Clear();
        foreach (var (item, amount) in items)
        {
            var plate = pool.Spawn(item, List.Content);
            plate.Assign(new Countable(amount), null, null);
            plate.SetFilled(false);
            plates.Add(plate);
        }

        Fill(0);
        Changed?.Invoke();
    }

    /// <summary>Shows the first items, and scrolls by whole plates to the last of them.</summary>
    public void Fill(int count)
    {
        foreach (var plate in plates.Take(count).Where(plate => !plate.IsFilled))
            plate.Fill();
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/ITEM_CLAIM/SHOWN"), 0, count);
        Heading.Text = LocalizationHelper.ReplaceTag(text, 1, plates.Count);
        var visible = (int)MathF.Round(plates.Count * List.VisiblePart.Y);
        List.VerticalPosition = count > visible ? 1 - (count - visible) / (float)(plates.Count - visible) : 1;
    }

    public void Clear()
    {
        plates.ForEach(plate => plate.Despawn());
        plates.Clear();
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(Plate, Root: List.Content));
}
