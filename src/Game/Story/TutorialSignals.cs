namespace MorvaneWorld.Story;

/// <summary>Fired when the tutorial has been finished.</summary>
public sealed record TutorialFinishedSignal;

/// <summary>Finishes the tutorial immediately.</summary>
public sealed record ForceTutorialFinishedSignal;
