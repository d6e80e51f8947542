/*
 * Follows rewards through the windows that show them: a brewed item, a new level, the nests, a
 * recommended bundle and its purchase. It is one chain in which each click leads to the next
 * window, so every step waits until its window is shown before it goes on.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Play;

public sealed class RewardTests
{
    private const int Kettle = 1;
    private const int SecondWindRecipe = 1;

    [Fact]
    public void Brewed_items_and_level_rewards_are_shown()
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        game.Until(() => !game.Get<GuiModule>().IsWindowManagerBusy());
        var commands = game.Get<CommandRunner>();
        var station = game.Get<IPlayerInventory>().Brewers.Get(Kettle);
        commands.Run($"Brew({Kettle},{SecondWindRecipe})");
        // The brew must have begun before time is skipped, otherwise the skipped minute would not
        // count for it.
        game.Until(() => station.IsCrafting);
        game.SkipTime(TimeSpan.FromSeconds(61));
        game.Until(() => station.ReadyToClaim);
        commands.Run($"ClaimBrew({Kettle})");

        // A view that is still missing does not match the pattern, so the wait goes on instead of
        // failing on null.
        game.Until(() => game.Host.Scenes.Find<PackClaimView>() is { ItemName.Text: "Second Wind" });
        game.Frames(120);
        game.Click(game.Host.Scenes.Find<PackClaimView>()!.ContinueButton);
        game.Until(() => game.Host.Scenes.Find<PackClaimView>() is null);

        commands.Run("AddXp(850)");
        // Requires the text as well as the window, so one that shows another level does not end
        // the wait.
        game.Until(() => game.Host.Scenes.Find<LevelUpWindow>() is { LevelText.Text: "3" } window && window.IsShown());
        game.Frames(60);
        var levelUp = game.Host.Scenes.Find<LevelUpWindow>()!;
        Assert.NotEmpty(levelUp.ItemsRoot.Object.GetComponentsInChildren<RewardItemSlot>());
        game.Click(levelUp.BackButton!);
        // This level unlocks nests.
        game.Until(() => game.Host.Scenes.Find<NestAvailableWindow>() is { } window && window.IsShown());
        game.Frames(40);
        game.Click(game.Host.Scenes.Find<NestAvailableWindow>()!.BackButton!);
        game.Until(() => game.Host.Scenes.Find<RecommendBundleWindow>() is { } window && window.IsShown());
        game.Frames(30);
        game.Click(game.Host.Scenes.Find<RecommendBundleWindow>()!.BundleButton);
        game.Until(() => game.Host.Scenes.Find<ShopPurchaseWindow>() is { } purchase && purchase.IsShown());
        game.Frames(60);
        // The path waits for the end of the purchase.
        Assert.Equal(GUIPanelIdentifier.Map, game.Get<GuiModule>().GetCurrentPanel());
        game.Click(game.Host.Scenes.Find<ShopPurchaseWindow>()!.BackButton!);
        game.Until(() => game.Get<GuiModule>().GetCurrentPanel() == GUIPanelIdentifier.Character);
        // This warning is the only problem that is tolerated; an empty list passes too.
        Assert.All(game.Problems, problem => Assert.StartsWith("Warning: There is no window yet", problem, StringComparison.Ordinal));
    }
}
