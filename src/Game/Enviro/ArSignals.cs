namespace MorvaneWorld.Enviro;

/// <summary>The player is shown how to find a floor with the camera.</summary>
public sealed record ArTutorialShow;

public sealed record ArTutorialClosed;
