/*
 * Changes which view a point has, how it is turned and whether it is enabled, by calls on the
 * controller. The two classes that load a view end their event by returning false; the others let
 * it go on.
 */
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Poi;

// Behaviours that load and rotate a view.

public sealed class LoadDefaultViewPOIControllerBehaviour : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => POIInvokeTime.OnControllerCreated;

    public bool Do(PoiOnMapController controller)
    {
        controller.RestoreDefaultView();
        // A view change added earlier for the same event also returns false, and so keeps the
        // default view from being loaded.
        return false;
    }
}

public sealed class ChangeViewPOIControllerBehaviour(string viewPath, POIInvokeTime invokeTime) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => invokeTime;

    public bool Do(PoiOnMapController controller)
    {
        controller.ChangeView(viewPath);
        return false;
    }
}

/// <summary>Rotates the view around the vertical axis towards the target.</summary>
public sealed class RotatePOIControllerBehaviour(Transform target) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => POIInvokeTime.OnUpdate;

    public bool Do(PoiOnMapController controller)
    {
        // Takes the view's own height for the target, so that the view does not tilt up or down.
        if (controller.CurrentView?.Transform is { } view)
            view.LookAt(target.Position with { Y = view.Position.Y });
        return true;
    }

    public bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => definition.RemoveLookAtPlayer;
}

/// <summary>Keeps the point hidden and inactive until its condition graph has ended.</summary>
public sealed class ConditionallyVisiblePOIControllerBehaviour(SimpleGraphRunner<EventGraph> condition) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => POIInvokeTime.OnViewCreated;

    public bool Do(PoiOnMapController controller)
    {
        // Must precede the start: if the graph ended at once, disabling afterwards would leave the
        // point hidden.
        controller.SetDisabled(true);
        condition.SetOnEndGraphEvent(() => controller.SetDisabled(false)).LoadAndStart();
        return true;
    }

    public void Cleanup() => condition.Cleanup();
}
