/*
 * Throws a bomb in a prepared fight through its on-screen button and checks that the bag holds
 * exactly one bomb less, first during the fight and again after the game restarts with the fight
 * unfinished.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Player;

namespace MorvaneWorld.Tests.Play;

public sealed class BombBagTests() : GraphGame(isDeveloper: true)
{
    [Fact]
    public void Thrown_bomb_is_used_even_if_the_game_is_closed_during_the_fight()
    {
        Run("Fight(ditch_hound)");
        var fight = Game.StartPreparedFight();
        var bomb = fight.Player.BombModule!.BombController.Bomb;
        var before = Owned();
        var button = Game.Host.Scenes.Find<BombButton>()!;
        Game.Until(() => button.Canvas!.Enabled && button.Button.Interactable);
        Game.Click(button.Button);
        // The second click follows with no wait in between, so a double click must cost one bomb,
        // not two.
        Game.Click(button.Button);
        Game.Until(() => fight.Enemy.HealthModule.GetHealthPercentage() < 1 && fight.Player.BombModule.BombController.IsIdling);
        Assert.Equal(before - 1, Owned());

        Game.StartAgain();
        Game.Play();
        Assert.Equal(before - 1, Owned());

        int Owned() => Game.Get<IPlayerInventory>().GetItemAmount(bomb.GetItemType(), bomb.Id);
    }
}
