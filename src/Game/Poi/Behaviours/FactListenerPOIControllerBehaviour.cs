/*
 * Stores whether the expression holds and lets Act pick the action from that result. The
 * constructor evaluates once and subscribes, so a change can trigger an action even before the
 * first Do, and until Cleanup.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>Calls one of two actions depending on a fact expression: at its invoke time, and whenever the result changes.</summary>
public sealed class FactListenerPOIControllerBehaviour : IPOIControllerBehaviour
{
    private readonly Action? onTrue;
    private readonly Action? onFalse;
    private readonly IDisposable subscription;
    private bool holds;

    public FactListenerPOIControllerBehaviour(
        SignalBus signalBus, IFactDatabaseModule facts, Action? onTrue, Action? onFalse, string requirement, POIInvokeTime invokeTime)
    {
        this.onTrue = onTrue;
        this.onFalse = onFalse;
        InvokeTime = invokeTime;
        holds = facts.EvaluateSimpleExpression(requirement);
        subscription = signalBus.Subscribe<FactDatabaseUpdatedSignal>(() =>
        {
            // An update that leaves the result as it was ends here, so only a flip runs an action.
            if (facts.EvaluateSimpleExpression(requirement) == holds)
                return;
            holds = !holds;
            Act();
        });
    }

    public POIInvokeTime InvokeTime { get; }

    public bool Do(PoiOnMapController controller)
    {
        Act();
        // Ends the event, so behaviours added later for the same invoke time do not run.
        return false;
    }

    public void Cleanup() => subscription.Dispose();

    private void Act() => (holds ? onTrue : onFalse)?.Invoke();
}
