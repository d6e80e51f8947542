/*
 * Brews, uses items, gains levels and pays through commands and direct requests, then checks that
 * the player's state is the same after a restart. Describe puts the state into one text, so a
 * single comparison covers everything it prints. Responses arrive later than the calls return, so
 * a step waits with Until for its effect, or with Settle where no effect is expected.
 */
using System.Text.RegularExpressions;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Play;

public sealed class PlayerTests
{
    /// <summary>
    /// Kettle is the id of a station, SecondWindRecipe that of a recipe, and SecondWind that of the
    /// potion it yields. The first two are both 1 but belong to different lists, so they must not
    /// be swapped or merged.
    /// </summary>
    private const int Kettle = 1;
    private const int SecondWindRecipe = 1;
    private const int SecondWind = 2001;

    [Fact]
    public void Brewed_items_and_progress_are_stored()
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        var inventory = game.Get<IPlayerInventory>();
        Assert.Equal((1, 250, 20), (game.Get<IPlayerData>().GetLevel(), Money(game, CurrencyType.SoftCurrency), Money(game, CurrencyType.HardCurrency)));
        Assert.Equal((250, 2, MorvaneRankType.Novice), (inventory.InventorySize, Potions(game), Rank(game)));
        Assert.NotNull(inventory.EquippedSword);
        Assert.NotNull(inventory.EquippedArmor);

        var commands = game.Get<CommandRunner>();
        commands.Run($"Brew({Kettle},{SecondWindRecipe})");
        game.Until(() => Station(game).IsCrafting);
        Assert.False(Station(game).ReadyToClaim);
        // The recipe is finished within these 61 seconds, so the test need not play through them.
        game.SkipTime(TimeSpan.FromSeconds(61));
        game.Until(() => Station(game).ReadyToClaim);
        commands.Run($"ClaimBrew({Kettle})");
        game.Until(() => !Station(game).IsCrafting);
        // The 2 potions from the start and the brewed one make 3.
        Assert.Equal((3, 19), (Potions(game), Station(game).BrewerData.CurrentDurability));

        commands.Run($"UseItem({(int)ItemTypeIds.Potions},{SecondWind})");
        game.Until(() => Signs(game) == 1);

        var windows = new List<IWindowContent>();
        // Subscribed before the experience is added, so that the signal for the level window
        // cannot be missed.
        game.Signals.Subscribe<ShowWindow>(signal => windows.AddRange(signal.MultiContent));
        var health = game.Get<IPlayerStats>().GetStat(PlayerStatType.Health)!.BaseValue;
        commands.Run("AddXp(850)");
        game.Until(() => game.Get<IPlayerData>().GetLevel() == 3);
        game.Until(() => windows.Count > 0);
        // 850 points lead from level 1 to level 3 at once. Single demands one window for both
        // steps, and it must name the level reached.
        Assert.Equal(3, windows.OfType<LevelUpWindowData>().Single().Level);
        var before = Describe(game);
        Assert.NotEqual(health, game.Get<IPlayerStats>().GetStat(PlayerStatType.Health)!.BaseValue);

        game.StartAllAgain();
        game.Play();
        Assert.Equal(before, Describe(game));
        game.Until(() => Signs(game) == 1);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Refused_requests_change_nothing_and_double_clicks_pay_once()
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        var commands = game.Get<CommandRunner>();
        commands.Run($"Brew({Kettle},{SecondWindRecipe})");
        game.Until(() => Station(game).IsCrafting);

        // Taken while the kettle is brewing, so the text contains a remaining time that goes on
        // falling. It is masked on both sides of the comparison.
        var before = WithoutClock(Describe(game));
        // This claim comes too early, as the brew is still running. Neither it nor the four
        // requests after it may leave a trace in the player's state.
        commands.Run($"ClaimBrew({Kettle})");
        commands.Run("BuyStation(2)");
        commands.Run("ClaimLevel(30)");
        game.Get<IClientWorker>().Send(new EquipSwordRequest(8));
        game.Get<IClientWorker>().Send(new UseItemRequest((int)ItemTypeIds.Potions, 2008));
        // A refusal has no effect to wait for, so a later request marks the moment at which all
        // five have been answered.
        Settle(game);
        Assert.Equal(before, WithoutClock(Describe(game)));

        // The price depends on the remaining minutes. In the middle of the last minute, small clock differences do not matter.
        game.Frames(15 * 60);
        // Sent twice without a frame in between, like the claim and the repair below, so the
        // second request leaves before the first is answered.
        commands.Run($"FinishBrew({Kettle})");
        commands.Run($"FinishBrew({Kettle})");
        game.Until(() => Station(game) is { ReadyToClaim: true, IsWaitingForResponse: false });
        commands.Run($"ClaimBrew({Kettle})");
        commands.Run($"ClaimBrew({Kettle})");
        game.Until(() => !Station(game).IsCrafting);
        commands.Run($"RepairStation({Kettle})");
        commands.Run($"RepairStation({Kettle})");
        Settle(game);
        // Starting from 250, 20 and 2, the whole sequence costs 100 soft and 1 hard currency and
        // adds one potion. A second payment or a second claim would show in these numbers.
        Assert.Equal((150, 19, 3), (Money(game, CurrencyType.SoftCurrency), Money(game, CurrencyType.HardCurrency), Potions(game)));

        // The brew has been claimed, so this text is compared without masking any seconds.
        before = Describe(game);
        game.StartAgain();
        game.Play();
        Assert.Equal(before, Describe(game));
    }

    /// <summary>
    /// Turns "41 seconds" and "38 seconds" alike into "some seconds", so that two descriptions
    /// differ only in what the requests changed.
    /// </summary>
    private static string WithoutClock(string text) => Regex.Replace(text, "[0-9]+ seconds", "some seconds");

    /// <summary>Waits for a response. The server answers in order, so all earlier responses have arrived too.</summary>
    private static void Settle(WholeGame game)
    {
        var hasCome = false;
        // The subscription has to exist before the request is sent, and it ends with the method.
        // The request only reads recipes, so waiting does not alter the state under test.
        using var subscription = game.Signals.Subscribe<MethodMessage<GetKnownRecipesResponse>>(_ => hasCome = true);
        game.Get<IClientWorker>().Send(new GetKnownRecipesRequest());
        game.Until(() => hasCome);
    }

    private static int Potions(WholeGame game) => game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.Potions, SecondWind);

    /// <summary>The number of modifier icons on the map.</summary>
    private static int Signs(WholeGame game) =>
        game.Host.Scenes.AllObjects().Count(shown => shown.GetComponent<PlayerModifierGUISlot>() is not null);

    private static MorvaneRankType? Rank(WholeGame game) => game.Get<IWorldProgress>().CurrentMorvaneRank?.Type;

    private static BrewerInstance Station(WholeGame game) => game.Get<IPlayerInventory>().Brewers.Get(Kettle);

    /// <summary>
    /// The wallet is asked with a Currency object, which the storage finds by the number of the
    /// enum value.
    /// </summary>
    private static int Money(WholeGame game, CurrencyType currency) =>
        game.Get<IPlayerWallet>().GetCurrencyAmount(game.Get<IIntStorage<Currency>>().Get((int)currency));

    /// <summary>Describes the player's state and statistics.</summary>
    private static string Describe(WholeGame game) =>
        game.Get<CommandRunner>().Run("Player") + "\n" + string.Join(
            ", ", Enum.GetValues<PlayerStatType>().Select(type => $"{type} {game.Get<IPlayerStats>().GetStat(type)?.BaseValue}"));
}
