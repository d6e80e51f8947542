/*
 * Collects the effect controllers once, in the constructor, and initialises them there, so
 * controllers added to the owner later are not reached. After Cleanup their effect ids find
 * nothing until they are initialised again.
 */
namespace MorvaneWorld.Encounter;

/// <summary>Initialises, mutes and cleans up all effect controllers of one owner.</summary>
public sealed class FxControllerRunner
{
    private readonly FxController[] fxControllers;

    public FxControllerRunner(SceneObject owner, SignalBus signalBus)
        : this(owner.GetComponentsInChildren<FxController>(includeInactive: true), signalBus)
    {
    }

    public FxControllerRunner(IEnumerable<FxController> controllers, SignalBus signalBus)
    {
        // Copied, so that a lazy sequence is enumerated only once.
        fxControllers = [.. controllers];
        foreach (var controller in fxControllers)
            controller.Initialize(signalBus);
    }

    public void ToggleAudio(bool isEnabled)
    {
        foreach (var controller in fxControllers)
            controller.ToggleAudio(isEnabled);
    }

    public void Cleanup()
    {
        foreach (var controller in fxControllers)
            controller.CleanUp();
    }
}
