namespace MorvaneWorld.Story;

/// <summary>The introduction is over, just now.</summary>
public sealed record TutorialFinishedSignal;

/// <summary>Ends the introduction at once.</summary>
public sealed record ForceTutorialFinishedSignal;
