namespace MorvaneWorld.Story;

/// <summary>A scene plays that nobody steers.</summary>
public sealed record CutsceneStarted;

public sealed record CutsceneEnded;

/// <summary>Its pictures are gone too.</summary>
public sealed record CutsceneCleanedUp;
