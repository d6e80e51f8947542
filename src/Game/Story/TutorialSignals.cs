namespace MorvaneWorld.Story;

public sealed record TutorialFinishedSignal;

/// <summary>Finishes the tutorial immediately.</summary>
public sealed record ForceTutorialFinishedSignal;
