namespace MorvaneWorld.Enviro;

/// <summary>Shows the tutorial on finding a floor with the camera.</summary>
public sealed record ArTutorialShow;

public sealed record ArTutorialClosed;
