/*
 * Runs an iterator in slices, with nested iterators on a stack whose top is the one being
 * advanced. RoutineLoop calls Advance, which runs steps until one has to wait and leaves the
 * reason in WaitsFor. Finishing, failing and Stop all set IsDone, which other routines can wait
 * for.
 */
using System.Collections;

namespace MorvaneWorld.Engine;

/// <summary>A running routine. Stopping a finished one has no effect.</summary>
public sealed class Routine : IAwaitable
{
    private readonly Stack<IEnumerator> steps = new();

    internal Routine(IEnumerator steps, Component? owner)
    {
        this.steps.Push(steps);
        Owner = owner;
    }

    public bool IsDone { get; private set; }

    internal Component? Owner { get; }

    internal object? WaitsFor { get; private set; }

    public void Stop()
    {
        if (IsDone)
            return;
        // Set before disposing, so that a Stop called from a step's cleanup returns at once
        // instead of changing the stack during the loop.
        IsDone = true;
        foreach (var step in steps)
            (step as IDisposable)?.Dispose();
        steps.Clear();
    }

    /// <summary>Runs until the next wait.</summary>
    internal void Advance()
    {
        while (!IsDone)
        {
            if (WaitsFor is IAwaitable { IsDone: false })
                return;
            WaitsFor = null;
            var step = steps.Peek();
            bool goesOn;
            try
            {
                goesOn = step.MoveNext();
            }
            catch (Exception exception)
            {
                // A failure ends the whole routine, outer iterators included, but does not reach
                // the loop that advances the others.
                Log.Exception(exception, Owner is null ? "a routine" : $"a routine of {Owner}");
                Stop();
                return;
            }

            // The step may have stopped its own routine. The stack is then empty, and Pop would
            // throw.
            if (IsDone)
                return;
            if (!goesOn)
            {
                (steps.Pop() as IDisposable)?.Dispose();
                if (steps.Count == 0)
                    IsDone = true;
                // The outer iterator resumes in the same call, so the end of a nested one costs no
                // frame.
                continue;
            }

            switch (step.Current)
            {
                case IEnumerator inner:
                    steps.Push(inner);
                    break;
                case IAwaitable awaitable:
                    // Checked at the top of the loop, so something already done does not delay the
                    // routine.
                    WaitsFor = awaitable;
                    break;
                default:
                    // Null and other plain values wait for the next call of Advance.
                    WaitsFor = step.Current;
                    return;
            }
        }
    }
}
