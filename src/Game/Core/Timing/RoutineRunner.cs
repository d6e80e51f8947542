using System.Collections;

namespace MorvaneWorld.Core;

/// <summary>Runs routines for classes that are not components. They stop when the game's scenes are unloaded.</summary>
public static class RoutineRunner
{
    public static Routine PlayRoutine(IEnumerator routine) => FindOrMakeHost().StartRoutine(routine);

    public static void StopRoutine(Routine? handle) => handle?.Stop();

    private static RoutineRunnerHost FindOrMakeHost() =>
        Host.Current.Scenes.Find<RoutineRunnerHost>()
        ?? new SceneObject(nameof(RoutineRunnerHost)).Add<RoutineRunnerHost>();

    private sealed class RoutineRunnerHost : Component;
}
