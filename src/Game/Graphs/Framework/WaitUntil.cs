/*
 * Subscribes to each observable on entry, and moves on once a check finds all of them in the
 * expected state.
 */
namespace MorvaneWorld.Graphs;

/// <summary>Waits until all observed nodes report the expected state.</summary>
public sealed class WaitUntil(IReadOnlyList<IObservable> observables, bool expectedValue) : StepNode
{
    public override void EnterNode()
    {
        foreach (var observable in observables)
        {
            observable.ObservedValueChanged += Check;
            Waits.OnEnd(() => observable.ObservedValueChanged -= Check);
        }

        // The states may already match, and then no change event need follow.
        Check();
    }

    private void Check()
    {
        if (observables.All(observable => observable.ObservedValue == expectedValue))
            MoveOn();
    }
}
