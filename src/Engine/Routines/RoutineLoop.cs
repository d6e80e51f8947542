/*
 * Start runs a routine to its first wait and lists it only if it is unfinished. Step then advances
 * the listed routines except those waiting for Wait.EndOfFrame, which EndFrame resumes. The StopOf
 * methods only mark routines as done, and the next Step takes them out. Routines are removed
 * during enumeration, and their code may start new ones, so LiveList has to allow changes while it
 * is being walked.
 */
using System.Collections;

namespace MorvaneWorld.Engine;

/// <summary>Advances every routine once a frame.</summary>
public sealed class RoutineLoop
{
    private readonly LiveList<Routine> routines = new();

    public int Count => routines.Count;

    /// <summary>Runs the routine up to its first wait within this call.</summary>
    public Routine Start(IEnumerator steps, Component? owner = null)
    {
        var routine = new Routine(steps, owner);
        if (!CanRun(owner))
        {
            Log.Warning($"{owner} is not active in the scene, so its routine does not start.");
            // The caller gets a finished routine rather than null, so waiting for it ends at once.
            routine.Stop();
            return routine;
        }

        routine.Advance();
        // The first step may have ended the owner, which stops only the routines in the list.
        if (!CanRun(owner))
            routine.Stop();
        // A routine that ends within its first call never enters the list.
        if (!routine.IsDone)
            routines.Add(routine);
        return routine;
    }

    internal void Step()
    {
        foreach (var routine in routines)
        {
            if (!ReferenceEquals(routine.WaitsFor, Wait.EndOfFrame))
                routine.Advance();
            // Also clears routines stopped elsewhere, even those that were waiting for the end of
            // the frame.
            if (routine.IsDone)
                routines.Remove(routine);
        }
    }

    internal void EndFrame()
    {
        foreach (var routine in routines)
        {
            if (!ReferenceEquals(routine.WaitsFor, Wait.EndOfFrame))
                continue;
            routine.Advance();
            if (routine.IsDone)
                routines.Remove(routine);
        }
    }

    internal void StopOf(Component owner)
    {
        if (routines.Count == 0)
            return;
        foreach (var routine in routines)
        {
            // The entry stays in the list, and in Count, until it is removed later.
            if (routine.Owner == owner)
                routine.Stop();
        }
    }

    internal void StopOf(SceneObject owner)
    {
        if (routines.Count == 0)
            return;
        foreach (var routine in routines)
        {
            // A routine without an owner gives null here and keeps running.
            if (routine.Owner?.Object == owner)
                routine.Stop();
        }
    }

    internal void StopAll()
    {
        // Stopping before clearing disposes the iterators, so their finally blocks run.
        foreach (var routine in routines)
            routine.Stop();
        routines.Clear();
    }

    /// <summary>
    /// Without an owner there is nothing to be inactive or destroyed, so the routine may run.
    /// </summary>
    private static bool CanRun(Component? owner) => owner is null or { IsDestroyed: false, Object.ActiveInHierarchy: true };
}
