using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Alchemy;

/// <summary>The ingredients tab, with the gold that sales can still earn today and the time until the limit resets.</summary>
public sealed class AlchemyIngredientsPanel : AlchemyListPanel
{
    [Inject] private ISalesController sales = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private int shownMinutes = -1;

    public required Label SalesLimitText { get; init; }

    public required TimerDisplayer GoldRefillTimer { get; init; }

    public required Button SalesInfoButton { get; init; }

    protected override bool RewindsOnRemoval => false;

    public override void OnInitialize()
    {
        base.OnInitialize();
        sales.SalesLimitStatusUpdated += ShowLimit;
        SalesInfoButton.OnClick(() => SignalBus.SafeFire(new ShowWindow(new ItemSalesInfoData(), hideCurrentWindow: true)));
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
        if (!IsShown || (int)time.TimeToNewDay.TotalMinutes == shownMinutes)
            return;
        shownMinutes = (int)time.TimeToNewDay.TotalMinutes;
        GoldRefillTimer.Refresh(time.TimeToNewDay);
    }

    protected override void OnDestroyed()
    {
        sales.SalesLimitStatusUpdated -= ShowLimit;
        base.OnDestroyed();
    }

    private void ShowLimit() => SalesLimitText.Text =
        $"{sales.GetDailyLimit() - sales.GetDailyLimitStatus()}/{sales.GetDailyLimit()} {sales.GetUsedCurrency()?.InLineIconTag}";
}
