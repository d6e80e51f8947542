namespace MorvaneWorld.Player;

/// <summary>Fired when the avatar exists on the map and the game has started.</summary>
public sealed record PlayerCreated(Transform Transform);
