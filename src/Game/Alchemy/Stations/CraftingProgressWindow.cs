/*
 * Shows a running brew with its product, progress and the price of finishing early. LoadData draws
 * the window from the data it was opened with. After that, OnUpdate and the finish button look up
 * the station now held in storage by slot id, because the original instance may be outdated. The
 * window closes itself when less than one second remains.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>
/// As a record it is compared by value, which is how the sprite callback in LoadData checks that
/// the window still shows the same content.
/// </summary>
public sealed record CraftingProgressWindowData(BrewerInstance SelectedBrewer, Recipe CraftedRecipe) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => 0;
}

/// <summary>A brewing station at work. The player may pay to finish at once; the window closes when the brew is done.</summary>
public sealed class CraftingProgressWindow : ScrollableWindow<CraftingProgressWindowData>
{
    [Inject] private IStorage<int, BrewerInstance> stations = null!;

    public required Image Icon { get; init; }

    public required Label ItemName { get; init; }

    public required Label ItemDescription { get; init; }

    public required Label DurabilityText { get; init; }

    public required CraftingItemProgressBarController CraftingItemProgressBarController { get; init; }

    public required Button FinishButton { get; init; }

    public required Label FinishButtonText { get; init; }

    /// <summary>The station that is in the slot now, because a refresh of the workshop replaces all of them.</summary>
    private BrewerInstance? Station => Data is { } data ? stations.Find(data.SelectedBrewer.SlotId) : null;

    protected override void OnInitialized()
    {
        base.OnInitialized();
        // The station is looked up at the click, so the request goes to the current instance. If
        // the slot has none, nothing happens.
        FinishButton.OnClick(() => Station?.TryToFinishBrewing());
    }

    protected override void LoadData(CraftingProgressWindowData data)
    {
        var station = data.SelectedBrewer;
        var item = data.CraftedRecipe.CraftedItem();
        Icon.Sprite = null;
        item.LoadSprite(this, () =>
        {
            // A sprite that arrives after the window has moved on to another brew is ignored.
            if (data == Data)
                Icon.Sprite = item.Image;
        });
        ItemName.Text = item.Name;
        ItemDescription.Text = item.Description;
        var durability = $"{station.BrewerData.CurrentDurability}/{station.BrewerModel.MaxDurability}";
        DurabilityText.Text = $"{durability} {InlineIconTags.DurabilityIconTag} {Texts.Translate("UI/PANELS/ALCHEMY/DURABILITY")}";
        ShowProgress(station);
        base.LoadData(data);
    }

    /// <summary>
    /// Releases the sprite that LoadData requested, under the same owner.
    /// </summary>
    protected override void CleanUp() => Data?.CraftedRecipe.CraftedItem().UnloadSprite(this);

    protected override void OnUpdate()
    {
        // Skipped while closing, so Close is not called again in the frames before the window is
        // gone.
        if (!IsShownNow || IsClosingNow || Station is not { } station)
            return;
        ShowProgress(station);
        // At 1 the window stays open and at 0 it closes, whether the time ran out or the brew was
        // finished early.
        if (station.TimeLeft < 1)
            Close();
    }

    private void ShowProgress(BrewerInstance station)
    {
        CraftingItemProgressBarController.UpdateCraftingProgress(station);
        FinishButtonText.Text = station.FinishCaption();
    }
}
