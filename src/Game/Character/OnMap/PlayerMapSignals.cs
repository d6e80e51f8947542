namespace MorvaneWorld.Character;

/// <summary>Stops the avatar in the middle of its step, or lets it go on.</summary>
public sealed record PreventWalkingSignal(bool IsPreventing);

/// <summary>The avatar may begin to follow the player.</summary>
public sealed record InitializePlayerControllerSignal;
