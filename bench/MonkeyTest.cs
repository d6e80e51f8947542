using System.Diagnostics;
using MorvaneWorld.Player;
using MorvaneWorld.Tests.Play;

namespace MorvaneWorld.Bench;

/// <summary>Plays randomly for a long time, and prints each error once.</summary>
internal static class MonkeyTest
{
    /// <param name="experience">Given to the player at the start, together with the rewards of all levels reached by it.</param>
    public static void Run(TimeSpan duration, int seed, int experience = 0)
    {
        using var game = new WholeGame(isDeveloper: experience > 0);
        game.Play();
        if (experience > 0)
            Advance(game, experience);
        var player = new MonkeyTester(game, seed);
        var start = Stopwatch.GetTimestamp();
        var rounds = 0;
        var printed = 0;
        for (; Stopwatch.GetElapsedTime(start) < duration; rounds++)
        {
            player.PlayRound(actions: 120);
            foreach (var fault in player.Faults.Skip(printed))
                Console.WriteLine($"Round {rounds}: {fault}");
            printed = player.Faults.Count;
        }

        Console.WriteLine($"Seed {seed}: {rounds} rounds, {printed} faults. Visited {string.Join(", ", player.Visited)}.");
        Environment.ExitCode = printed == 0 ? 0 : 1;
    }

    private static void Advance(WholeGame game, int experience)
    {
        game.Get<PlayerCommands>().AddXp(experience);
        var progression = game.Get<ICharacterProgression>();
        game.Until(() => progression.GetLevel() > 1);
        for (var level = 2; level <= progression.GetLevel(); level++)
        {
            game.Get<PlayerCommands>().ClaimLevel(level);
            game.Frames(60);
        }

        Console.WriteLine(game.Get<PlayerCommands>().Player());
    }
}
