using System.Runtime.CompilerServices;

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

    /// <summary>Whatever outlives a restart, such as the window, must not refer to anything of the old game.</summary>
    [Fact]
    public void Restarts_release_the_previous_game()
    {
        using var game = new WholeGame(isDeveloper: true);
        game.Play();
        var run = new LongRun(game);
        run.OpenEverything();
        run.Fight();
        var old = new List<WeakReference>();
        for (var restart = 0; restart < 3; restart++)
        {
            old.AddRange(PartsOf(game));
            game.PlayAnew(() => game.Signals.Fire(new ResetGame()));
        }

        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(old.Select(part => part.Target).OfType<object>().CountBy(part => part.GetType().Name));
    }

    /// <summary>
    /// The scopes, modules and components. Without graphics: without a window nobody paints those that wait for their first picture.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference> PartsOf(WholeGame game) =>
    [
        new(game.Boot.ProjectScope),
        new(game.Boot.GameScope),
        .. game.Boot.GameScope!.ResolveAll<IModule>(IModule.InitializeOnStart).Select(module => new WeakReference(module)),
        .. game.Host.Scenes.AllObjects(includeInactive: true).SelectMany(thing => thing.Components).Where(part => part is not Graphic)
            .Select(part => new WeakReference(part)),
    ];
}
