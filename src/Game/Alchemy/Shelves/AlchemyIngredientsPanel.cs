/*
 * Lists the player's ingredients and shows beneath the shared list behaviour how much gold sales
 * can still bring in today. The base panel builds and refreshes the rows from Stacks, while
 * ShowLimit redraws the limit on loading and on each change reported by the sales controller.
 * OnUpdate keeps the refill timer current while the tab is shown.
 */
namespace MorvaneWorld.Alchemy;

/// <summary>The ingredients tab, with the gold that sales can still earn today and the time until the limit resets.</summary>
public sealed class AlchemyIngredientsPanel : AlchemyListPanel
{
    [Inject] private ISalesController salesController = null!;
    [Inject] private ISyncedTimeSource time = null!;
    /// <summary>
    /// Starts at -1, which no remaining time matches, so the first shown update fills the timer.
    /// </summary>
    private int shownMinutes = -1;

    public required Label ItemSalesLimitText { get; init; }

    public required TimerDisplayer GoldRefillTimer { get; init; }

    public required Button ItemSalesInfoButton { get; init; }

    protected override bool RewindsOnRemoval => false;

    public override void OnInitialize()
    {
        base.OnInitialize();
        salesController.SalesLimitStatusUpdated += ShowLimit;
        ItemSalesInfoButton.OnClick(() => SignalBus.SafeFire(new ShowWindow(new ItemSalesInfoData(), hideCurrentWindow: true)));
    }

    protected override IEnumerable<CountableItemProxy> Stacks() => StacksOf(Inventory.OwnedIngredients);

    protected override int PoolSize(AlchemySlotSettings settings) => settings.ResourcesSlotsPool;

    protected override void Load()
    {
        base.Load();
        ShowLimit();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Whole minutes are compared, so 125.7 minutes left counts as 125 and the label is not
        // touched again until the count becomes 124.
        if (!IsShown || (int)time.TimeToNewDay.TotalMinutes == shownMinutes)
            return;
        shownMinutes = (int)time.TimeToNewDay.TotalMinutes;
        GoldRefillTimer.Refresh(time.TimeToNewDay);
    }

    protected override void OnDestroyed()
    {
        salesController.SalesLimitStatusUpdated -= ShowLimit;
        base.OnDestroyed();
    }

    private void ShowLimit()
    {
        var limit = salesController.GetDailyLimit();
        // The controller reports gold already earned: with a limit of 500 and 120 earned, 380
        // remains.
        var remaining = limit - salesController.GetDailyLimitStatus();
        ItemSalesLimitText.Text = $"{Texts.Number(remaining)}/{Texts.Number(limit)} {salesController.GetUsedCurrency()?.InLineIconTag}";
    }
}
