/*
 * Plays purchases in a running game, through its windows, the store's dialog or the transaction
 * handler directly, and checks the signals, balances and windows that result. The constructor
 * starts the game and records completed transactions in order, so that a test can compare the
 * whole list and notice an extra or missing signal. The ShopGame helpers start offers, answer the
 * store and close results. Clicks on windows follow a wait for the window to be shown and the game
 * to listen.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Shop;
using static MorvaneWorld.Shop.TransactionStatus;
using static MorvaneWorld.Tests.Play.Shop.ShopGame;

namespace MorvaneWorld.Tests.Play.Shop;

public sealed class PurchaseTests : IDisposable
{
    private readonly WholeGame game = new(isDeveloper: true);
    private readonly List<TransactionCompletedSignal> completed = [];

    /// <summary>
    /// Subscribes after the game has started, so the list begins empty for the test's own
    /// purchases.
    /// </summary>
    public PurchaseTests()
    {
        game.Play();
        game.Signals.Subscribe<TransactionCompletedSignal>(completed.Add);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void One_time_offer_is_removed_only_after_its_purchase()
    {
        var lines = new List<string>();
        // Records the log from here on, for the check at the end that no line mentions a
        // signature.
        game.Signals.Subscribe<LogSignal>(line => lines.Add(line.Value));
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Shop));
        game.Until(() => game.Host.Scenes.Find<ShopPanelView>() is { IsVisible: true } && game.IsListening);
        game.Frames(30);
        var cell = game.Host.Scenes.Find<ShopPanelView>()!.Object.GetComponentsInChildren<ShopPanelCellView>().Single(one => one.Item.Id == StarterPack);
        // The group is two levels above the cell. It is looked up now, because the cell may be
        // gone once the offer is bought.
        var group = cell.Transform.Parent!.Parent!.Object.Require<ShopPanelGroupView>();
        game.Click(cell);

        game.Click(game.AwaitWindow<ShopPurchaseWindow>().PurchaseButton);
        game.Until(() => game.Store.IsOpen);
        // The first Escape cancels in the store, the second closes the result; the purchase window
        // must then still be usable for another try.
        game.Press(Key.Escape);
        Assert.Equal(Texts.Translate("UI/PANELS/TRANSACTION_INFO/PURCHASE_CANCELLED"), game.AwaitWindow<TransactionInfoWindow>().InfoLabel.Text);
        game.Press(Key.Escape);
        var purchase = game.AwaitWindow<ShopPurchaseWindow>();
        Assert.False(cell.IsDestroyed);

        // The time that the player needs does not count towards the timeout.
        game.Click(purchase.PurchaseButton);
        game.Until(() => game.Store.IsOpen);
        // Runs 60 frames for each unit of the timeout and one more: a timeout of 30 would give 31
        // * 60 = 1860 frames. The cast comes before the multiplication, so a fraction is dropped.
        game.Frames((int)(RealMoneyTransactionProcessor.InAppTimeout + 1) * 60);
        Assert.Equal("dialog success", game.FinishPurchases());
        game.Frames(2);

        Assert.Equal([new(StarterPack, FailAcceptedByUser), new(StarterPack, SuccessAcceptedByUser)], completed);
        Assert.True(group.IsDestroyed);
        Assert.False(purchase.IsShown());
        Assert.DoesNotContain(game.Get<IShopItemsSource>().ShopItems, offer => offer.Id == StarterPack);
        Assert.DoesNotContain(lines, line => line.Contains("signature"));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Open_shop_replaces_the_daily_deals_at_midnight()
    {
        game.OpenFromMenu<ShopPanelView>(GUIPanelIdentifier.Shop);
        var before = Deals();
        game.Click(game.FindOnShelf(before.First()).CellButton);
        var purchase = game.AwaitWindow<ShopPurchaseWindow>();
        // Jumps to one second past the server's next midnight: at 22:30:00 that is 1:30:01 ahead.
        game.SkipTime(game.ServerTime.Date.AddDays(1) - game.ServerTime.DateTime + TimeSpan.FromSeconds(1));
        game.Until(() => !Deals().SequenceEqual(before) && !purchase.IsShown());

        Assert.Equal(game.Get<IShopItemsSource>().DailyDeals.Order(), Deals());
        Assert.Empty(game.Problems);

        // ToArray takes the ids at the time of the call. A lazy query would read the shop again on
        // each comparison, and the deals from before midnight would be lost. Distinct merges cells
        // that show the same offer, and the order makes the lists comparable.
        IEnumerable<int> Deals() => game.Host.Scenes.Find<ShopPanelView>()!.Object.GetComponentsInChildren<ShopPanelCellView>()
            .Where(cell => cell.Item.IsDailyOffer).Select(cell => cell.Item.Id).Distinct().Order().ToArray();
    }

    [Fact]
    public void Only_one_purchase_runs_and_a_pending_one_cannot_be_repeated()
    {
        game.Buy(FiftyDiamonds);
        // Repeating the offer that is already running leaves no signal, whereas the different
        // offer after it is reported as FailedToComplete. That is why the expected list starts
        // with the potions.
        game.Buy(FiftyDiamonds);
        game.Buy(ThreePotions);
        game.AnswerStore(PretendStoreAnswer.LeavePending);
        game.Click(game.AwaitWindow<TransactionInfoWindow>().BackButton!);
        // The result window is closed by now, so this attempt fails because the first purchase is
        // still pending.
        game.Buy(FiftyDiamonds);

        Assert.Equal([new(ThreePotions, FailedToComplete), new(FiftyDiamonds, Pending), new(FiftyDiamonds, FailedToComplete)], completed);
        game.AssertInputIsFree();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Late_response_continues_or_ends_a_pending_purchase(bool isDelivered)
    {
        const string product = "morvane.diamonds_handful";
        game.Buy(FiftyDiamonds);
        game.AnswerStore(PretendStoreAnswer.LeavePending);
        game.Click(game.AwaitWindow<TransactionInfoWindow>().BackButton!);
        game.Frames(30);

        // Calls the listener directly, as the store would when its answer comes long after the
        // dialog was closed.
        IStoreListener store = game.Get<InAppPurchasingSystem>();
        if (isDelivered)
            store.ProcessPurchase(new(product, "a receipt that only the server can refuse"));
        else
            store.OnPurchaseFailed(product, PurchaseFailureReason.PaymentDeclined);

        // A delivered receipt goes on to be refused, which shows a failure window; a failure
        // reported by the store ends the purchase without any window. Both complete with
        // FailAcceptedByUser and leave nothing in the backup to restore.
        Assert.Equal(isDelivered ? "failure" : "", game.FinishPurchases());
        Assert.Equal([new(FiftyDiamonds, Pending), new(FiftyDiamonds, FailAcceptedByUser)], completed);
        Assert.Empty(game.Get<TransactionBackup>().Load());
    }

    [Fact]
    public void Return_pays_in_the_store_once_there_was_time_to_read_the_price()
    {
        game.Signals.Fire(new ShowWindow(new ShopPurchaseWindowData(game.Offer(FiftyDiamonds))));
        game.AwaitWindow<ShopPurchaseWindow>();
        game.Frames(40);
        game.Press(Key.Return);
        game.Until(() => game.Store.IsOpen);
        // Pressed as soon as the dialog opens, so it must not pay; the same key works after
        // another 90 frames.
        game.Press(Key.Return);
        Assert.True(game.Store.IsOpen);

        game.Frames(90);
        game.Press(Key.Return);
        Assert.False(game.Store.IsOpen);
        // The text has no "dialog", because the key has already answered the store before
        // FinishPurchases looks.
        Assert.Equal("success", game.FinishPurchases());
    }

    [Fact]
    public void A_result_window_that_never_opens_still_ends_the_purchase()
    {
        game.Signals.Fire(new ShowWindow(new ShopPurchaseWindowData(game.Offer(FiftyDiamonds))));
        game.Click(game.AwaitWindow<ShopPurchaseWindow>().PurchaseButton);
        game.Until(() => game.Store.IsOpen);
        game.Store.Buttons[PretendStoreAnswer.Decline].Press();
        // Fired without a frame in between, so the result window has no chance to open. The
        // completed signal is then expected at once, without waiting.
        game.Signals.Fire(new CloseAllWindows());

        Assert.Equal([new(FiftyDiamonds, FailAcceptedByUser)], completed);
        game.AssertInputIsFree();
    }

    [Fact]
    public void Missing_currencies_are_offered_and_the_purchase_continues()
    {
        const int dearPack = 10;
        var gold = game.Gold;
        bool? result = null;
        var payments = new List<AudioEventTag>();
        game.Signals.Subscribe<PlayAudioFromTagSignal>(sound => payments.Add(sound.AudioEventTag));
        game.Signals.Fire(new ShowWindow(
            new ShopPurchaseWindowData(game.Offer(dearPack), success => result = success) { FastForwardPurchaseIfNeedToBuyCurrency = true }));
        game.Click(game.AwaitWindow<ShopPurchaseWindow>().PurchaseButton);

        var offered = Offering(FiveHundredGold);
        // The player may have pressed the key of the purchase twice.
        game.Press(Key.Return);
        game.Frames(30);
        Assert.True(offered.IsShown());
        // Only now, because the inventory may still be synchronized after the start.
        game.Get<Player.IPlayerInventory>().RemoveItem(Protocol.ItemTypeIds.Currencies, 3, game.Diamonds);
        game.Click(offered.PurchaseButton);
        game.Click(Offering(FiftyDiamonds).PurchaseButton);
        Assert.Equal("dialog success", game.FinishPurchases());
        game.Click(Offering(FiveHundredGold).PurchaseButton);
        game.Until(() => result is not null);

        // The player gains 500 gold and pays 450 for the pack, so 50 more remain than at the
        // start.
        Assert.Equal((true, gold + 500 - 450), (result, game.Gold));
        // Keeps only the two payment sounds, whose order proves that the diamonds were spent
        // before the gold.
        payments.RemoveAll(sound => sound is not (AudioEventTag.CoinsPay or AudioEventTag.GlobalDiamondPay));
        Assert.Equal([AudioEventTag.GlobalDiamondPay, AudioEventTag.CoinsPay], payments);
        game.Until(() => game.Host.Scenes.Find<WindowsManager>()!.GetWindowsQueueCount() == 0);
        Assert.Empty(game.Problems);

        // Several offer windows can exist at once, so this searches for the shown one that
        // recommends the given item; AwaitWindow could return another.
        CurrencyOfferWindow Offering(int offer)
        {
            CurrencyOfferWindow? window = null;
            game.Until(() => (window = game.Host.Scenes.Find<WindowsManager>()!.Object.GetComponentsInChildren<CurrencyOfferWindow>()
                .Find(one => one.IsShown() && one.RecommendedCurrencyItem?.Id == offer)) is not null && game.IsListening);
            game.Frames(30);
            return window!;
        }
    }

    [Fact]
    public void Missing_diamonds_are_only_reported_once_none_are_for_sale()
    {
        const int dearPack = 12;
        // Buys the diamond offer first, since it cannot be bought twice and so is no longer there
        // to recommend when the diamonds run out.
        game.Buy(FiftyDiamonds);
        Assert.Equal("dialog success", game.FinishPurchases());
        game.Get<Player.IPlayerInventory>().RemoveItem(Protocol.ItemTypeIds.Currencies, 3, game.Diamonds);

        game.Signals.Fire(new ShowWindow(new ShopPurchaseWindowData(game.Offer(dearPack))));
        var buy = game.AwaitWindow<ShopPurchaseWindow>().PurchaseButton;
        game.Click(buy);
        // The second click of a double click reports nothing again.
        game.Host.Input.PressPointer(WholeGame.MiddleOf(buy));
        game.Frames(1);
        game.Host.Input.ReleasePointer(WholeGame.MiddleOf(buy));
        var answer = game.AwaitWindow<CurrencyOfferWindow>();
        Assert.False(answer.PurchaseButton.Object.ActiveInHierarchy);
        Assert.NotEmpty(answer.SoldOutLabel.Text);
        // Return closes the answer and leads back to the purchase window, which Escape then
        // closes.
        game.Press(Key.Return);
        game.AwaitWindow<ShopPurchaseWindow>();
        game.Press(Key.Escape);

        game.Until(() => game.Host.Scenes.Find<WindowsManager>()!.GetWindowsQueueCount() == 0);
        game.AssertInputIsFree();
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Recommended_preparation_is_bought_for_the_displayed_price()
    {
        var gold = game.Gold;
        var potions = game.Potions;
        var isBought = false;
        var potion = game.Get<IShopItemDataSource>().GetItemInfo(Protocol.ItemTypeIds.Potions, 2001)!;
        game.Signals.Fire(new ShowWindow(new RecommendedPreparationWindowData([potion, potion], [], [2001, 2001], 0, () => isBought = true)));
        var window = game.AwaitWindow<RecommendedPreparationWindow>();

        game.Click(window.PurchaseButton);
        // Waits for both the callback and the changed balance, since the price is computed from
        // the gold below.
        game.Until(() => isBought && game.Gold != gold);

        Assert.Equal(potions + 2, game.Potions);
        // The space ends the number: with 15 gold paid, a label of "150 " would otherwise match.
        Assert.StartsWith($"{gold - game.Gold} ", window.PurchaseButtonLabel.Text);
    }

    [Fact]
    public void New_day_changes_the_deals_and_displayed_prices_match_the_server()
    {
        var shop = game.Get<IShopItemsSource>();
        var yesterday = shop.DailyDeals;
        game.Server.ClockOffset += TimeSpan.FromDays(1);
        game.Until(() => !shop.DailyDeals.SequenceEqual(yesterday) && game.IsListening);
        // Takes the cheapest deal by its undiscounted price, to keep it affordable with the gold
        // at hand.
        var deal = shop.ShopItems.Where(offer => offer.IsDailyOffer).MinBy(offer => offer.Price!.Value)!;
        var gold = game.Gold;

        game.Get<ITransactionHandler>().StartTransaction(new Transaction(deal));
        game.FinishPurchases();

        Assert.True(deal.IsDiscounted);
        // The cast throws if the deal costs real money. The price computed by the client must
        // equal the gold that was really taken.
        Assert.Equal(gold - ((InGameCurrencyPrice)deal.Price!).WithDiscount(deal.Discount), game.Gold);
    }
}
