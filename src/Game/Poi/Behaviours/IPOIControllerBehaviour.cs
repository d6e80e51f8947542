namespace MorvaneWorld.Poi;

/// <summary>The moments in a view's life at which behaviours run.</summary>
public enum POIInvokeTime
{
    /// <summary>Never: the behaviour only reacts to events of its own.</summary>
    None = 0,
    OnControllerCreated = 1,
    OnViewCreated = 2,

    /// <summary>At the despawn of a controller that has a view.</summary>
    OnViewDestroyed = 3,

    /// <summary>Every second frame in range, every eighth out of range.</summary>
    OnUpdate = 4,
    OnInRange = 5,
    OnOutOfRange = 6,
    OnHidden = 7,
    OnShown = 8,
}

/// <summary>One small thing that a view does at one moment.</summary>
public interface IPOIControllerBehaviour
{
    POIInvokeTime InvokeTime { get; }

    /// <returns>False skips the remaining behaviours of this moment.</returns>
    bool Do(PoiOnMapController controller);

    /// <summary>Whether a view asset with these flags does without it.</summary>
    bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => false;

    /// <summary>Once, when it is removed or the controller despawns.</summary>
    void Cleanup()
    {
    }
}

/// <summary>On the root of a view asset: the default behaviours that it does without.</summary>
public sealed class RemoveDefaultPOIControllerBehaviour : Component
{
    public bool RemoveInRangeOutlineChange { get; init; }

    public bool RemoveOutOfRangeOutlineChange { get; init; }

    public bool RemovePlayQuestSettingsSound { get; init; }

    public bool RemoveSetFloatAnimationOnCreated { get; init; }

    public bool RemoveDefaultIcon { get; init; }

    public bool RemoveLookAtPlayer { get; init; }

    public bool RemovePlayIdleInRange { get; init; }
}
