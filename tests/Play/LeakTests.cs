namespace MorvaneWorld.Tests.Play;

/// <summary>Not run in parallel, because it measures the memory of the whole process.</summary>
[Collection(nameof(LeakTests))]
[CollectionDefinition(nameof(LeakTests), DisableParallelization = true)]
public class LeakTests
{
    /// <summary>For a longer run use "bench -- leaks".</summary>
    [Fact]
    public void Fights_windows_and_panels_leak_nothing()
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        var run = new LongRun(game);
        Rounds(3);
        var before = run.Measure();
        Rounds(5);
        var after = run.Measure();

        // Tolerance for birds, people and pools, whose number varies. A leaked window or fight has many more objects.
        Assert.InRange(after.Objects, 0, before.Objects + 100);
        Assert.InRange(after.Subscriptions, 0, before.Subscriptions + 4);
        Assert.InRange(after.ManagedBytes, 0, before.ManagedBytes + 3_000_000);

        void Rounds(int count)
        {
            for (var round = 0; round < count; round++)
            {
                run.OpenEverything();
                run.Fight();
            }
        }
    }
}
