namespace MorvaneWorld.Tests.Play;

/// <summary>Alone in the process, because memory is counted for all of it.</summary>
[Collection(nameof(LeakTests))]
[CollectionDefinition(nameof(LeakTests), DisableParallelization = true)]
public class LeakTests
{
    /// <summary>The long version is "bench -- leaks".</summary>
    [Fact]
    public void Fights_windows_and_panels_leave_nothing_behind()
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        var run = new LongRun(game);
        Rounds(3);
        var before = run.Measure();
        Rounds(5);
        var after = run.Measure();

        // Birds and people around the player come and go, and a pool may grow once more. A window or a fight is many times that.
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
