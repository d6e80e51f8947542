using MorvaneWorld.Tests.Play;

namespace MorvaneWorld.Bench;

/// <summary>Repeats a fight and opens all screens. The numbers of objects and subscriptions and the memory usage must not grow.</summary>
internal static class Leaks
{
    public static void Run(int fights)
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        var run = new LongRun(game);
        var screens = 0;
        for (var fight = 1; fight <= fights; fight++)
        {
            screens += run.OpenEverything();
            run.Fight();
            if (fight % 5 != 0)
                continue;
            var left = run.Measure();
            Console.WriteLine(
                $"{fight,4} fights, {screens,5} screens: {left.Objects} objects, {left.Subscriptions} subscriptions, {left.ManagedBytes / 1e6:0.0} MB");
        }
    }
}
