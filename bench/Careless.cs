/*
 * Runs rounds of 120 actions until the duration is over, prints new faults after each round, and
 * reports through the exit code whether there were some.
 */
using System.Diagnostics;
using MorvaneWorld.Tests.Play;

namespace MorvaneWorld.Bench;

/// <summary>Plays randomly for a long time, and prints each error once.</summary>
internal static class Careless
{
    public static void Run(TimeSpan duration, int seed)
    {
        using var game = new WholeGame();
        game.Play();
        var player = new CarelessPlayer(game, seed);
        var (start, rounds, printed) = (Stopwatch.GetTimestamp(), 0, 0);
        // The time is checked only between rounds, so a round that has begun is finished.
        for (; Stopwatch.GetElapsedTime(start) < duration; rounds++)
        {
            player.PlayRound(actions: 120);
            // With 3 faults printed and 5 collected, this prints the last 2.
            foreach (var fault in player.Faults.Skip(printed))
                Console.WriteLine($"Round {rounds}: {fault}");
            printed = player.Faults.Count;
        }

        Console.WriteLine($"Seed {seed}: {rounds} rounds, {printed} faults. Visited {string.Join(", ", player.Visited)}.");
        Environment.ExitCode = printed == 0 ? 0 : 1;
    }
}
