/*
 * Kills the game in the middle of a purchase and checks what the player owns after a restart.
 * RunUntil copies the game's files at a chosen log line and stops the client, Apply may damage
 * that copy, and StartAgainFrom boots the game from it. FinishPurchases then closes whatever the
 * restarted game shows and reports it as text. Balances are read before the purchase, so the
 * asserts compare differences and not absolute amounts.
 */
using System.Text;
using MorvaneWorld.Analytics;
using MorvaneWorld.Shop;
using static MorvaneWorld.Shop.PretendStoreAnswer;

namespace MorvaneWorld.Tests.Play.Shop;

/// <summary>If the game is killed at any time, the player receives the items exactly once or keeps the money.</summary>
public sealed class KillTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class per test case, so no case sees another's
    /// purchases; a restart within a case keeps this object.
    /// </summary>
    private readonly WholeGame game = new(isDeveloper: true);

    public enum Damage
    {
        None,
        BackupLost,
        BackupGarbled,
        ReceiptForged,
    }

    public void Dispose() => game.Dispose();

    /// <param name="killAt">Part of the log line at which the files are frozen.</param>
    /// <param name="shownAfterRestart">See <c>FinishPurchases</c>.</param>
    [Theory]
    [InlineData("Initiating InApp purchase", null, Damage.None, "dialog success", 50)]
    [InlineData("successfully processed by client", Accept, Damage.None, "success", 50)]
    [InlineData("successfully processed by client", Accept, Damage.BackupGarbled, "success", 50)]
    [InlineData("successfully processed by client", Accept, Damage.ReceiptForged, "failure", 0)]
    [InlineData("Receipt successfully validated", Accept, Damage.None, "success", 50)]
    [InlineData("changed to: ProcessedByServer", Accept, Damage.None, "success", 50)]
    [InlineData("changed to: ProcessedByServer", Accept, Damage.BackupLost, "", 50)]
    [InlineData("Finalizing pending purchase completed", Accept, Damage.None, "success", 50)]
    [InlineData("changed to: Pending", LeavePending, Damage.None, "success", 50)]
    [InlineData("changed to: Pending", DoNotAnswer, Damage.None, "success", 50)]
    [InlineData("changed to: FailedToComplete", Decline, Damage.None, "failure", 0)]
    public void A_store_purchase_survives(string killAt, PretendStoreAnswer? answer, Damage damage, string shownAfterRestart, int diamonds)
    {
        game.Play();
        var before = game.Diamonds;
        var files = RunUntil(killAt, () =>
        {
            game.Buy(ShopGame.FiftyDiamonds);
            // Without an answer the kill comes before the player decides, so the dialog is first
            // answered after the restart and the expected text begins with "dialog".
            if (answer is not { } given)
                return;
            game.Until(() => game.Store.IsOpen);
            game.Store.Buttons[given].Press();
        });
        Apply(damage, files);

        game.StartAgainFrom(files);
        // Tuple elements are evaluated from left to right, so the purchase is finished before the
        // diamonds are read.
        Assert.Equal((shownAfterRestart, before + diamonds), (game.FinishPurchases(), game.Diamonds));
        game.AssertInputIsFree();

        // Only a purchase that has failed can be repeated, and neither the backup nor the store must block the next one.
        game.Buy(ShopGame.FiftyDiamonds);
        // Both outcomes end at the same balance: after a success the repetition fails and adds
        // nothing to the 50, and after a failure (0) it goes through and adds 50.
        Assert.Equal((diamonds > 0 ? "failure" : "dialog success", before + 50), (game.FinishPurchases(), game.Diamonds));
        game.Buy(ShopGame.StarterPack);
        Assert.Equal("dialog success", game.FinishPurchases());
    }

    [Theory]
    [InlineData("changed to: Initialized")]
    [InlineData("Purchase accepted by server")]
    [InlineData("changed to: SuccessAcceptedByUser")]
    public void A_purchase_for_gold_survives(string killAt)
    {
        game.Play();
        var gold = game.Gold;
        var potions = game.Potions;

        game.StartAgainFrom(RunUntil(killAt, () => game.Buy(ShopGame.ThreePotions)));

        // Gold purchases open neither the store nor a result window, hence the empty text.
        Assert.Equal(("", gold - 150, potions + 3), (game.FinishPurchases(), game.Gold, game.Potions));
        game.AssertInputIsFree();
    }

    [Fact]
    public void A_purchase_for_gold_survives_a_server_that_is_away()
    {
        game.Play();
        var gold = game.Gold;
        var potions = game.Potions;
        game.WithoutServer(() =>
        {
            game.Buy(ShopGame.ThreePotions);
            game.Frames(60);
        });

        Assert.Equal(("", gold - 150, potions + 3), (game.FinishPurchases(), game.Gold, game.Potions));
        game.AssertInputIsFree();
    }

    [Fact]
    public void Escape_closes_the_reminder_that_covers_a_restored_purchase_and_then_its_result()
    {
        game.Play();
        game.StartAgainFrom(RunUntil("changed to: FailedToComplete", () =>
        {
            game.Buy(ShopGame.FiftyDiamonds);
            game.Until(() => game.Store.IsOpen);
            game.Store.Buttons[Decline].Press();
        }));
        // Two queued windows are the reminder and the result below it; closing them sooner would
        // miss the overlap that is tested.
        game.Until(() => game.Boot.IsPlaying && game.IsBuying && game.Host.Scenes.Find<WindowsManager>()!.GetWindowsQueueCount() == 2);

        game.CloseWindows();

        game.Until(() => !game.IsBuying);
        game.AssertInputIsFree();
    }

    private static void Apply(Damage damage, Dictionary<string, byte[]> files)
    {
        // Single throws unless the snapshot holds exactly one backup, so even the cases without
        // damage prove that it was written.
        var backup = files.Keys.Single(path => path.EndsWith("transaction_backup.dat"));
        if (damage == Damage.BackupLost)
            files.Remove(backup);
        if (damage == Damage.BackupGarbled)
            files[backup] = files[backup][..20];
        if (damage != Damage.ReceiptForged)
            return;
        var ledger = files.Keys.Single(path => Path.GetFileName(path).StartsWith("pretend_store") && path.EndsWith(".json"));
        // Changes only the case of one letter, so the ledger stays readable JSON but its receipts
        // no longer have the expected key.
        files[ledger] = Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(files[ledger]).Replace("orderId", "orderID"));
    }

    private Dictionary<string, byte[]> RunUntil(string logLine, Action purchase)
    {
        Dictionary<string, byte[]>? files = null;
        // Subscribed before the purchase starts, because the line may be logged while the purchase
        // callback is still running. Only the first match counts; a later one would replace the
        // snapshot with newer files.
        game.Signals.Subscribe<LogSignal>(line =>
        {
            if (files is not null || !line.Value.Contains(logLine))
                return;
            files = game.SnapshotFiles();

            // The rest of this frame still runs, and must not reach the server.
            ((ClientWorker)game.Get<IClientWorker>()).Stop();
        });
        purchase();
        game.Until(() => files is not null);
        return files!;
    }
}
