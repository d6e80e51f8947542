/*
 * Extends the amount selection with a sale through ISalesController. The limit on the amount, the
 * profit and the limit text are derived from the controller's current daily status whenever they
 * are needed, so none of them is stored here. A sale blocks input until the controller calls back,
 * and closes the view only if it succeeded for the item still loaded.
 */
namespace MorvaneWorld.Alchemy;

/// <summary>
/// Selects an amount to sell, and shows the price. Once the daily sales limit is reached, items can only be thrown away.
/// </summary>
public sealed class ItemSalesView : ItemManagementView
{
    private const string PROFIT_TERM = "UI/PANELS/ALCHEMY/SALES_PROFIT";
    [Inject] private ISalesController salesController = null!;

    public required Button SellButton { get; init; }

    public required Label ProfitText { get; init; }

    public required Label LimitText { get; init; }

    /// <summary>Formats of the daily limit: the first if this sale reaches it, otherwise the second.</summary>
    public required BracketFormatter LimitExceeded { get; init; }

    public required BracketFormatter LimitWithin { get; init; }

    /// <summary>
    /// Caps the stack by what the remaining gold allows. The cap is left out when selling is
    /// closed, the item is no ingredient or its price is not positive; then the whole stack can be
    /// chosen.
    /// </summary>
    protected override int MaxAmount =>
        salesController.CanSellItems() && Data?.Item is Ingredient item && salesController.GetProfitForItem(item, 1) is > 0 and var price
            ? Math.Min(base.MaxAmount, SaleLimit.MaxAmount(RemainingGold, price))
            : base.MaxAmount;

    private int RemainingGold => salesController.GetDailyLimit() - salesController.GetDailyLimitStatus();

    public override void Load(ItemManagementData data)
    {
        SellButton.Object.ActiveSelf = salesController.CanSellItems();
        RemoveButton.Object.ActiveSelf = !salesController.CanSellItems();
        base.Load(data);
    }

    protected override string GetTitle() => Texts.Translate("UI/PANELS/ALCHEMY/SALES_HEADER");

    protected override void UpdateCounter()
    {
        base.UpdateCounter();
        if (Data?.Item is not Ingredient item)
            return;
        var remaining = RemainingGold;
        // The shown profit is cut to the remaining gold. With a limit of 100, 70 already earned
        // and 4 items at 8, the profit of 32 becomes 30; nothing remains, so LimitExceeded formats
        // the text.
        var profit = Math.Min(salesController.GetProfitForItem(item, Counter), remaining);
        var text = LocalizationHelper.ReplaceBrackets(Texts.Translate(PROFIT_TERM), remaining - profit < 1 ? LimitExceeded : LimitWithin);
        text = LocalizationHelper.ReplaceTag(text, 0, remaining);
        LimitText.Text = LocalizationHelper.ReplaceTag(text, 1, salesController.GetDailyLimit());
        ProfitText.Text = $"{Texts.Number(profit)} {salesController.GetUsedCurrency()?.InLineIconTag}";
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SellButton.OnClick(OnSellPressed);
    }

    private void OnSellPressed()
    {
        if (Data?.Item is not Ingredient item || salesController.IsBusy)
            return;
        // Block input before the call: the controller may refuse at once and run the callback
        // inside TrySellItem, which would otherwise unblock input too early and leave it blocked.
        WaitForAnswer();
        salesController.TrySellItem(item, Counter, isSold =>
        {
            Group.TakesInput = true;
            if (isSold && Data?.Item == item)
                OnClose?.Invoke();
        });
    }
}
