/*
 * Lets MonkeyTester play three rounds with a fixed seed, and fails with its faults or if it
 * visited fewer than two kinds of screen.
 */
namespace MorvaneWorld.Tests.Play;

public class MonkeyTests
{
    [Fact]
    public void Random_input_causes_no_errors_or_losses_and_can_return_to_the_map()
    {
        using var game = new WholeGame();
        game.Play();
        var player = new MonkeyTester(game, seed: 1);

        for (var round = 0; round < 3; round++)
            player.PlayRound(actions: 80);

        Assert.True(player.Faults.Count == 0, string.Join('\n', player.Faults));
        Assert.True(player.Visited.Count > 1);
    }
}
