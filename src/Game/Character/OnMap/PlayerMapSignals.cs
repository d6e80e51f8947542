namespace MorvaneWorld.Character;

/// <summary>Stops the avatar at once, or lets it continue.</summary>
public sealed record PreventWalkingSignal(bool IsPreventing);

/// <summary>Starts moving the avatar to the player's position.</summary>
public sealed record InitializePlayerControllerSignal;
