namespace MorvaneWorld.Poi;

/// <summary>Shows whether a nest contains monsters: by its icon, and by an object that a cleared nest does not have.</summary>
public sealed class NestContentsPOIControllerBehaviourMono(
    SceneObject contents, IconPOIControllerBehaviour.Creator full, IconPOIControllerBehaviour.Creator cleared)
    : MonoPOIControllerBehaviour(POIInvokeTime.OnUpdate)
{
    private IconPOIControllerBehaviour? icon;
    private bool isCleared;

    public override bool Do(PoiOnMapController controller)
    {
        var nest = ((NestOnMapController)controller).Instance;
        if (icon is not null && nest.IsCleared == isCleared)
            return true;
        isCleared = nest.IsCleared;
        contents.ActiveSelf = !isCleared;
        icon?.Cleanup();
        icon = new(controller.Context, isCleared ? cleared : full);
        return icon.Do(controller);
    }

    public override void Cleanup()
    {
        icon?.Cleanup();
        icon = null;
    }
}
