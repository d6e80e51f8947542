/*
 * Lets a view asset carry behaviours as components. The base class creates an inner behaviour on
 * the first Do and forwards Do and Cleanup to it. Some subclasses only override Create to wrap an
 * existing behaviour, while others override Do and work without an inner one.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Poi;

/// <summary>A behaviour that is part of a view asset, as a component on its root. Removed together with the view.</summary>
public abstract class MonoPOIControllerBehaviour(POIInvokeTime invokeTime) : Component, IPOIControllerBehaviour
{
    /// <summary>
    /// Its own InvokeTime is not consulted, since the wrapper decides when it runs. Its
    /// ShouldBeRemoved is not forwarded either, so the asset's removal flags do not affect it.
    /// </summary>
    private IPOIControllerBehaviour? inner;

    public POIInvokeTime InvokeTime => invokeTime;

    /// <summary>
    /// If Create returns null, the result is true and the event goes on; Create is then tried again
    /// at the next Do.
    /// </summary>
    public virtual bool Do(PoiOnMapController controller) => (inner ??= Create(controller))?.Do(controller) ?? true;

    public virtual void Cleanup()
    {
        inner?.Cleanup();
        // Cleared so that a later Do creates a new behaviour instead of using one that was cleaned
        // up.
        inner = null;
    }

    /// <summary>Creates the behaviour that does the work, on the first run.</summary>
    protected virtual IPOIControllerBehaviour? Create(PoiOnMapController controller) => null;
}

/// <summary>
/// The invoke time decides how the view turns: with OnUpdate it keeps following the player, with
/// OnShown it turns once each time it is shown.
/// </summary>
public sealed class LookAtPlayerPOIControllerBehaviourMono(POIInvokeTime invokeTime) : MonoPOIControllerBehaviour(invokeTime)
{
    protected override IPOIControllerBehaviour Create(PoiOnMapController controller) =>
        new RotatePOIControllerBehaviour(controller.Context.Player.Transform);
}

/// <summary>
/// Loading starts at the first update, when the inner behaviour is created.
/// </summary>
public sealed class PlayAudioPOIControllerBehaviourMono(string path) : MonoPOIControllerBehaviour(POIInvokeTime.OnUpdate)
{
    protected override IPOIControllerBehaviour Create(PoiOnMapController controller) =>
        new PlayAudioPOIControllerBehaviour(controller.Context.Links, path);
}

public sealed class IconPOIControllerBehaviourMono(IconPOIControllerBehaviour.Creator creator)
    : MonoPOIControllerBehaviour(POIInvokeTime.OnViewCreated)
{
    protected override IPOIControllerBehaviour Create(PoiOnMapController controller) =>
        new IconPOIControllerBehaviour(controller.Context, creator);
}

/// <summary>Plays the spawn effect at <see cref="POIInvokeTime.OnShown"/>, otherwise the despawn effect. Also in senses mode.</summary>
public sealed class SpawnDefaultVFXPOIControllerBehaviourMono(POIInvokeTime invokeTime) : MonoPOIControllerBehaviour(invokeTime)
{
    public override bool Do(PoiOnMapController controller)
    {
        var scene = controller.Context.Scene;
        var pool = InvokeTime == POIInvokeTime.OnShown ? scene.SpawnFxPool : scene.DespawnFxPool;
        scene.ShowEffect(pool, controller.Transform.Position, evenInSenses: true);
        return true;
    }
}

public sealed class PlayFromFXController(POIInvokeTime invokeTime, int effectId) : MonoPOIControllerBehaviour(invokeTime)
{
    public override bool Do(PoiOnMapController controller)
    {
        Object.GetComponentInChildren<FxController>(includeInactive: true)?.ForcePlayEffect(effectId);
        return true;
    }
}

/// <summary>Runs one of two behaviours, depending on the player's gender.</summary>
public sealed class GenderSpecificPOIControllerBehaviourMono(
    POIInvokeTime invokeTime, IPOIControllerBehaviour maleBehaviour, IPOIControllerBehaviour femaleBehaviour)
    : MonoPOIControllerBehaviour(invokeTime)
{
    public override bool Do(PoiOnMapController controller)
    {
        // The result is dropped, so a chosen behaviour that returns false does not end the event.
        base.Do(controller);
        return true;
    }

    /// <summary>
    /// The gender is read at the first Do, and the choice is kept until Cleanup.
    /// </summary>
    protected override IPOIControllerBehaviour Create(PoiOnMapController controller) =>
        controller.Context.PlayerData.Gender == Gender.Female ? femaleBehaviour : maleBehaviour;
}
