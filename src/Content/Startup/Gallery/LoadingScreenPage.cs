/*
 * Plays a simulated start-up in the gallery. Open completes a scope, resolves the loader from it
 * and starts Load, which fires progress signals and finally blocks the loader.
 */
using System.Collections;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Content.Startup;

public sealed class LoadingScreenPage : GalleryEntry
{
    public override string Name => "loading-screen";

    public override string About => "The start-up as the player sees it, with a module that takes too long";

    public override void Open()
    {
        var scope = StartUpScope.Begin();
        scope.Complete();
        scope.Resolve<Loader>().SetSupportID("0815 4711 0042");
        RoutineRunner.PlayRoutine(Load(scope));
    }

    private static IEnumerator Load(Container scope)
    {
        var slow = scope.Resolve<LoaderModule>();
        // Stops at 140 of 200 after about 3 s, so progress is still incomplete when the slow
        // module blocks it.
        for (var job = 0; job <= 140; job += 5)
        {
            scope.Signals.Fire(new OnGameInitializing(job, 200, job < 70 ? "UI/MODULES/SYNCED_TIME" : "UI/MODULES/MAP_MODULE"));
            yield return Wait.RealSeconds(0.1f);
        }

        scope.Signals.Fire(new BlockLoaderSignal(true, slow));
    }
}
