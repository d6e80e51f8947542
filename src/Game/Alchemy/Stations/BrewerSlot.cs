/*
 * Draws one brewing station and translates clicks into the action its state allows. The panel
 * spawns the slot from a pool and calls UpdateBrewer on changes, which sets the product, the
 * labels and the state before the picture plays. Between those calls, OnUpdate follows the
 * remaining time and notices the end of a brew. OnSlotPressed asks the station for its state and
 * opens a window, claims the product or opens the recipes.
 */
using System.Globalization;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Alchemy;

/// <summary>Shows one station and handles its clicks. The brewing rules are in <see cref="BrewerInstance"/>.</summary>
public sealed class BrewerSlot : Component, IPooled<BrewerInstance>
{
    private const string Terms = "UI/PANELS/ALCHEMY/STATION/";
    [Inject] private SignalBus signalBus = null!;
    /// <summary>
    /// Null while the slot is in the pool, which makes clicks and updates do nothing.
    /// </summary>
    private BrewerInstance? station;
    /// <summary>
    /// The item whose sprite this slot has loaded. It can outlast the station's recipe, and
    /// ShowProduct is the place that changes it.
    /// </summary>
    private Item? product;
    /// <summary>
    /// The remaining time last drawn, compared in OnUpdate to avoid redrawing an unchanged brew in
    /// every frame.
    /// </summary>
    private long shownTimeLeft;

    public required Button SlotButton { get; init; }

    public required IStationPicture Picture { get; init; }

    public required Label NameText { get; init; }

    public required Label DurabilityText { get; init; }

    /// <summary>The action of a click, the finished item's name, or why it is locked. Hidden while brewing.</summary>
    public required Label Caption { get; init; }

    /// <summary>Holds the progress bar and the finish button.</summary>
    public required SceneObject CraftingPart { get; init; }

    public required CraftingItemProgressBarController CraftingItemProgressBarController { get; init; }

    public required Button FinishButton { get; init; }

    public required Label FinishButtonText { get; init; }

    /// <summary>All of them show the item being brewed.</summary>
    public required IReadOnlyList<Image> ProductIcons { get; init; }

    public required SceneObject UnreadIcon { get; init; }

    public required SceneObject CraftPossibleMark { get; init; }

    public required SceneObject InfoMark { get; init; }

    public required SceneObject BrokenMark { get; init; }

    public required Color DurabilityColor { get; init; }

    public required Color BrokenDurabilityColor { get; init; }

    public StationState State { get; private set; }

    /// <summary>The key of its unread mark.</summary>
    public string ID => station?.SlotId.ToString(CultureInfo.InvariantCulture) ?? "";

    public void OnSpawned(BrewerInstance values, IPool pool)
    {
        // A reused slot may still carry the mark of its previous station.
        UnreadIcon.ActiveSelf = false;
        UpdateBrewer(values, BrewerStatus.Default);
    }

    public void OnDespawned()
    {
        // Releases the sprite before the slot goes idle, and clears the icons so that the next
        // station does not start with an old product.
        ShowProduct(null);
        station = null;
    }

    /// <summary>
    /// The order matters: ShowProduct comes before ShowState because the caption of a finished brew
    /// uses the product's name, and ShowState comes before Play because the picture falls back to
    /// State.
    /// </summary>
    public void UpdateBrewer(BrewerInstance brewer, BrewerStatus status)
    {
        station = brewer;
        // The last product stays visible for the claim animation.
        if (brewer.Recipe is { } recipe)
            ShowProduct(recipe.CraftedItem());
        Picture.SetVessel(brewer.BrewerModel.Slug);
        NameText.Text = brewer.BrewerModel.Name;
        DurabilityText.Text = $"{InlineIconTags.DurabilityIconTag}{brewer.BrewerData.CurrentDurability}/{brewer.BrewerData.MaxDurability}";
        DurabilityText.Color = brewer.IsBroken() ? BrokenDurabilityColor : DurabilityColor;
        ShowState(brewer);
        // Transitions play only for owned stations. Any other combination goes straight to the
        // picture of the current state.
        Picture.Play(status switch
        {
            BrewerStatus.CraftRecipe when brewer.IsOwned => StationState.Craft,
            BrewerStatus.ClaimRecipe when brewer.IsOwned => StationState.Claim,
            _ => State,
        });
    }

    protected override void OnCreated()
    {
        SlotButton.OnClick(OnSlotPressed);
        FinishButton.OnClick(() => station?.TryToFinishBrewing());
    }

    protected override void OnUpdate()
    {
        // Only a running brew needs polling. When the time goes from 42 to 41 the slot is redrawn
        // once, then rests until the next change.
        if (station is null || State != StationState.IdleCrafting || station.TimeLeft == shownTimeLeft)
            return;
        ShowState(station);
        // Plays once per brew, because State is no longer IdleCrafting and the check above ends
        // the next update early.
        if (State == StationState.IdleClaim)
            Picture.Play(StationState.FinishedCrafting);
    }

    protected override void OnDestroyed() => product?.UnloadSprite(this);

    private void ShowState(BrewerInstance brewer)
    {
        // Must be set first, as CaptionOf switches on this property and not on the station.
        State = brewer.State();
        var isCrafting = State == StationState.IdleCrafting;
        CraftingPart.ActiveSelf = InfoMark.ActiveSelf = isCrafting;
        CraftPossibleMark.ActiveSelf = State == StationState.Idle && brewer.CanCraftAnything();
        BrokenMark.ActiveSelf = State == StationState.Broken;
        Caption.Object.ActiveSelf = !isCrafting;
        Caption.Text = CaptionOf(brewer);
        // The time, bar and finish button sit in the part that is hidden now, so they need no
        // values.
        if (!isCrafting)
            return;
        shownTimeLeft = brewer.TimeLeft;
        CraftingItemProgressBarController.UpdateCraftingProgress(brewer);
        FinishButtonText.Text = brewer.FinishCaption();
    }

    private string CaptionOf(BrewerInstance brewer) => State switch
    {
        StationState.Idle => Texts.Translate(Terms + "IDLE"),
        StationState.IdleClaim => Format("READY", product?.Name ?? ""),
        StationState.Broken => Format("BROKEN", brewer.RepairmentPrice.GetPriceDescription()),
        StationState.Add => Format("BUY", brewer.UnlockPrice.GetPriceDescription()),
        StationState.Locked => Format("LEVEL", $"{brewer.BrewerModel.RequiredLevel} {InlineIconTags.UPGRADE_LOCKED_LIGHT_TAG}"),
        StationState.UnlockedButNotReady => Texts.Translate(Terms + "IN_ORDER"),
        _ => "",
    };

    private static string Format(string term, string value) => LocalizationHelper.ReplaceTag(Texts.Translate(Terms + term), 0, value);

    private void ShowProduct(Item? item)
    {
        // UpdateBrewer runs often for the same brew. Returning here avoids unloading and reloading
        // the same sprite, which would blank the icons.
        if (ReferenceEquals(item, product))
            return;
        product?.UnloadSprite(this);
        product = item;
        ShowSprite(null);
        // The callback reads the field, not the argument, so a late load for a replaced item
        // cannot bring back its picture.
        item?.LoadSprite(this, () => ShowSprite(product?.Image));

        void ShowSprite(Sprite? sprite)
        {
            foreach (var icon in ProductIcons)
                icon.Sprite = sprite;
        }
    }

    private void OnSlotPressed()
    {
        // Takes the state afresh from the station, since State is only as recent as the last
        // redraw. Locked stations give neither sound nor action.
        if (station?.State() is not { } state || state is StationState.Locked or StationState.UnlockedButNotReady)
            return;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.GlobalSelect));
        if (state == StationState.Add)
            station.ShowBuyBrewerWindow();
        else if (state == StationState.Broken)
            station.ShowRepairWindow();
        else
            Use(station);
    }

    /// <summary>
    /// The unread mark is removed even if the station is still waiting for a response. That wait
    /// then blocks everything else, so a second click cannot send another claim.
    /// </summary>
    private void Use(BrewerInstance brewer)
    {
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(Keys.Preset.AlchemyBrewerNotifiContainerIds, ID));
        if (brewer.IsWaitingForResponse)
            return;
        // No recipe means the station is free, so the recipes open for it. A finished brew is
        // claimed directly, and a running one opens its progress window.
        if (brewer.Recipe is not { } recipe)
            signalBus.SafeFire(ToggleRecipesSignal.For(brewer));
        else if (brewer.ReadyToClaim)
            brewer.TryClaim(recipe);
        else
            signalBus.SafeFire(new ShowWindow(new CraftingProgressWindowData(brewer, recipe), hideCurrentWindow: true));
    }
}
