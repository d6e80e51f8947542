namespace MorvaneWorld.Story;

/// <summary>A scene plays that nobody steers.</summary>
public sealed record CutsceneStarted;

public sealed record CutsceneEnded;
