/*
 * Runs the workshop panel: it selects the tab on opening, places the wallet and space displays,
 * and fades the tabs out while the recipes drawer is open. The drawer and this panel do not call
 * each other to open or close; both listen to ToggleRecipesSignal, and CoverTabs brings the menu
 * and pages in line with it. Slide events drive ArrangeStatus and the tabs' Visit. Initialize
 * connects all of this, and OnDestroyed undoes the plain event subscription to the inventory.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Alchemy;

/// <summary>The workshop panel: three tabs (stations, items, ingredients) and the recipes drawer that covers them.</summary>
public sealed class AlchemyController : GuiPanel
{
    private const float MenuHideOffset = 60f;

    [Inject] private IPlayerInventory inventory = null!;
    /// <summary>
    /// How far the drawer has taken over, from 0 (tabs shown) to 1 (recipes shown). Tweens start
    /// from it, so reversing halfway continues without a jump.
    /// </summary>
    private float recipesPart;

    /// <summary>In the order of <see cref="AlchemyTab"/>.</summary>
    public required IReadOnlyList<AlchemyTabPanel> Tabs { get; init; }

    public required RecipesWindowController Recipes { get; init; }

    public required WalletDisplayer WalletDisplayer { get; init; }

    public required InventorySpaceDisplayer SpaceDisplayer { get; init; }

    public required Label MainText { get; init; }

    public required Label RecipesText { get; init; }

    public required CanvasGroup Menu { get; init; }

    public required CanvasGroup Pages { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Alchemy;

    public override MapState MapState => MapState.Alchemy;

    public override void Show(GUIPanelData? data)
    {
        base.Show(data);
        if (Recipes.IsOpen)
            CloseRecipes();
        SpaceDisplayer.Refresh();
        var tab = (data as AlchemyPanelData)?.ShowTab ?? AlchemyTab.Brewer;
        // Without panel data the stations tab opens. A value outside the enum keeps the current
        // page instead of giving the slider an invalid index.
        Slides!.TransitionToByIndex(Enum.IsDefined(tab) ? (int)tab : Slides.CurrentPanel);
    }

    public override void Hide()
    {
        base.Hide();
        WalletDisplayer.Hide();
        // The drawer's own OnHide resets it without firing ToggleRecipesSignal, so the tabs have
        // to be uncovered here, and at once.
        CoverTabs(false, seconds: 0f);
    }

    public override void Back()
    {
        if (Recipes.IsOpen)
            CloseRecipes();
        else
            base.Back();
    }

    protected override void OnCloseClicked() => Back();

    protected override void Initialize()
    {
        Own(SignalBus.Subscribe<ToggleRecipesSignal>(signal => CoverTabs(signal.IsVisible, Recipes.TransitionDuration)));
        Own(SignalBus.Subscribe<PlayerBrewersSynchronized>(SpaceDisplayer.Refresh));
        Own(SignalBus.Subscribe<BrewerInstanceUpdatedSignal>(SpaceDisplayer.Refresh));
        Own(SignalBus.Subscribe<CraftClaimReadySignal>(OnCraftClaimReady));
        inventory.Updated += SpaceDisplayer.Refresh;
        Slides!.OnTransitionEnd += ArrangeStatus;
        Slides.OnVisit += index => Tabs[index].Visit();
        WalletDisplayer.HideImmediate();
        CoverTabs(false, seconds: 0f);
        OnLoadingComplete();
    }

    protected override void OnDestroyed()
    {
        inventory.Updated -= SpaceDisplayer.Refresh;
        base.OnDestroyed();
    }

    private void CloseRecipes() => SignalBus.SafeFire(ToggleRecipesSignal.Hide);

    /// <summary>
    /// When one page is shown at a time, the stations page has the wallet and the others have the
    /// space display, both at place 0. When all pages are shown, both appear, and the space display
    /// moves right by one panel width.
    /// </summary>
    private void ArrangeStatus(int index)
    {
        var isBrewing = index == (int)AlchemyTab.Brewer;
        var showsAll = Slides!.ShowsAll;
        Toggle(WalletDisplayer, isBrewing || showsAll, 0);
        // Above the last page.
        Toggle(SpaceDisplayer, !isBrewing || showsAll, showsAll ? Slides.PanelWidth : 0);

        static void Toggle(AnimatedGuiDecor part, bool isShown, float place)
        {
            part.Rect.AnchoredPosition = new Vector2(place, 0);
            // Both stand at the same place while one of them is hidden.
            part.Object.Require<CanvasGroup>().BlocksPointer = isShown;
            if (isShown)
                part.Show();
            else
                part.Hide();
        }
    }

    /// <summary>
    /// Input and dragging switch at once, while the look follows over the given time. With zero
    /// seconds the final look is set directly.
    /// </summary>
    private void CoverTabs(bool isCovered, float seconds)
    {
        Menu.TakesInput = Pages.TakesInput = !isCovered;
        Menu.BlocksPointer = !isCovered;
        Slides!.EnableDragging = !isCovered;
        // An earlier tween would go on calling Blend and compete with the new target.
        Host.Current.Tweens.Kill(this);
        if (seconds > 0f)
            Tween.To(() => recipesPart, Blend, isCovered ? 1f : 0f, seconds).Unscaled().Of(this);
        else
            Blend(isCovered ? 1f : 0f);
    }

    /// <summary>
    /// Derives the whole look from one number. At 0.25 the recipes title has alpha 0.25, the menu,
    /// pages and main title have 0.75, and the menu is shifted by 15.
    /// </summary>
    private void Blend(float part)
    {
        recipesPart = part;
        RecipesText.Alpha = part;
        Menu.Alpha = Pages.Alpha = MainText.Alpha = 1f - part;
        Menu.Rect.AnchoredPosition = new Vector2(0, MenuHideOffset * part);
    }

    /// <summary>
    /// Plays the sound only while the stations can be seen: the panel is visible, their tab is in
    /// view and the drawer does not cover it.
    /// </summary>
    private void OnCraftClaimReady()
    {
        if (IsVisible && Tabs[(int)AlchemyTab.Brewer].IsInView && !Recipes.IsOpen)
            SignalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.AlchemyCraftingFinished));
    }
}
