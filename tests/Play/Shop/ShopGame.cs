/*
 * Extends WholeGame with shop actions and balances for the tests. Nothing is stored here: each
 * member asks the running game again, so values are current at every call. Buy only starts a
 * transaction and returns, and FinishPurchases then drives the store and the result windows until
 * none is running.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Play.Shop;

/// <summary>Player actions in the shop, and the player's possessions.</summary>
internal static class ShopGame
{
    /// <summary>
    /// Ids of offers, not amounts: the offer with id 2 brings 50 diamonds.
    /// </summary>
    public const int FiftyDiamonds = 2, FiveHundredGold = 6, ThreePotions = 17, StarterPack = 1;

    extension(WholeGame game)
    {
        public int Diamonds => game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.Currencies, (int)CurrencyType.HardCurrency);

        public int Gold => game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.Currencies, (int)CurrencyType.SoftCurrency);

        public int Potions => game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.Potions, 2001);

        public PretendStoreDialog Store => game.Get<PretendStoreDialog>();

        public bool IsBuying => game.Get<TransactionModule>().IsBusy;

        public ShopItem Offer(int id) => game.Get<Storage<ShopItem>>().Get(id);

        // Skips the shop's windows and does not wait for the outcome.
        public void Buy(int offer) => game.Get<ITransactionHandler>().StartTransaction(new Transaction(game.Offer(offer)));

        public void AnswerStore(PretendStoreAnswer answer)
        {
            game.Until(() => game.Store.IsOpen);
            game.Frames(2);
            game.Click(game.Store.Buttons[answer]);
        }

        /// <summary>Opens the tab of an offer, and scrolls until it is visible.</summary>
        public ShopPanelCellView FindOnShelf(int offer)
        {
            var shop = game.Host.Scenes.Find<ShopPanelView>()!;
            // Single throws if the offer is in no tab or in several. The index is then used for
            // the toggles, which must have the same order as the tabs.
            var tab = shop.Tabs.Index().Single(one => one.Item.Object.GetComponentsInChildren<ShopPanelCellView>().Exists(cell => cell.Item.Id == offer)).Index;
            game.Click(shop.ContentToMove.Object.GetComponentsInChildren<Toggle>()[tab]);
            game.Frames(60);
            var found = shop.Tabs[tab].Object.GetComponentsInChildren<ShopPanelCellView>().Find(cell => cell.Item.Id == offer)!;
            var screen = game.Host.Screen.Size;
            var hits = new List<RectTransform>();
            // The condition also acts: each failed check scrolls one step and runs 20 frames
            // before the next. Being on screen is not enough; the first hit at the button's middle
            // must belong to this cell, or a click would land on something else.
            game.Until(() =>
            {
                var area = found.CellButton.Rect.ScreenRect;
                game.Host.Ui.HitTest(new(area.X + area.Width / 2, area.Y + area.Height / 2), hits);
                if (hits.Count > 0 && hits[0].Object.GetComponentInParents<ShopPanelCellView>() == found)
                    return true;
                game.Host.Input.MovePointer(screen * new Vector2(0.5f, 0.7f));
                game.Host.Input.TurnWheel(-1);
                game.Frames(20);
                return false;
            });
            return found;
        }

        public T AwaitWindow<T>()
            where T : Component, IWindow
        {
            game.Until(() => game.Host.Scenes.Find<T>()?.IsShown() == true && game.IsListening);
            game.Frames(30);
            return game.Host.Scenes.Find<T>()!;
        }

        /// <summary>Accepts the store's dialog and closes every result until no purchase runs.</summary>
        /// <returns>The dialogs that were shown: "dialog", and "success" or "failure" per result window.</returns>
        public string FinishPurchases()
        {
            var seen = new List<string>();
            // While the game is still starting, a restored purchase may not be running yet, and
            // the loop below would end too early with an empty text.
            game.Until(() => game.Boot.IsPlaying);
            game.Until(() =>
            {
                if (game.Store.IsOpen)
                {
                    seen.Add("dialog");
                    game.Store.Buttons[PretendStoreAnswer.Accept].Press();
                }
                else if (game.Host.Scenes.Find<TransactionInfoWindow>() is { } result && result.IsShown() && !result.IsClosing())
                {
                    seen.Add(result.Data!.Purchasable is null ? "failure" : "success");
                    result.Close();
                }

                return !game.IsBuying;
            });
            // Accepting the dialog and closing one good result gives "dialog success"; a purchase
            // that shows nothing gives an empty text.
            return string.Join(' ', seen);
        }

        public void AssertInputIsFree() => game.Until(() => game.IsListening && game.Get<GuiModule>().CanProcessBack);
    }
}
