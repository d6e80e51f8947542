namespace MorvaneWorld.Story;

/// <summary>Fired when a comic starts to play.</summary>
public sealed record CutsceneStarted;

public sealed record CutsceneEnded;

/// <summary>Fired when a comic's assets have been released.</summary>
public sealed record CutsceneCleanedUp;
