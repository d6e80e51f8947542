/*
 * Lets points of interest drive the Animator of their current view by playing a state, triggering
 * the taunt or setting a float parameter. InvokeTime gives the moment for each behaviour, and Do
 * performs it and returns true even if there was nothing to animate.
 */
namespace MorvaneWorld.Poi;

// Behaviours that control the animator on a view's root. They have no effect without one.

public sealed class PlayAnimationPOIControllerBehaviour(int stateHash, POIInvokeTime invokeTime) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => invokeTime;

    public bool Do(PoiOnMapController controller)
    {
        controller.CurrentView?.GetComponent<Animator>()?.Play(stateHash);
        return true;
    }
}

/// <summary>Plays the taunt when the player comes into range.</summary>
public sealed class SetEngagePOIControllerBehaviour : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => POIInvokeTime.OnInRange;

    public bool Do(PoiOnMapController controller)
    {
        // A trigger stays set until a transition uses it, so it is not set during the engage
        // state, where it could cause a second taunt later.
        if (controller.CurrentView?.GetComponent<Animator>() is { } animator && !animator.GetState().Is("engage"))
            animator.SetTrigger(AnimatorHashes.Taunt);
        return true;
    }

    /// <summary>
    /// The flag that drops the taunt is RemovePlayIdleInRange.
    /// </summary>
    public bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => definition.RemovePlayIdleInRange;
}

public sealed class SetFloatAnimatorPOIControllerBehaviour(float value, int parameterHash, POIInvokeTime invokeTime) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => invokeTime;

    public bool Do(PoiOnMapController controller)
    {
        controller.CurrentView?.GetComponent<Animator>()?.SetFloat(parameterHash, value);
        return true;
    }

    /// <summary>
    /// Looks only at the flag, so it applies whatever invokeTime this instance was given, not just
    /// to creation.
    /// </summary>
    public bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => definition.RemoveSetFloatAnimationOnCreated;
}
