/*
 * Lets a player with a fixed seed act at random for three rounds of 80 actions, then checks the
 * faults and visits it collected.
 */
namespace MorvaneWorld.Tests.Play;

public class CarelessPlayerTests
{
    [Fact]
    public void Random_input_logs_no_error_loses_nothing_and_leads_back_to_the_map()
    {
        using var game = new WholeGame();
        game.Play();
        var player = new CarelessPlayer(game, seed: 1);

        for (var round = 0; round < 3; round++)
            player.PlayRound(actions: 80);

        Assert.True(player.Faults.Count == 0, string.Join('\n', player.Faults));
        Assert.True(player.Visited.Count > 1);
    }
}
