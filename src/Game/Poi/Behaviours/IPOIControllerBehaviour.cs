namespace MorvaneWorld.Poi;

/// <summary>Events in the lifecycle of a view at which behaviours run.</summary>
public enum POIInvokeTime
{
    /// <summary>Never called. For behaviours that react to their own events.</summary>
    None = 0,
    OnControllerCreated = 1,
    OnViewCreated = 2,

    /// <summary>When a controller with a view despawns.</summary>
    OnViewDestroyed = 3,

    /// <summary>Every second frame in range, every eighth frame out of range.</summary>
    OnUpdate = 4,
    OnInRange = 5,
    OnOutOfRange = 6,
    OnHidden = 7,
    OnShown = 8,
}

/// <summary>An action that a view performs at one event of its lifecycle.</summary>
public interface IPOIControllerBehaviour
{
    POIInvokeTime InvokeTime { get; }

    /// <returns>False to skip the remaining behaviours of this event.</returns>
    bool Do(PoiOnMapController controller);

    /// <summary>Whether a view asset with these flags disables this behaviour.</summary>
    bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => false;

    /// <summary>Called once, when the behaviour is removed or the controller despawns.</summary>
    void Cleanup()
    {
    }
}

/// <summary>Lists the default behaviours that a view asset disables. Placed on its root.</summary>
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
