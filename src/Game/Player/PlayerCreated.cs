namespace MorvaneWorld.Player;

/// <summary>The player's avatar stands on the map, and the game has begun.</summary>
public sealed record PlayerCreated(Transform Transform);
