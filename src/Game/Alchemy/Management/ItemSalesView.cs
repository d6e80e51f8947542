using MorvaneWorld.Data;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Alchemy;

/// <summary>
/// Selects an amount to sell, and shows the price. Once the daily sales limit is reached, items can only be thrown away.
/// </summary>
public sealed class ItemSalesView : ItemManagementView
{
    private const string PROFIT_TERM = "UI/PANELS/ALCHEMY/SALES_PROFIT";
    [Inject] private ISalesController sales = null!;

    public required Button SellButton { get; init; }

    public required Label ProfitText { get; init; }

    public required Label LimitText { get; init; }

    /// <summary>Formats of the daily limit: the first if this sale reaches it, otherwise the second.</summary>
    public required BracketFormatter LimitExceeded { get; init; }

    public required BracketFormatter LimitWithin { get; init; }

    public override void Load(ItemManagementData data)
    {
        SellButton.Object.ActiveSelf = sales.CanSellItems();
        RemoveButton.Object.ActiveSelf = !sales.CanSellItems();
        base.Load(data);
    }

    protected override string GetTitle() => Texts.Translate("UI/PANELS/ALCHEMY/SALES_HEADER");

    protected override void UpdateCounter()
    {
        base.UpdateCounter();
        if (Data?.Item is not Ingredient item)
            return;
        var remaining = sales.GetDailyLimit() - sales.GetDailyLimitStatus();
        var profit = Math.Min(sales.GetProfitForItem(item, Counter), remaining);
        var text = LocalizationHelper.ReplaceBrackets(Texts.Translate(PROFIT_TERM), remaining - profit < 1 ? LimitExceeded : LimitWithin);
        LimitText.Text = LocalizationHelper.ReplaceTag(LocalizationHelper.ReplaceTag(text, 0, remaining), 1, sales.GetDailyLimit());
        ProfitText.Text = $"{profit} {sales.GetUsedCurrency()?.InLineIconTag}";
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SellButton.OnClick(OnSellPressed);
    }

    private void OnSellPressed()
    {
        if (Data?.Item is not Ingredient item || sales.IsBusy)
            return;
        WaitForAnswer();
        sales.TrySellItem(item, Counter, isSold =>
        {
            Group.TakesInput = true;
            if (isSold && Data?.Item == item)
                OnClose?.Invoke();
        });
    }
}
