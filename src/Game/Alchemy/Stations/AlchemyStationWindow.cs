/*
 * Offers to buy or repair a station and closes once that has taken effect. LoadData fills the
 * window according to its type, and OnButtonClicked either sends the request or offers the missing
 * currency. A purchase closes on its successful response, a repair on the update of the station
 * itself. If the repair was needed for a recipe, that recipe is then selected for crafting.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Alchemy;

/// <summary>Confirms buying or repairing a brewing station, with the price.</summary>
public sealed class AlchemyStationWindow : ScrollableWindow<AlchemyStationWindowData>
{
    [Inject] private IReadOnlyList<BracketFormatter> formatters = [];
    [Inject] private IStorage<int, BrewerInstance> stations = null!;

    /// <summary>Shows the station, or the item to brew if the station must be repaired first.</summary>
    public required Image Icon { get; init; }

    /// <summary>Covers the picture of a broken station.</summary>
    public required SceneObject BrokenMark { get; init; }

    public required Label DurabilityText { get; init; }

    public required Label ActionTitle { get; init; }

    public required Label TitleText { get; init; }

    public required Label DescriptionText { get; init; }

    public required Label QuestionText { get; init; }

    public required Button Button { get; init; }

    public required Label ButtonText { get; init; }

    public required Color DurabilityTextColor { get; init; }

    public required Color BrokenDurabilityTextColor { get; init; }

    private void Construct(SignalBus signalBus)
    {
        Own(signalBus.Subscribe<BrewerInstanceUpdatedSignal>(OnStationUpdated));
        Own(signalBus.Subscribe<MethodMessage<UnlockBrewerResponse>>(answer => CloseIf(answer.Data.Success)));
    }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        Button.OnClick(OnButtonClicked);
    }

    protected override void LoadData(AlchemyStationWindowData data)
    {
        var station = data.BrewerInstance;
        // True when the window offers the station for sale, not when the player already owns it.
        var isBought = data.WindowType == AlchemyStationWindowType.BuyBrewer;
        DurabilityText.Text = $"{InlineIconTags.DurabilityIconTag} {station.BrewerData.CurrentDurability}/{station.BrewerModel.MaxDurability}";
        DurabilityText.Color = isBought ? DurabilityTextColor : BrokenDurabilityTextColor;
        BrokenMark.ActiveSelf = data.WindowType == AlchemyStationWindowType.RepairBrewer;
        Icon.Sprite = null;
        var shown = ShownItem(data);
        shown.LoadSprite(this, () =>
        {
            // The sprite may arrive after the window has been given other data, and must not
            // replace that data's picture.
            if (data == Data)
                Icon.Sprite = shown.Image;
        });
        Write(ActionTitle, data.ActionTitleText);
        Write(TitleText, data.ItemTitleText);
        Write(DescriptionText, data.ItemDescriptionText);
        Write(QuestionText, data.QuestionText);
        ButtonText.Text = PriceOf(data).GetPriceDescription();
        // This one opens by itself when the player starts to brew, perhaps by the same key.
        Button.Object.GetComponent<PressedByMainKey>()?.Enabled = data.WindowType != AlchemyStationWindowType.NotEnoughBrewerDurabilityToCraft;
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        // Derives the item from the data just as LoadData does, so the sprite released is the one
        // that was loaded.
        if (Data is { } data)
            ShownItem(data).UnloadSprite(this);
    }

    /// <summary>
    /// A recipe is shown only in the window that interrupts brewing. If that window has no recipe,
    /// the station's model is shown instead.
    /// </summary>
    private static Item ShownItem(AlchemyStationWindowData data) =>
        data is { WindowType: AlchemyStationWindowType.NotEnoughBrewerDurabilityToCraft, Recipe: { } recipe }
            ? recipe.CraftedItem()
            : data.BrewerInstance.BrewerModel;

    private static InGameCurrencyPrice? PriceOf(AlchemyStationWindowData data) =>
        data.WindowType == AlchemyStationWindowType.BuyBrewer ? data.BrewerInstance.UnlockPrice : data.BrewerInstance.RepairmentPrice;

    /// <summary>
    /// Formatters are replaced before translation, so terms that they insert are translated too. An
    /// empty text hides its label, which leaves no gap for it to fill.
    /// </summary>
    private void Write(Label label, string text)
    {
        label.Object.ActiveSelf = text.Length > 0;
        label.Text = LocalizationHelper.TranslateNestedTerms(LocalizationHelper.ReplaceFormatters(text, formatters), resolvePlurals: true);
    }

    /// <summary>
    /// A click never closes the window after a request; the handlers subscribed in Construct do
    /// that when the result arrives.
    /// </summary>
    private void OnButtonClicked()
    {
        if (Data is not { BrewerInstance: { } station } data)
            return;
        var isBought = data.WindowType == AlchemyStationWindowType.BuyBrewer;
        if (!(isBought ? station.CanBuyBrewer() : station.CanRepairBrewer()))
        {
            // When the station refuses, the player is offered the currency for the price. Without
            // a price the click does nothing.
            if (PriceOf(data) is { } price)
                SignalBus.SafeFire(new ShowWindow(new CurrencyOfferWindowData(price), hideCurrentWindow: true));
        }
        else if (isBought)
        {
            station.TryToBuyBrewer();
        }
        else
        {
            PlaySFX([AudioEventTag.CraftingRepairStation]);
            station.TryToRepairBrewer();
        }
    }

    /// <summary>Waits for the station instead of the response: until it has applied the repair, it would ignore the recipe.</summary>
    private void OnStationUpdated(BrewerInstanceUpdatedSignal signal)
    {
        // Reads the station from storage, since the instance in the window's data may have been
        // replaced. Only full durability counts as repaired: with a maximum of 10, an update at 9
        // keeps the window open and one at 10 closes it.
        if (!IsShownNow || IsClosingNow || Data is not { WindowType: not AlchemyStationWindowType.BuyBrewer } data
            || signal.SlotId != data.BrewerInstance.SlotId || !stations.TryGetValue(signal.SlotId, out var station)
            || station.BrewerData.CurrentDurability < station.BrewerModel.MaxDurability)
            return;
        // The pattern above has already captured the data, so the recipe remains available after
        // closing.
        Close();
        if (data is { WindowType: AlchemyStationWindowType.NotEnoughBrewerDurabilityToCraft, Recipe: { } recipe })
            SignalBus.SafeFire(new SelectedRecipeForCraftingSignal(recipe));
    }

    private void CloseIf(bool success)
    {
        if (success && IsShownNow)
            Close();
    }
}
