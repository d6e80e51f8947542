namespace MorvaneWorld.Character;

/// <summary>The distance within which the player can interact with things on the map.</summary>
public interface IInteractionDistanceProvider
{
    /// <summary>In world units.</summary>
    float InteractionDistance { get; }

    /// <summary>Called with the new distance whenever it changes.</summary>
    Action<float>? OnInteractionDistanceChanged { get; set; }
}
