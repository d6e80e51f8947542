/*
 * Shows an offer and carries out its purchase. LoadData fills the view and remembers the data in
 * open, which later callbacks compare with their own data to learn whether the window still shows
 * the same offer. TryPurchase either starts the transaction or, if in-game currency is lacking,
 * opens a currency offer whose result returns through OnPurchaseResult. Both ways meet in
 * InitializePurchase and end in OnTransactionCompleted, which updates the window if it is still
 * open and reports the outcome to the caller. Meanwhile OnUpdate closes the window when its offer
 * runs out.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using ActionType = MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel.ActionType;

namespace MorvaneWorld.Shop;

/// <summary>The confirmation of every purchase: the offer, what it contains, and its price on the buy button.</summary>
public sealed class ShopPurchaseWindow : ScrollableWindow<ShopPurchaseWindowData>
{
    /// <summary>
    /// The copied hint and bundle rows, owned by this window; CleanUp destroys them so that they
    /// don't pile up under the next offer.
    /// </summary>
    private readonly List<SceneObject> rows = [];
    [Inject] private Container container = null!;
    [Inject] private IShopItemsSource shop = null!;
    [Inject] private ShopItemsAvailabilityChecker availability = null!;
    [Inject] private IShopItemDataSource dataSource = null!;
    [Inject] private IStoreControllerAdapter store = null!;
    [Inject] private ITransactionHandler transactions = null!;
    [Inject] private IPlayerWallet wallet = null!;
    [Inject] private IReadOnlyList<BracketFormatter> formatters = [];

    /// <summary>Null once the window has ended; a purchase may outlive it.</summary>
    private ShopPurchaseWindowData? open;
    /// <summary>
    /// Whether the offer was available at loading. OnUpdate closes the window only on a change from
    /// available to unavailable, so one opened for an unavailable offer stays open.
    /// </summary>
    private bool wasAvailable;

    public required OfferIcon Icon { get; init; }

    public required CountBadge Quantity { get; init; }

    public required Label NameLabel { get; init; }

    public required Label DescriptionLabel { get; init; }

    public required Label InfoLabel { get; init; }

    public required SceneObject LegalInfo { get; init; }

    public required Button PurchaseButton { get; init; }

    public required Label PurchaseButtonLabel { get; init; }

    /// <summary>Sections with their heading; the rows are appended to them.</summary>
    public required SceneObject HintsSection { get; init; }

    public required SceneObject BundleElementsGroup { get; init; }

    public required Template HintTemplate { get; init; }

    public required Template BundleContentItemTemplate { get; init; }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        PurchaseButton.OnClick(TryPurchase);
    }

    protected override void LoadData(ShopPurchaseWindowData data)
    {
        open = data;
        var offer = data.Purchasable;
        wasAvailable = IsAvailable(offer);
        // Decides between the buy button and the text that the item is already owned; the price
        // label is filled in both cases.
        var canBuy = dataSource.CanShopItemBePurchased(offer);
        Icon.Load(offer);
        // The badge is hidden explicitly, because it could still show the quantity of the offer
        // loaded before.
        if (offer.DisplayQuantity)
            Quantity.SetGain(offer.Quantity, showOne: true);
        else
            Quantity.Hide();
        NameLabel.Text = dataSource.GetPurchasableName(offer);
        DescriptionLabel.Text = dataSource.GetPurchasableDescription(offer);
        InfoLabel.Text = Texts.Translate(canBuy ? "UI/PANELS/SHOP/PURCHASE_WINDOW_INFO" : "UI/PANELS/SHOP/ALREADY_OWNED");
        LegalInfo.ActiveSelf = offer.Price is IRealMoneyPricing;
        PurchaseButton.Object.ActiveSelf = canBuy;
        PurchaseButtonLabel.Text = offer.GetPriceDescription(store, PurchaseButtonLabel.Style.Font);
        ToggleButtons(true);
        ShowHints(offer);
        ShowBundleContents(offer);
        base.LoadData(data);
    }

    /// <summary>
    /// Checked on each update. A disabled purchase button marks a running transaction:
    /// ToggleButtons switches it off before the purchase and on again with the result, and in
    /// between the window isn't closed from here.
    /// </summary>
    protected override void OnUpdate()
    {
        // The offer has ended, but a purchase that has begun is completed.
        if (IsShownNow && wasAvailable && PurchaseButton.Interactable && open is { } data && !IsAvailable(data.Purchasable))
            Close();
    }

    protected override void CleanUp()
    {
        // From here on, late results no longer match open and leave the buttons alone.
        open = null;
        Icon.Unload();
        rows.ForEach(row => row.Destroy());
        rows.Clear();
    }

    /// <summary>
    /// Both conditions must hold: a daily offer has to be among the current deals, and a
    /// conditional shop item has to pass its availability check. An offer that is neither daily nor
    /// conditional is available without a lookup.
    /// </summary>
    private bool IsAvailable(Purchasable offer) =>
        (!offer.IsDailyOffer || shop.DailyDeals.Contains(offer.Id))
        && (offer is not ShopItem { IsConditional: true } item || availability.IsShopItemAvailable(item.Availability));

    private void ShowHints(Purchasable offer)
    {
        // Only single summoning scrolls and consumables have hints here. For bundles, other types
        // or an item without info the list is empty, which hides the section with its heading.
        var hints = offer is { IsBundle: false, GetTypeID: ItemTypeIds.SummoningScroll or ItemTypeIds.Consumables }
            ? dataSource.GetItemInfo(offer.GetTypeID, offer.GetItemID)?.Hints ?? []
            : [];
        HintsSection.ActiveSelf = hints.Count > 0;
        // Rows are added in reverse, so hints A, B, C are created as C, B, A.
        foreach (var hint in hints.Reverse())
        {
            AddRow<Hint>(HintTemplate, HintsSection).HintText.Text =
                LocalizationHelper.ReplaceFormatters(Texts.Translate(GUIConstants.HINTS_BASE_PATH + hint), formatters);
        }
    }

    private void ShowBundleContents(Purchasable offer)
    {
        BundleElementsGroup.ActiveSelf = offer.IsBundle;
        foreach (var element in offer.IsBundle ? offer.PurchasableElements : [])
        {
            // An element without item info is left out, and the rest of the bundle is still
            // listed.
            if (dataSource.GetItemInfo(element.ItemTypeId, element.Id) is not { } item)
                continue;
            // The last argument tells the row whether the player already owns this unique element.
            AddRow<ShopWindowBundleContentItem>(BundleContentItemTemplate, BundleElementsGroup)
                .Initialize(item, element, dataSource.IsElementUniqueAndOwned(element.ItemTypeId, element.Id));
        }
    }

    /// <summary>
    /// Copies the template into the section, records the copy for CleanUp and returns its component
    /// for the caller to fill. The template must contain a T.
    /// </summary>
    private T AddRow<T>(Template template, SceneObject section)
        where T : Component
    {
        rows.Add(template.Copy(section.Transform, container));
        return rows[^1].Require<T>();
    }

    private void TryPurchase()
    {
        // Ignores taps after the window has ended or while it is closing.
        if (open is not { } data || IsClosingNow)
            return;
        // Only in-game prices are checked against the wallet; other prices go straight to the
        // transaction handler.
        if (data.Purchasable.Price is InGameCurrencyPrice price && !wallet.CanAfford(data.Purchasable))
        {
            // The callback captures the current data, so that OnPurchaseResult can tell whether
            // this window has moved on to another offer in the meantime.
            var offer = new CurrencyOfferWindowData(price, success => OnPurchaseResult(data, success));
            SignalBus.SafeFire(new ShowWindow(offer, ignoreShowDelay: false, hideCurrentWindow: true));
            return;
        }

        // Off before the transaction starts, since its callback is what turns the buttons on
        // again.
        ToggleButtons(false);
        InitializePurchase(data);
    }

    /// <summary>After the player was offered the currency that they lacked.</summary>
    private void OnPurchaseResult(ShopPurchaseWindowData data, bool success)
    {
        // Goes on by itself only if the currency was bought, the data asks for it and the window
        // still holds the same data. Otherwise the player has to tap the buy button again.
        if (!success || !data.FastForwardPurchaseIfNeedToBuyCurrency || !ReferenceEquals(open, data))
            return;
        // The window closes first and the purchase follows without another tap. Once CleanUp has
        // cleared open, the result skips the window's buttons and only reaches ResultCallback.
        ForceClose();
        InitializePurchase(data);
    }

    private void InitializePurchase(ShopPurchaseWindowData data)
    {
        // Sent before Buy, so that the spending context is set when the transaction starts. A
        // failure resets it to None in OnTransactionCompleted.
        if (data.FromFightPreparationWindow)
            SignalBus.SafeFire(new SpendVirtualCurrencyAnalyticsBeginEvent(ActionType.FightPrep));
        transactions.Buy(data.Purchasable, success => OnTransactionCompleted(data, success));
    }

    private void OnTransactionCompleted(ShopPurchaseWindowData data, bool success)
    {
        if (!success && data.FromFightPreparationWindow)
            SignalBus.SafeFire(new SpendVirtualCurrencyAnalyticsBeginEvent(ActionType.None));
        // Compares references, so a result for earlier data can't enable the buttons or close the
        // window of a newer offer.
        if (ReferenceEquals(open, data))
        {
            ToggleButtons(true);
            // A purchase for in-game currency closes a shown window without force; a real-money
            // price, or a window not shown now, forces it.
            if (success)
                SignalBus.SafeFire(new CloseWindow(data, ForceClose: data.Purchasable.Price is not InGameCurrencyPrice || !IsShownNow));
        }

        // Called for success and failure alike, even when the window has ended, because the caller
        // waits for the outcome and not for the window.
        data.ResultCallback?.Invoke(success);
    }

    /// <summary>
    /// The back button is switched along with the purchase button, so the player can't use it to
    /// leave during a transaction. The window must have a back button.
    /// </summary>
    private void ToggleButtons(bool active)
    {
        PurchaseButton.Interactable = active;
        BackButton!.Interactable = active;
    }
}
