namespace MorvaneWorld.Character;

/// <summary>Stops the avatar at once, or lets it continue.</summary>
public sealed record PreventWalkingSignal(bool IsPreventing);

/// <summary>The avatar may start to follow the player's position.</summary>
public sealed record InitializePlayerControllerSignal;
