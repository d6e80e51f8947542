/*
 * Changes the look or sound of a point when its configured invoke time comes up. The classes get
 * their values from the constructor, keep no state between calls and return true from Do, so later
 * behaviours of the same event still run.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Poi;

// Behaviours for outlines, particles and sounds of a view's effect controller.

public sealed class SetOutlinePOIControllerBehaviour(Color color, float heightColorAmount, float width, POIInvokeTime invokeTime)
    : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => invokeTime;

    public bool Do(PoiOnMapController controller)
    {
        foreach (var renderer in controller.Renderers)
        {
            // Materials without an outline property are left alone, so one view can mix both
            // kinds.
            if (!renderer.SharedMaterial.HasProperty(ShaderHashes.Outline))
                continue;
            renderer.Material.Set(ShaderHashes.OutlineColor, color);
            renderer.Material.SetFloat(ShaderHashes.OutlineHeightColor, heightColorAmount);
            renderer.Material.SetFloat(ShaderHashes.Outline, width);
        }

        return true;
    }

    /// <summary>
    /// A view asset can switch off only the two range events; an outline set at OnShown, for
    /// example, stays.
    /// </summary>
    public bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => invokeTime switch
    {
        POIInvokeTime.OnInRange => definition.RemoveInRangeOutlineChange,
        POIInvokeTime.OnOutOfRange => definition.RemoveOutOfRangeOutlineChange,
        _ => false,
    };
}

public sealed class SpawnDefaultVFXPOIControllerBehaviour(POIInvokeTime invokeTime, PoiScene scene, Pool<DespawnFX> pool)
    : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => invokeTime;

    public bool Do(PoiOnMapController controller)
    {
        if (!controller.Disabled)
            scene.ShowEffect(pool, controller.Transform.Position);
        return true;
    }
}

public sealed class PauseAudioPOIBehaviourController(bool isAudioEnabled, POIInvokeTime invokeTime) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => invokeTime;

    public bool Do(PoiOnMapController controller)
    {
        // Inactive children count too, so a hidden effect controller is also switched. Without a
        // view or an effect controller nothing happens.
        controller.CurrentView?.GetComponentInChildren<FxController>(includeInactive: true)?.ToggleAudio(isAudioEnabled);
        return true;
    }
}
